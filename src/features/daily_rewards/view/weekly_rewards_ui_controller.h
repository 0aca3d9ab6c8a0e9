/*
 * Declares the controller that keeps the week's cards in step with the rewards model. It holds its
 * collaborators by reference, so they must outlive it, and owns the subscriptions, the tile
 * controllers and the wait for the flight.
 */
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "base/coroutine_runner.h"
#include "features/daily_rewards/daily_rewards_model.h"
#include "hud/view/item_product_controller.h"

class CollectAnnouncer;
class CollectibleItemMoveModel;
class ItemProgressionModel;
class RewardUtils;
class WeeklyDayElementCollectedState;
class WeeklyDaysUIView;
struct DailyRewardsDatabase;

// The seven cards: today's is taken with a tap, and its presents fly out of it.
class WeeklyRewardsUIController {
 public:
  WeeklyRewardsUIController(DailyRewardsModel& model, const DailyRewardsDatabase& looks,
                            CollectAnnouncer& announcer, CollectibleItemMoveModel& flights,
                            ItemProgressionModel& itemPage, const BoardItemDatabase& pictures,
                            const RewardUtils& rewardRows, const ActiveBoardChangeNotifier& boards,
                            ICoroutineRunner& runner);

  // Has to come before Enable, which draws at once.
  void SetView(WeeklyDaysUIView& view) { view_ = view; }
  void Enable();
  // Stops following the model; a running wait for the flight is left to finish.
  void Disable() { subscriptions_.Cancel(); }
  // True from a collection until a movement has stopped or the wait has run out.
  bool IsFlying() const { return flight_.IsRunning(); }

 private:
  void SyncView();
  void ShowTaken(WeeklyDayElementCollectedState& card, const DailyRewardSettings& morning);
  void HandleWeeklyRewardsCollected(const DailyRewardSettings& morning);
  static Routine WaitForFlight(WeeklyRewardsUIController& self);

  DailyRewardsModel& model_;
  const DailyRewardsDatabase& looks_;
  CollectAnnouncer& announcer_;
  CollectibleItemMoveModel& flights_;
  ItemProgressionModel& itemPage_;
  const BoardItemDatabase& pictures_;
  const RewardUtils& rewardRows_;
  const ActiveBoardChangeNotifier& boards_;

  // The subscription comes second so that it is gone before the controller whose event it listens
  // to.
  struct Tile {
    std::unique_ptr<ItemProductController> controller;
    Subscription info;
  };
  Ref<WeeklyDaysUIView> view_;
  std::map<const Object*, Tile> tiles_;  // by their object
  Ref<Object> today_;                    // the card that can be taken
  // Replaced with each redraw, so that taps reach only the current card.
  Subscription tap_;
  UniqueCoroutine flight_;
  Subscriptions subscriptions_;
};
