/*
 * Plays deliveries through a started test game with board, storage, purse and save, and checks
 * what is taken, paid, shown and told. The fixture starts each test with orders 2 and 1 on the bar
 * and order 3 waiting. Tests give items, complete an order through the manager, and then read the
 * bar and the coins. An order leaves the bar only when nobody holds it, which the test of the save
 * relies on.
 */
#include "orders/order_manager_model.h"

#include <gmock/gmock.h>

#include "board/discovery/item_discovery_tracker.h"
#include "board/item_rules.h"
#include "items/storage/storage_inventory_model.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/order_item_move_model.h"
#include "orders/testing/test_orders.h"
#include "progress/order_needs.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Two of these merge into a wrench, and the tests use that to make one on the board.
constexpr int kScrewdriver = 101001;
constexpr int kWrench = 101002;
constexpr int kCandle = 102001;

// Two orders stand on the bar, and a third one waits.
struct OrderDelivery : testing::Test {
  OrderDelivery() { Begin(orders); }
  // An error left in the log fails the test at its end, so tests that expect one take it out with
  // std::exchange.
  ~OrderDelivery() override { EXPECT_THAT(orders.board.errors, IsEmpty()); }

  // Static, so that a second game can be started from the save of the first with the same orders.
  static void Begin(TestOrders& orders) {
    const auto pays = [](int coins) {
      return std::vector<GenericRewardSettings>{
          {CurrencyRewardSettings{CurrencyType::Soft, coins}}};
    };
    // The pay sets the places while nothing is ready: 2 with 60 coins stands before 1 with 50, and
    // 3 with 5 comes last.
    orders.board.Settings<RiggedOrderCollectionSettings>().Set(
        {{{.groupId = 1,
           .maxSlots = 2,
           .orders = {{.id = 1, .itemObjectives = {kWrench, kCandle, kWrench}, .rewards = pays(50)},
                      {.id = 2, .itemObjectives = {kCandle}, .rewards = pays(60)},
                      {.id = 3, .itemObjectives = {kScrewdriver}, .rewards = pays(5)}}}}});
    orders.Start();
  }
  void Store(int itemId) { storage.AddItem({.id = itemId}); }

  TestOrders orders;
  IOrderManagerModel& manager = orders.Manager();
  IStorageInventoryModel& storage = orders.Get<IStorageInventoryModel>();
  IOrderNeeds& needs = orders.Get<IOrderNeeds>();
};

TEST_F(OrderDelivery, TakesFromTheBoardThenFromTheStorageAndPaysOnce) {
  const OrderPtr order = manager.GetActiveOrderById(1);
  Store(kWrench);
  Store(kWrench);
  orders.Give(kCandle);
  const Vec2Int first = orders.Give(kScrewdriver);
  // Dropping one screwdriver on the other makes the third wrench, the only one on the board.
  orders.board.Drop(first, orders.Give(kScrewdriver));
  std::vector<int> flown;
  const auto flights = orders.Get<OrderItemMoveModel>().OnInstanceModelCreated.Subscribe(
      [&](const OrderFlight& flight) { flown.push_back(flight.itemId); });

  EXPECT_TRUE(manager.CompleteOrder(*order));
  // The items fly in the sequence of the objectives, not grouped by item.
  EXPECT_THAT(flown, ElementsAre(kWrench, kCandle, kWrench));
  EXPECT_EQ(orders.board.Count(kWrench) + orders.board.Count(kCandle), 0);
  // Two wrenches were stored and one lay on the board. The order took the one from the board and
  // one from the storage, so one is left.
  EXPECT_EQ(storage.Items().size(), 1u);
  EXPECT_THAT(orders.ShownIds(), ElementsAre(2, 3));
  EXPECT_FALSE(manager.GetActiveOrderById(2)->IsProgressComplete());  // its candle is gone
  EXPECT_EQ(orders.Coins(), 50);
  EXPECT_EQ(orders.board.purse.analytics.Count("order_completed"), 1);
}

TEST_F(OrderDelivery, CountsOnlyWhatIsThePlayersToGive) {
  const OrderPtr order = manager.GetActiveOrderById(2);
  // Neither of these two candles counts, one being under a cobweb and the other hidden.
  orders.board.Put({4, 4}, kCandle, kCobweb);
  orders.board.Put({8, 0}, kCandle, kHidden);
  EXPECT_FALSE(manager.CompleteOrder(*order));
  EXPECT_THAT(std::exchange(orders.board.errors, {}),
              ElementsAre("Cannot complete order. Progress not complete. Id: 2"));

  const Vec2Int cell = orders.Give(kCandle);
  // A move to another cell leaves the count at 1 of 1.
  orders.board.Drop(cell, {2, 2});
  EXPECT_EQ(order->Progress().At(kCandle), (ObjectiveProgressEntry{1, 1}));
  // Set by hand, as no card is there to do it; losing the candle has to clear it again.
  order->wasPreviouslyCompleted = true;
  orders.board.Drop({2, 2}, {4, 4});  // merged away
  EXPECT_FALSE(order->IsProgressComplete());
  EXPECT_FALSE(order->wasPreviouslyCompleted);
}

