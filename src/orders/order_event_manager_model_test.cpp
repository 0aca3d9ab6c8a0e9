/*
 * Runs the extras that events put on an order through a started test game. A subscription on the
 * events model returns a hold, and the extra stays on the shown order while that hold lives.
 * Connectors are handed in as lambdas, and the outcome is read from Extras(), Payout() and the
 * purse. The bar has a single slot, so Shown().front() is the order under test, and delivering it
 * makes room for the second.
 */
#include "orders/order_event_manager_model.h"

#include <gmock/gmock.h>

#include "economy/energy/energy.h"
#include "economy/smart_rewards/smart_connector_model.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/testing/test_orders.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct OrderExtrasTest : testing::Test {
  static constexpr int kEvent = 5;
  static constexpr int kItem = 102001;
  static constexpr int kPrice = 150;

  OrderExtrasTest() {
    const std::vector<GenericRewardSettings> pays = {
        {CurrencyRewardSettings{CurrencyType::Soft, kPrice}}};
    // With maxSlots at 1, order 2 waits until order 1 has left the bar. The tests that look at the
    // next order count on it.
    orders.board.Settings<RiggedOrderCollectionSettings>().Set(
        {{{.groupId = 1,
           .maxSlots = 1,
           .orders = {{.id = 1, .itemObjectives = {kItem}, .rewards = pays},
                      {.id = 2, .itemObjectives = {kItem}, .rewards = pays}}}}});
    orders.Start();
  }

  static GenericRewardSettings Energy(int amount) { return {.energyReward = {{amount}}}; }
  static OrderEventBonusRewardConnector Gives(int energy) {
    return [energy](const OrderData&) { return Energy(energy); };
  }
  const OrderExtras& Extras() { return orders.Shown().front()->Extras(); }

  TestOrders orders;
  // Must stay below orders, since it is initialised from it.
  OrderEventManagerModel& events = orders.Get<OrderEventManagerModel>();
};

TEST_F(OrderExtrasTest, EveryKindComesWithItsEventAndGoesWithIt) {
  int updates = 0;
  // Listens on the manager, which passes the update of the events model on.
  const auto bar = orders.Manager().OnOrdersUpdated.Subscribe([&] { ++updates; });
  const auto nothing = [](const OrderData&) { return std::optional<GenericRewardSettings>(); };
  const OrderPtr order = orders.Shown().front();
  std::vector<OrderEventHold> holds;
  holds.push_back(events.SubscribeEventBonusRewardConnector(kEvent, Gives(2)));
  // A connector may answer with nothing: it still causes an update, but adds no entry to the
  // payout.
  holds.push_back(events.SubscribeEventBonusRewardConnector(kEvent + 1, nothing));
  // Only the chosen reward is paid, so the payout below has 3 energy from the chest and no trace
  // of the possible 30.
  holds.push_back(events.SubscribeEventChestRewardConnector(kEvent, [](const OrderData& data) {
    return OrderChestRewardSettings{data.id, Energy(3), {Energy(3), Energy(30)}};
  }));
  holds.push_back(events.SubscribeBoardEventRewardConnector(20, Gives(4)));
  // While 20 and 21 both run, the order shows 21 with its 5 energy, and not 20 with 4.
  holds.push_back(events.SubscribeBoardEventRewardConnector(21, Gives(5)));
  holds.push_back(events.SubscribeCollectionEventRewardConnector(kEvent, Gives(6)));
  EXPECT_EQ(updates, 6);
  EXPECT_TRUE(order->Data().isEventActive);
  EXPECT_EQ(order->Extras().boardEventVisualsId, 21);
  EXPECT_EQ(order->Extras().boardEventReward, Energy(5));
  EXPECT_THAT(order->Payout(),  // what the board's event gives is paid by that event
              ElementsAre(order->Rewards().at(0), Energy(2), Energy(3), Energy(6)));

  // Ends all the events at once, which leaves the order with its own coins.
  holds.clear();
  EXPECT_FALSE(order->Data().isEventActive);
  EXPECT_THAT(order->Payout(), ElementsAre(order->Rewards().at(0)));
  EXPECT_FALSE(order->Extras().boardEventReward);
}

