/*
 * Holds what ties one reward track to the board's widgets. The track itself is looked up in
 * Initialize, so a change of track takes effect with the next call.
 */
#pragma once

#include "base/event.h"
#include "base/ref.h"

class BoardVisualsProvider;
class IRewardTrackView;
class MultipleEarnedItemController;
class RewardTrackPopupUIController;
class SimpleRewardedTrackManagerModel;
struct BoardEventWidgets;

// The bar of an event's reward track: its points, its popup, and the show when it pays.
class SimpleRewardTrackManagerController {
 public:
  SimpleRewardTrackManagerController(const SimpleRewardedTrackManagerModel& tracks,
                                     RewardTrackPopupUIController& popup,
                                     MultipleEarnedItemController& earnedItems,
                                     const BoardEventWidgets& widgets,
                                     const BoardVisualsProvider& visuals)
      : tracks_(tracks),
        popup_(popup),
        earnedItems_(earnedItems),
        widgets_(widgets),
        visuals_(visuals) {}

  // Can be called again, and the view may be null: the bar is then left out, while collected
  // rewards are still shown. Without a current track, nothing stays subscribed.
  void Initialize(Ref<IRewardTrackView> view);

 private:
  const SimpleRewardedTrackManagerModel& tracks_;
  RewardTrackPopupUIController& popup_;
  MultipleEarnedItemController& earnedItems_;
  const BoardEventWidgets& widgets_;
  const BoardVisualsProvider& visuals_;
  // Its handlers use the references above, which must outlive it.
  Subscriptions subscriptions_;
};
