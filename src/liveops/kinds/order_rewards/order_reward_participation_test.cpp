/*
 * Runs the order reward event against a test board, once for each reward type. Each test reads its
 * settings from JSON, starts the participation, changes the price of a shown order and looks at
 * the extras the order then carries. Delivery, stopping, cleaning up and the refusal of a tier
 * without rewards are covered along the way.
 */
#include <gmock/gmock.h>

#include "board/reward_box/reward_inventory_model.h"
#include "liveops/kinds/order_rewards/order_reward_participation.h"
#include "liveops/testing/test_participation.h"
#include "orders/testing/test_orders.h"

namespace {

// The second argument is pasted in as further members of the JSON object, so it must be valid
// there without braces of its own.
std::string Rewards(const std::string& type, const std::string& more) {
  return R"({"type": "InjectedOrderReward", "rewardType": ")" + type + R"(",
      "thresholdSettings": {"type": "Price"}, )" +
         more + "}";
}

}  // namespace

TEST(OrderRewards, AnOrderOf150CoinsPaysTwoEnergyMore) {
  TestOrders orders;
  orders.Start();
  TestParticipation event(orders.board.map, Rewards("Energy", R"("rewardThresholdSettings": [
      {"scThreshold": 200, "rewardAmount": 3}, {"scThreshold": 50, "rewardAmount": 1},
      {"scThreshold": 100, "rewardAmount": 2}])"));
  event.participation->Start();

  OrderPtr order = orders.Shown().front();
  // Sets the price behind the order's back, which is why the orders must be refreshed before the
  // bonus is read. It gives 0 when there is none.
  const auto priced = [&](std::optional<int> price) {
    const_cast<OrderData&>(order->Data()).price = price;
    orders.Get<OrderEventManagerModel>().RefreshOrders();
    const auto& bonus = order->Extras().bonusRewards;
    return bonus.empty() ? 0 : bonus.front().energyReward->amount;
  };
  EXPECT_EQ(priced(40), 0);
  EXPECT_EQ(priced(200), 3);
  // An order without a price gets no bonus, even right after one that had it.
  EXPECT_EQ(priced({}), 0);
  // 150 lies between 100 and 200, so the lower threshold counts and pays 2.
  EXPECT_EQ(priced(150), 2);

  const int energy = orders.board.purse.energy.CurrentEnergy();
  EXPECT_TRUE(orders.Deliver(*order));
  EXPECT_EQ(orders.board.purse.energy.CurrentEnergy(), energy + 2);

  // The first order has been delivered, so another one has to be taken.
  order = orders.Shown().front();
  event.participation->Stop();
  EXPECT_EQ(priced(150), 0);
}

TEST(OrderRewards, AChestOfATierHoldsOneOfItsRewards) {
  TestOrders orders;
  orders.Start();
  const std::string tiers = R"("tierThresholdSettings": [{"scThreshold": 0, "rewardTier": 0}],
      "randomTieredRewards": [{"rewards": [
        {"deliverableReward": {"energyReward": {"amount": 1}}, "chance": 1},
        {"deliverableReward": {"energyReward": {"amount": 2}}, "chance": 3}]}])";
  TestParticipation event(orders.board.map, Rewards("RandomTieredRewards", tiers));
  event.participation->Start();
  const OrderPtr order = orders.Shown().front();
  const_cast<OrderData&>(order->Data()).price = 10;

  int dear = 0;
  for (int i = 0; i < 400; ++i) {
    // Each refresh draws the chest anew, which makes 400 samples out of one order.
    orders.Get<OrderEventManagerModel>().RefreshOrders();
    ASSERT_EQ(order->Extras().chestRewards.size(), 1u);
    const OrderChestRewardSettings& chest = order->Extras().chestRewards.front();
    EXPECT_EQ(chest.possibleRewards.size(), 2u);
    dear += chest.chosenReward.energyReward->amount == 2;
  }
  // Weight 3 out of 4 gives 300 of 400. The standard deviation is about 8.7, so a margin of 45
  // leaves chance little room to fail the test.
  EXPECT_NEAR(dear, 300, 45);

  // Tier 1 needs a second entry, and the list has one. The same text passes for Energy, which does
  // not use tiers.
  const std::string empty =
      R"("tierThresholdSettings": [{"rewardTier": 1}], "randomTieredRewards": [{}])";
  EXPECT_THROW(FromJson<LiveOpsParticipationSettings>(Rewards("RandomTieredRewards", empty)),
               FormatError);
  EXPECT_NO_THROW(FromJson<LiveOpsParticipationSettings>(Rewards("Energy", empty)));
}

TEST(OrderRewards, UnopenedEnvelopesGoWithTheirEvent) {
  TestOrders orders;
  orders.Start();
  TestParticipation event(
      orders.board.map,
      Rewards("CardPacks",
              R"("rewardThresholdSettings": [{"scThreshold": 0, "rewardAmount": 7}])"));
  event.participation->Start();
  const OrderPtr order = orders.Shown().front();
  const_cast<OrderData&>(order->Data()).price = 10;
  orders.Get<OrderEventManagerModel>().RefreshOrders();
  ASSERT_EQ(order->Extras().collectionEventRewards.size(), 1u);
  EXPECT_EQ(order->Extras().collectionEventRewards.front().genericLiveOpsReward->eventCardPackId,
            7);
  event.participation->CleanUp();
  // The extras are gone without a call to RefreshOrders in between.
  EXPECT_TRUE(order->Extras().collectionEventRewards.empty());
}