TEST_F(OrderExtrasTest, TheNewerOfTwoEventsWithOneIdStays) {
  OrderEventHold old = events.SubscribeEventBonusRewardConnector(kEvent, Gives(1));
  const OrderEventHold next = events.SubscribeEventBonusRewardConnector(kEvent, Gives(2));
  EXPECT_THAT(Extras().bonusRewards, ElementsAre(Energy(2)));
  // The old hold ends after its event was replaced, and must not take the newer one with the same
  // id along.
  old = nullptr;
  EXPECT_THAT(Extras().bonusRewards, ElementsAre(Energy(2)));
}

// Its points may end the event, or change what it gives, while the order is still on the bar.
TEST_F(OrderExtrasTest, ADeliveredOrderPaysAndKeepsWhatItsCardHasShown) {
  OrderEventHold event = events.SubscribeEventBonusRewardConnector(kEvent, Gives(2));
  const OrderPtr order = orders.Shown().front();
  OrderHold onTheBar;
  std::vector<GenericRewardSettings> paid;
  const auto bar = orders.Manager().OnOrderRewarded.Subscribe(
      [&](const OrderPtr& delivered, const std::vector<GenericRewardSettings>& payout) {
        // Ending the event here offers the order new extras in the middle of its delivery.
        // TakeExtras() ignores them because the order is already delivered, so its card keeps the
        // 2 energy.
        event = nullptr;
        // CompleteOrder() has a hold of its own, but drops it on return; this copy keeps the order
        // on the bar after that.
        onTheBar = orders.Manager().HoldOrder(*delivered);
        paid = payout;
      });
  const int energy = orders.board.purse.energy.CurrentEnergy();
  ASSERT_TRUE(orders.Deliver(*order));
  EXPECT_EQ(orders.board.purse.energy.CurrentEnergy(), energy + 2);
  EXPECT_EQ(orders.Coins(), kPrice);
  EXPECT_EQ(order->Payout(), paid);

  // The last hold is gone, so the delivered order leaves and order 2 takes the only slot.
  onTheBar = nullptr;
  EXPECT_THAT(Extras().bonusRewards, IsEmpty());  // of the next order
}

TEST_F(OrderExtrasTest, ABrokenEventCostsItsOwnExtraOnly) {
  // The return type is spelled out, since a body that only throws would be deduced as void.
  const auto breaks = [](const OrderData&) -> std::optional<GenericRewardSettings> {
    throw Error("no such tier");
  };
  // Subscribed before the sound one, to show that a throw does not stop the connectors after it.
  const auto broken = events.SubscribeEventBonusRewardConnector(1, breaks);
  const auto sound = events.SubscribeEventBonusRewardConnector(2, Gives(2));
  EXPECT_THAT(Extras().bonusRewards, ElementsAre(Energy(2)));
  EXPECT_THAT(orders.board.errors, Contains(HasSubstr("no such tier")));

  ASSERT_TRUE(orders.Deliver(*orders.Shown().front()));
  EXPECT_EQ(orders.Shown().front()->Id(), 2);
  EXPECT_THAT(Extras().bonusRewards, ElementsAre(Energy(2)));  // it came while they were there
}

TEST_F(OrderExtrasTest, AllAreAskedAgainWhenWhatSmartRewardsBringHasChanged) {
  int given = 0;
  const auto event = events.SubscribeEventBonusRewardConnector(
      kEvent, [&](const OrderData&) { return Energy(++given); });
  // A change of the offers makes the events model ask its connectors again: 1 energy came from the
  // first asking, 2 comes from this one.
  const auto offer = orders.Get<LiveOpsRewardTrackSmartConnectorModel>().SubscribeConnector(
      7, [](int) { return SmartRewardsResolution(); });
  EXPECT_THAT(Extras().bonusRewards, ElementsAre(Energy(2)));
}

}  // namespace
