/*
 * Turns a reward track into the rows of its popup and opens it. While the popup is open, each
 * update of the track rebuilds the whole list; while it is closed, updates are passed over, as the
 * next Enable fills it afresh.
 */
#include "board_screen/event_boards/reward_track_popup_ui_controller.h"

#include <fmt/format.h>

#include "board/tracks/simple_rewarded_track_model.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "economy/rewards/claimable_reward.h"
#include "toolkit/localized_text.h"

static RewardTrackRow RowOf(const SimpleRewardedTrackModel& track,
                            const IClaimableRewardModel& reward, size_t number) {
  RewardTrackRow row = {
      .isLocked = !reward.Unlocked(), .isClaimed = reward.Claimed(), .rewards = reward.Rewards()};
  // The next reward shows its points in place of a number. With 30 of 120 points the label is
  // "30/120" and the fill 0.25; a goal below 1 gives an empty bar instead of a division by zero.
  if (track.IsNextReward(reward)) {
    const int goal = track.GoalPoints();
    row.label = fmt::format("{}/{}", track.CurrentPoints(), goal);
    row.fill = goal < 1 ? 0 : static_cast<float>(track.CurrentPoints()) / goal;
  } else {
    row.number = std::to_string(number);
    row.fill = reward.Unlocked() ? 1 : 0;
  }
  return row;
}

void RewardTrackPopupUIController::Enable(const SimpleRewardedTrackModel& track,
                                          const RewardTrackPopupVisuals& visuals) {
  if (!widgets_.rewardTrackPopup) return;
  visuals_ = visuals;
  // Replaces the subscription to the track that was shown before.
  updates_ = track.OnTrackUpdated.Subscribe([this, &track] {
    if (widgets_.rewardTrackPopup && widgets_.rewardTrackPopup->IsOpen()) Show(track);
  });
  Show(track);
  widgets_.rewardTrackPopup->Open();
}

void RewardTrackPopupUIController::Show(const SimpleRewardedTrackModel& track) {
  std::vector<RewardTrackRow> rows;
  // Counts down from the size to 1, so the unsigned number does not wrap. An empty slot gets no
  // row but keeps its number: of three with the second empty, 3 and 1 are listed.
  for (size_t number = track.Rewards().size(); number > 0; --number) {
    if (const auto& reward = track.Rewards()[number - 1]) {
      rows.push_back(RowOf(track, *reward, number));
    }
  }
  widgets_.rewardTrackPopup->SetContent(ValidateAndGetTranslation(texts_, track.RewardTrackTitle()),
                                        visuals_, rows);
}
