/*
 * Turns the progress of one item family into levels, unlocked board regions and analytics. Start
 * requests the track and listens to it; each signal rewrites both levels from the family's item
 * counts, reports the new level and unlocks the region of a milestone with exactly that value.
 * Stop drops the subscription before it gives the track back.
 */
#include "liveops/kinds/discovery_track/discovery_track.h"

#include <fmt/format.h>

#include <algorithm>

#include "analytics/live_ops_events.h"
#include "base/log.h"
#include "board/event_boards/board_event_region_model.h"
#include "board/event_boards/locked_region_manager_model.h"
#include "board/tracks/rewarded_track_model.h"

using Milestone = DiscoveryMilestoneEntrySettings;

void LiveOpsDiscoveryRewardTrackProgressionModel::Start() {
  track_ = tracks_.RequestTrack(VisualsId(), {.trackedFamilyId = settings_.trackedFamilyId});
  // Works from the stored level, because no progress signal has come yet.
  ShowNextMilestone();
  progress_ = track_->ProgressionModel().OnFamilyProgress.Subscribe(
      [this](int) { HandleFamilyProgress(); });
}

void LiveOpsDiscoveryRewardTrackProgressionModel::Stop() {
  // Lets Stop be called twice, as happens when it follows ForceComplete.
  if (!track_) return;
  progress_ = {};
  tracks_.RemoveTrack(VisualsId());
  track_ = nullptr;
}

void LiveOpsDiscoveryRewardTrackProgressionModel::ForceComplete() {
  if (IsCompleted()) return;
  Stop();
  Complete();
  EndTrack();
}

// In the order in which they are listed.
void LiveOpsDiscoveryRewardTrackProgressionModel::ShowNextMilestone() {
  // Takes the first listed value above the level, not the smallest: with 5 and 3 listed at level
  // 1, it is 5.
  const auto next = std::ranges::find_if(settings_.milestones, [this](const Milestone& milestone) {
    return milestone.milestoneValue > CurrentLevel();
  });
  const bool isThere = next != settings_.milestones.end();
  regions_.SetCurrentMilestone(isThere ? std::optional(next->milestoneValue) : std::nullopt);
}

void LiveOpsDiscoveryRewardTrackProgressionModel::HandleFamilyProgress() {
  const SingleFamilyProgressionModel& family = track_->ProgressionModel();
  data_.currentLevel = static_cast<int>(family.UnlockedItems().size());
  data_.finalLevel = static_cast<int>(family.FamilyItems().size());
  LogInfo("{}",
          settings_.milestones.empty() ? "Doesn't contain Milestones" : "Contains Milestones");
  LiveOpsEvents::OnBoardEventFamilyProgression(analytics_, Uid(), TemplateId(), CurrentLevel());

  const auto reached =
      std::ranges::find(settings_.milestones, CurrentLevel(), &Milestone::milestoneValue);
  if (reached == settings_.milestones.end()) return;
  // Unlocking a region can lead to the end of this model. The reference then tests false, and no
  // member is touched afterwards.
  const Ref<LiveOpsDiscoveryRewardTrackProgressionModel> self = this;
  locks_.UnlockRegion(reached->regionUnlocked);
  if (self) ShowNextMilestone();
}

AnalyticsParameters LiveOpsDiscoveryRewardTrackProgressionModel::GetLiveOpsEndedAnalyticsParams()
    const {
  AnalyticsParameters parameters = EndedTrackParameters(FinalLevel(), schedule_);
  parameters.Add("milestone_reached", fmt::to_string(CurrentLevel()));
  return parameters;
}
