#include "app/testing/player/simulated_player.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <map>

#include "app/testing/test_game.h"
#include "orders/kinds/order_pool_factory.h"
#include "orders/order_manager_model.h"
#include "progress/quest_progress.h"

namespace {

// Looks over the simulated player's shoulder.
class OrdersObserver {
 public:
  explicit OrdersObserver(SimulatedPlayer& player) : game_(player.game) {
    player.afterStart = [this] {
      deliveries_ = game_.Get<IOrderManagerModel>().OnOrderRewarded.Subscribe(
          [this](const OrderPtr& order, const auto&) { Note(order->Data()); });
    };
    player.afterStep = [this] {
      quests = game_.Get<IQuestProgress>().CompletedQuestCount();
      if (!game_.Get<OrderPoolFactory>().CanGenerateOrders()) return;
      fewestCards = std::min(fewestCards, game_.Get<IOrderManagerModel>().ActiveOrders().size());
    };
  }

  double AveragePay(std::initializer_list<SectionDifficulty> sections) {
    double coins = 0, orders = 0;
    for (const SectionDifficulty section : sections) {
      coins += coins_[section];
      orders += orders_[section];
    }
    return coins / orders;
  }

  int quests = 0;
  size_t fewestCards = 5;  // since the script is over

 private:
  void Note(const OrderData& order) {
    ++orders_[order.Section()];
    coins_[order.Section()] += order.price.value();
  }

  TestGame& game_;
  std::map<SectionDifficulty, int> orders_;
  std::map<SectionDifficulty, int> coins_;
  Subscription deliveries_;
};

TEST(SimulatedPlayer, FinishesTheFirstDayOfTheStoryOnHisFirstDay) {
  TestGame game;
  SimulatedPlayer player(game);
  OrdersObserver seen(player);
  player.PlayDay();
  EXPECT_GE(seen.quests, 5);
  EXPECT_EQ(seen.fewestCards, 3u);
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(SimulatedPlayer, PaysAllThirtyQuestsWithOrdersThatPayAsPlanned) {
  if (!Rounds(0, 1)) GTEST_SKIP() << "takes a minute: set DUSKWARD_LONG";
  TestGame game;
  SimulatedPlayer player(game);
  OrdersObserver seen(player);
  while (seen.quests < 30 && player.Days() < 35) {
    player.PlayDay();
    LogInfo("After day {}: {} quests, {} orders, {} taps, {} merges, {} sales", player.Days(),
            seen.quests, player.TimesOf("deliver"), player.TimesOf("tap"), player.TimesOf("merge"),
            player.TimesOf("sell"));
  }
  EXPECT_EQ(seen.quests, 30);
  EXPECT_EQ(seen.fewestCards, 3u);

  // One player delivers too few hard orders for an average of their own.
  using enum SectionDifficulty;
  for (const SectionDifficulty section : {Easy, Medium, Hard, Expert}) {
    LogInfo("{} orders paid {:.0f} coins", NameOf(section), seen.AveragePay({section}));
  }
  EXPECT_NEAR(seen.AveragePay({Easy}), 103, 103 / 4.0);
  EXPECT_NEAR(seen.AveragePay({Medium}), 184, 184 / 4.0);
  EXPECT_NEAR(seen.AveragePay({Easy, Medium, Hard, Expert}), 164, 164 / 4.0);

  // A special or convenient order may take the place that a staged one was waiting for.
  EXPECT_THAT(game.Errors(), testing::Each(testing::HasSubstr("there's no slot available")));
}

}  // namespace
