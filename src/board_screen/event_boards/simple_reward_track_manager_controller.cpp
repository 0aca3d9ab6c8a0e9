/*
 * Connects the current reward track to its bar, its popup and the show of earned items. Each
 * Initialize drops the former connections first, then draws the bar once and again at every update
 * of the track.
 */
#include "board_screen/event_boards/simple_reward_track_manager_controller.h"

#include <optional>
#include <string>

#include "board/tracks/simple_rewarded_track_model.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "board_screen/event_boards/reward_track_popup_ui_controller.h"
#include "hud/view/feedback/multiple_earned_item.h"
#include "platform/engine/scene/object.h"

static void ShowRewardTrack(const SimpleRewardedTrackModel& track, IRewardTrackView& view) {
  if (track.HasCompleted()) {
    view.SetAsCompleted();
  } else {
    view.SetAsInProgress(track.CurrentPoints(), track.GoalPoints(), track.NextRewardSettings());
  }
  view.SetLevelText(std::to_string(track.Level()));
  view.SetInfoButtonActive(track.IsPopupEnabled());
}

void SimpleRewardTrackManagerController::Initialize(Ref<IRewardTrackView> view) {
  subscriptions_.Drop();
  const Ref<SimpleRewardedTrackModel> track = tracks_.CurrentTrack();
  if (!track) return;
  // Subscribed before the view is tested, so rewards are also shown on a board without a bar.
  subscriptions_ += track->OnRewardsCollected.Subscribe([this](auto& rewards, RewardType type) {
    // Looked up when the rewards come, as the widget may be filled in later. Without it the show
    // gets no origin.
    std::optional<Vec2> origin;
    if (widgets_.rewardTrackRect) origin = widgets_.rewardTrackRect->WorldCenter();
    earnedItems_.Enable(rewards, type, origin);
  });
  if (!view) return;

  ShowRewardTrack(*track, *view);
  subscriptions_ += track->OnTrackUpdated.Subscribe([track, view] {
    if (view) ShowRewardTrack(*track, *view);
  });
  subscriptions_ += view->OnInfoButtonClicked.Subscribe([this, track] {
    // The visuals are asked for at the click, not when the bar is set up.
    if (track) popup_.Enable(*track, visuals_.GetRewardTrackPopupVisuals());
  });
}
