/*
 * Draws the week's reward cards from the model and turns a tap on the available one into presents
 * that fly. SyncView puts each card into the state the model reports. A tap only asks the model to
 * collect; the model's event then starts the wait for the flight, announces the rewards and
 * redraws. When the wait ends, the model is told that the animation is over.
 */
#include "features/daily_rewards/view/weekly_rewards_ui_controller.h"

#include "board/discovery/item_progression_model.h"
#include "board/flights/collectible_item_move_model.h"
#include "board/flights/flight_space.h"
#include "economy/collect_announcer.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "features/daily_rewards/view/daily_rewards_database.h"
#include "features/daily_rewards/view/weekly_days_ui_view.h"

WeeklyRewardsUIController::WeeklyRewardsUIController(
    DailyRewardsModel& model, const DailyRewardsDatabase& looks, CollectAnnouncer& announcer,
    CollectibleItemMoveModel& flights, ItemProgressionModel& itemPage,
    const BoardItemDatabase& pictures, const RewardUtils& rewardRows,
    const ActiveBoardChangeNotifier& boards, ICoroutineRunner& runner)
    : model_(model),
      looks_(looks),
      announcer_(announcer),
      flights_(flights),
      itemPage_(itemPage),
      pictures_(pictures),
      rewardRows_(rewardRows),
      boards_(boards),
      flight_(runner) {}

void WeeklyRewardsUIController::Enable() {
  // Dropping the old subscriptions first keeps a second Enable from handling each event twice.
  subscriptions_ = {};
  subscriptions_ += model_.OnUpdate.Subscribe([this] { SyncView(); });
  subscriptions_ += model_.OnWeeklyRewardsCollected.Subscribe(
      [this](const DailyRewardSettings& morning) { HandleWeeklyRewardsCollected(morning); });
  SyncView();
}

void WeeklyRewardsUIController::SyncView() {
  // One tap and one place serve the whole week, so were two cards available, the later would
  // replace the earlier. Both are cleared first because a week may have no available card at all.
  tap_ = {};
  today_ = {};
  const std::vector<DailyRewardSettings> week = model_.WeeklyRewards();
  const auto& cards = view_->Cards(static_cast<int>(week.size()));
  for (size_t i = 0; i < week.size(); ++i) {
    const DailyRewardSettings& morning = week[i];
    const WeeklyRewardsDatabaseEntry& light = looks_.GetWeeklyEntry(morning.day);
    switch (model_.GetWeeklyRewardState(morning.day)) {
      case WeeklyRewardState::Locked:
        cards[i]->ChangeState<WeeklyDayElementLockedState>().Setup(morning.day, light);
        break;
      case WeeklyRewardState::Available: {
        auto& card = cards[i]->ChangeState<WeeklyDayElementAvailableState>();
        card.Setup(morning.day, light);
        tap_ = card.OnClick().Subscribe([this] { model_.CollectWeeklyReward(); });
        today_ = card.GetObject();
        break;
      }
      case WeeklyRewardState::Collected:
        ShowTaken(cards[i]->ChangeState<WeeklyDayElementCollectedState>(), morning);
        break;
    }
  }
}

void WeeklyRewardsUIController::ShowTaken(WeeklyDayElementCollectedState& card,
                                          const DailyRewardSettings& morning) {
  const std::vector<GenericRewardSettings> rewards = rewardRows_.Existing(morning.rewards);
  const auto& views = card.Tiles(static_cast<int>(rewards.size()));
  for (size_t i = 0; i < rewards.size(); ++i) {
    // Keyed by the tile's object, a controller is built and wired once and only gets new rewards
    // on later redraws.
    Tile& tile = tiles_[&views[i]->GetObject()];
    if (!tile.controller) {
      tile.controller = std::make_unique<ItemProductController>(*views[i], pictures_, boards_);
      tile.info =
          tile.controller->OnInfoClick.Subscribe([this](int itemId) { itemPage_.Open(itemId); });
    }
    tile.controller->SetupReward(rewards[i]);
  }
}

void WeeklyRewardsUIController::HandleWeeklyRewardsCollected(const DailyRewardSettings& morning) {
  // Taken before SyncView, which clears today_; without an available card the presents leave from
  // the middle of the view.
  const Vec2 origin = today_ ? today_->WorldCenter() : view_->GetObject().WorldCenter();
  flight_.Start(WaitForFlight(*this));
  for (const GenericRewardSettings& reward : morning.rewards) {
    announcer_.Collect(FlightToGround(ScreenToFlight(origin)), reward, RewardType::Daily);
  }
  SyncView();
}

// Not every present flies.
Routine WeeklyRewardsUIController::WaitForFlight(WeeklyRewardsUIController& self) {
  constexpr int kLongestFlight = 30;  // tenths of a second
  bool hasArrived = false;
  // Declared after the flag, so it is destroyed before the flag it writes to.
  const Subscription arrival =
      self.flights_.OnMovementStopped.Subscribe([&hasArrived] { hasArrived = true; });
  // Thirty steps of 0.1 seconds cap the wait at about 3 seconds. The first stopped movement ends
  // it at the next step: a stop during the fifth lets it go on after about 0.5.
  for (int tenth = 0; tenth < kLongestFlight && !hasArrived; ++tenth) co_await Seconds(0.1);
  self.model_.HandleWeeklyRewardsAnimationFinished();
}