TEST_F(OrderDelivery, PaysNothingForAnItemThatHasGoneUnnoticed) {
  const OrderPtr order = manager.GetActiveOrderById(2);
  // Takes the candle away behind the back of the count, so the order still looks ready.
  orders.board.At(orders.Give(kCandle)).ClearItem();
  ASSERT_TRUE(manager.CanCompleteOrder(*order));

  // Refused without a logged error, or the fixture would fail at its end. The attempt also puts
  // the count right, as the second check shows.
  EXPECT_FALSE(manager.CompleteOrder(*order));
  EXPECT_EQ(orders.Coins(), 0);
  EXPECT_FALSE(manager.CanCompleteOrder(*order));
  orders.board.Put({0, 0}, kCandle);
  EXPECT_TRUE(manager.CompleteOrder(*order));
}

TEST_F(OrderDelivery, AHeldOrderKeepsItsPlaceButIsGoneFromTheSave) {
  const OrderPtr order = manager.GetActiveOrderById(2);
  OrderHold hold;
  const auto bar = manager.OnOrderRewarded.Subscribe(
      [&](const OrderPtr& delivered, const auto&) { hold = manager.HoldOrder(*delivered); });
  orders.Give(kCandle);
  // The second candle is left over after the delivery, so the next refusal is not for want of an
  // item.
  orders.Give(kCandle);

  EXPECT_TRUE(manager.CompleteOrder(*order));
  EXPECT_FALSE(manager.CompleteOrder(*order));
  EXPECT_THAT(std::exchange(orders.board.errors, {}),
              ElementsAre("Cannot complete non active order. Id: 2"));
  EXPECT_THAT(orders.ShownIds(), ElementsAre(2, 1));
  // One candle is left and order 1 wants it, but that order still lacks its wrenches, and the
  // delivered one no longer counts.
  EXPECT_FALSE(needs.IsCompleteOrderItem(kCandle));

  // The save is taken while the hold still lives: in the new game order 2 is gone, its 60 coins
  // are there, and order 3 has its slot.
  TestOrders afterAKill(orders.Close());
  Begin(afterAKill);
  EXPECT_THAT(afterAKill.ShownIds(), ElementsAre(1, 3));
  EXPECT_EQ(afterAKill.Coins(), 60);

  hold.reset();
  EXPECT_THAT(orders.ShownIds(), ElementsAre(1, 3));
}

TEST_F(OrderDelivery, TellsTheEndOfItsFlightsOnceAndLaterAlsoWithoutAScreen) {
  int ends = 0;
  const auto listener =
      orders.Get<OrderItemMoveModel>().OnMovementComplete.Subscribe([&](auto) { ++ends; });
  orders.Deliver(*manager.GetActiveOrderById(1));
  EXPECT_EQ(ends, 0);
  // All three flights end without a screen. The first two still find another flight of the order
  // in the map, and only the third tells the end.
  orders.board.Frames(3);
  EXPECT_EQ(ends, 1);
}

TEST_F(OrderDelivery, TheBoardLearnsWhatIsWanted) {
  EXPECT_TRUE(orders.Get<IItemDiscoveryTracker>().HasItemBeenDiscovered(kWrench));
  // Order 3 is still waiting, so the screwdriver is tracked for the wrench that it merges into.
  EXPECT_TRUE(needs.IsItemTrackedFromOrderInProgress(kScrewdriver));
  EXPECT_FALSE(needs.IsItemTrackedFromOrderInProgress(kWrench));
  EXPECT_EQ(needs.EvaluatePossibleMergeResult(kScrewdriver), (MergeOutlook{true, false}));
  EXPECT_FALSE(needs.IsPartialOrderItem(kWrench));

  // One wrench of two makes the item partial, while the single candle is all that order 2 needs.
  const Vec2Int wrench = orders.Give(kWrench);
  orders.Give(kCandle);
  EXPECT_TRUE(needs.IsPartialOrderItem(kWrench));
  EXPECT_FALSE(needs.IsCompleteOrderItem(kWrench));
  EXPECT_TRUE(needs.IsCompleteOrderItem(kCandle));
  EXPECT_THAT(needs.GetIncompleteActiveOrderItemIds(), ElementsAre(kWrench));
  // The second flag has turned true now that the first wrench is there.
  EXPECT_EQ(needs.EvaluatePossibleMergeResult(kScrewdriver), (MergeOutlook{true, true}));
  EXPECT_EQ(needs.EvaluatePossibleMergeResult(kCandle - 1), MergeOutlook{});

  const auto& taps = orders.Get<ItemRules>();
  EXPECT_TRUE(taps.AnswerTap(TapAnswer::Order, orders.board.At(wrench)));
  // A screwdriver only leads to a wanted item, so a tap on it gets no answer from the orders.
  EXPECT_FALSE(taps.AnswerTap(TapAnswer::Order, orders.board.At(orders.Give(kScrewdriver))));
}

TEST_F(OrderDelivery, WhatIsReadyStandsBeforeWhatPaysBetter) {
  EXPECT_THAT(orders.ShownIds(), ElementsAre(2, 1));
  orders.Deliver(*manager.GetActiveOrderById(2));
  EXPECT_THAT(orders.ShownIds(), ElementsAre(1, 3));
  // Makes order 3 ready, which puts its 5 coins before the 50 of order 1.
  orders.Give(kScrewdriver);
  EXPECT_THAT(orders.ShownIds(), ElementsAre(3, 1));
}

}  // namespace
