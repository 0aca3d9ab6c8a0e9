/*
 * Draws the family's row from the current track and plays the show for an item found while the
 * board is open. Progress of the family starts a routine that animates two entries, redraws the
 * row and opens the popup; the feedback counts as running until that popup reports its close. A
 * change of the region milestones just redraws the row, since the key's place depends on it.
 */
#include "board_screen/event_boards/family_progression_rewarded_track_controller.h"

#include <vector>

#include "board/event_boards/board_event_region_model.h"
#include "board/tracks/rewarded_track_model.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "board_screen/event_boards/family_item_discovered_popup_controller.h"
#include "board_screen/event_boards/family_progression_rewarded_track_view.h"
#include "catalog/board_item_database.h"
#include "ui/view/fullscreen_raycast_blocker.h"

void FamilyProgressionRewardedTrackController::Enable() {
  if (!tracks_.CurrentTrack() || !widgets_.familyTrack) return;
  track_ = tracks_.CurrentTrack();
  view_ = widgets_.familyTrack;
  const SingleFamilyProgressionModel& family = track_->ProgressionModel();
  subscriptions_ += popup_.OnPopupClosed.Subscribe([this] { HandlePopupClosed(); });
  subscriptions_ += regions_.OnMilestonesUpdated.Subscribe([this] { ShowRow(); });
  subscriptions_ += family.OnFamilyProgress.Subscribe([this, &family](int itemId) {
    const size_t found = family.UnlockedItems().size();
    // The second item found gives found = 2 and index 1: entry 0 fills its bar, entry 1 lights up.
    // Index 0 must not get there, as ShowUnlock takes the entry before it.
    if (found > 1 && view_) return unlocking_.Start(ShowUnlock(itemId, found - 1));
    ShowRow();  // the first of a family gets no show
  });
  ShowRow();
}

void FamilyProgressionRewardedTrackController::Disable() {
  subscriptions_.Drop();
  unlocking_.Stop();
  // Reset by hand, because a forced close raises no OnPopupClosed.
  isFeedbackRunning_ = false;
  popup_.ForceClose();
  if (view_) view_->GetObject().SetActive(false);
  view_ = {};
  track_ = {};
}

void FamilyProgressionRewardedTrackController::ShowRow() {
  if (!track_ || !view_) return;
  const SingleFamilyProgressionModel& family = track_->ProgressionModel();
  const int count = static_cast<int>(family.FamilyItems().size());
  const int found = static_cast<int>(family.UnlockedItems().size());
  std::vector<FamilyTrackStep> steps;
  // With five items and three found, entries 0 to 2 are unlocked, 0 to 3 have a bar, and those of
  // 0 and 1 are full. A current milestone of 4 puts the key on entry 3.
  for (int index = 0; index < count; ++index) {
    steps.push_back({.sprite = pictures_.GetById(family.FamilyItems()[index]),
                     .isLocked = index >= found,
                     .hasBar = index < count - 1,
                     .isBarFull = index < found - 1,
                     .hasKey = regions_.CurrentMilestone() == index + 1});
  }
  view_->Show(steps);

  const BoardEventLook& look = widgets_.look;
  if (look.itemProgressBar.empty()) return;
  for (int index = 0; index < count; ++index) {
    view_->Entry(index).SetVisuals(look.itemProgressBar, look.itemProgressBarBackground,
                                   look.lockedItemColor);
  }
}

Routine FamilyProgressionRewardedTrackController::ShowUnlock(int itemId, size_t index) {
  isFeedbackRunning_ = true;
  // Held until the routine ends, which is when the popup has opened and needs the player's tap.
  const UIHold blocked = blocker_.Enable(true, "an item is discovered");
  co_await view_->Entry(index - 1).TriggerAndWaitFillBarAnimation();
  co_await view_->Entry(index).TriggerAndWaitMilestoneAchievedAnimation();
  ShowRow();  // also for a show that this one has cut short
  co_await popup_.ShowPopup(itemId);
}

void FamilyProgressionRewardedTrackController::HandlePopupClosed() {
  // Cleared before the event, so that listeners who ask IsFeedbackRunning get false.
  isFeedbackRunning_ = false;
  OnFeedbackComplete.Raise();
  if (track_) track_->ProgressionModel().NotifyFeedbackComplete();
}
