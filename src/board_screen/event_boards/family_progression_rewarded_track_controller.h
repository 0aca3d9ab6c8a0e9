/*
 * Keeps the family row of an event's board in step with the track's progress and lets others wait
 * for its show. Enable takes the current track and the row's widget, and Disable gives both up, so
 * in between the two the subscriptions and the routine can rely on them. Code that must not
 * interrupt the show asks IsFeedbackRunning and then waits for OnFeedbackComplete.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "board_screen/board_presenter.h"

class BoardEventRegionModel;
class BoardItemDatabase;
class FamilyItemDiscoveredPopupController;
class FamilyProgressionRewardedTrackView;
class FullscreenRaycastBlocker;
class RewardedTrackManagerModel;
class RewardedTrackModel;
struct BoardEventWidgets;

// The row of the family that an event's board follows. When its next item is found, the bar before
// it fills, the item lights up, and a popup shows it.
class FamilyProgressionRewardedTrackController : public BoardPresenter {
 public:
  FamilyProgressionRewardedTrackController(const RewardedTrackManagerModel& tracks,
                                           const BoardEventRegionModel& regions,
                                           const BoardEventWidgets& widgets,
                                           FamilyItemDiscoveredPopupController& popup,
                                           FullscreenRaycastBlocker& blocker,
                                           const BoardItemDatabase& pictures,
                                           ICoroutineRunner& runner)
      : tracks_(tracks),
        regions_(regions),
        widgets_(widgets),
        popup_(popup),
        blocker_(blocker),
        pictures_(pictures),
        unlocking_(runner) {}

  void Enable() override;
  void Disable() override;

  bool IsFeedbackRunning() const { return isFeedbackRunning_; }  // until the popup has closed
  // Raised when the popup closes after a tap, before the family's own model is notified. Disable
  // does not raise it.
  Event<> OnFeedbackComplete;

 private:
  void ShowRow();
  // The index is that of the new item in the row and must be at least 1.
  Routine ShowUnlock(int itemId, size_t index);
  void HandlePopupClosed();

  const RewardedTrackManagerModel& tracks_;
  const BoardEventRegionModel& regions_;
  const BoardEventWidgets& widgets_;
  FamilyItemDiscoveredPopupController& popup_;
  FullscreenRaycastBlocker& blocker_;
  const BoardItemDatabase& pictures_;

  // Null while disabled, and also after an Enable that found no track or no widget.
  Ref<RewardedTrackModel> track_;
  Ref<FamilyProgressionRewardedTrackView> view_;
  bool isFeedbackRunning_ = false;
  UniqueCoroutine unlocking_;
  Subscriptions subscriptions_;
};
