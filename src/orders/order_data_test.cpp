/*
 * Checks that saved orders survive the way into JSON text and back, that gaps in a text are filled
 * in, and how reward tiers are selected. The first test compares pieces of the text as well as the
 * reloaded value, so a change to field order, field names or type names shows up here.
 */
#include "orders/order_data.h"

#include <gmock/gmock.h>

#include <cmath>

#include "base/json.h"
#include "orders/order_reward_threshold.h"
#include "orders/timed/timed_order_data.h"

using testing::HasSubstr;

static OrderData Order(int id, float difficulty = 0, std::optional<int> price = {}) {
  OrderData order;
  order.id = id;
  order.difficultyScore = difficulty;
  order.price = price;
  return order;
}

TEST(OrderSave, KeepsItsOrdersThroughItsText) {
  OrderManagerData data = OrderManagerData::New();
  OrderData open = Order(-7, 1320.5f, 80);
  open.createdAt = DateTime(2025, 6, 10, 9, 0, 0, DateTimeKind::Utc);
  open.characterId = "ivy";
  // The same id twice means two pieces, so a list that merged duplicates would fail the comparison
  // below.
  open.itemObjectives = {101003, 101003};
  open.sectionDifficulty = SectionDifficulty::Easy;
  data.activeOrders[OrderType::OrderPool].emplace_back(open);

  // A derived record in a list of OrderData comes back whole only if the text names its type.
  TimedOrderData timed;
  timed.id = 18001;
  timed.orderType = OrderType::TimedOrder;
  timed.endTime = DateTime(2025, 6, 13, 9, 0, 0, DateTimeKind::Utc);
  timed.settings.duration = 86400;
  timed.settings.id = 18001;
  data.activeOrders[OrderType::TimedOrder].emplace_back(timed);

  OrderData scripted = Order(1);
  scripted.orderType = OrderType::RiggedOrder;
  // An explicit Invalid is not equal to an absent section, although Section() answers Invalid for
  // both.
  scripted.sectionDifficulty = SectionDifficulty::Invalid;
  data.completedOrders[OrderType::RiggedOrder].emplace_back(scripted);
  data.completedRiggedGroups = {1};
  data.specialOrdersData.pendingSpecialOrderId = 201;

  const std::string text = ToJson(data);
  EXPECT_THAT(text, HasSubstr(R"("activeOrders":{"orderPool":[{"id":-7,)"));
  // Dictionary keys are written as names, such as orderPool, but enum values as numbers: Easy is
  // 0.
  EXPECT_THAT(text, HasSubstr(R"("price":80,"sectionDifficulty":0})"));
  EXPECT_THAT(text, HasSubstr(R"("timedOrder":[{"$type":"TimedOrderData, Duskward","id":18001,)"));
  EXPECT_THAT(text, HasSubstr(R"("settings":{"$type":"TimedOrderSettings, Duskward","id":18001,)"));

  data.OnDeserialized();  // a loaded save has a list for None too
  EXPECT_EQ(FromJson<OrderManagerData>(text), data);
}

TEST(OrderSave, SurvivesADifficultyThatIsNoNumber) {
  const auto again = FromJson<OrderData>(ToJson(Order(1, NAN)));
  // NaN is unequal to itself, so comparing whole records would fail even after a correct round
  // trip.
  EXPECT_TRUE(std::isnan(again.difficultyScore));
}

TEST(OrderSave, FillsInWhatAnOldOneLacks) {
  const auto timed = FromJson<TimedOrderData>(R"({"settings":{"id":18001}})");
  EXPECT_THAT(ToJson(timed), HasSubstr(R"({"$type":"TimedOrderSettings, Duskward","id":18001,)"));

  const auto orders =
      FromJson<OrderManagerData>(R"({"activeOrders":{"orderPool":[null,{"id":4}]}})");
  // The null is dropped, which leaves one record. ASSERT stops the test here before index 0 of an
  // empty list could be read.
  ASSERT_EQ(orders.activeOrders.At(OrderType::OrderPool).size(), 1u);
  EXPECT_EQ(orders.activeOrders.At(OrderType::OrderPool)[0]->Section(), SectionDifficulty::Invalid);
  EXPECT_EQ(orders.activeOrders.size(), 6u);
  EXPECT_EQ(orders.completedOrders.size(), 6u);

  EXPECT_EQ(FromJson<OrderDifficultySectionManagerData>("{}"),
            OrderDifficultySectionManagerData::New());
  // OrderDifficultySectionData has no activeOrderSlots, so this also shows that an unknown name
  // does not cost the section.
  const auto sections = FromJson<OrderDifficultySectionManagerData>(
      R"({"difficultySections":{"hard":{"activeOrderSlots":[]}}})");
  EXPECT_TRUE(sections.difficultySections.Contains(SectionDifficulty::Hard));
}

TEST(OrderRewardThreshold, SelectsTheHighestTierThatTheOrderReaches) {
  using enum OrderRewardThresholdType;
  constexpr float kTiers[] = {0, 5, 10};
  const auto tier = [&](OrderRewardThresholdSettings settings, const OrderData& order) {
    return settings.Resolve(order).TrySelect(kTiers);
  };
  // Reaching a threshold exactly is enough: price 5 gives index 1, while difficulty 12 passes 10
  // and gives 2.
  EXPECT_EQ(tier({Price}, Order(1, 12, 5)), 1);
  EXPECT_EQ(tier({Difficulty}, Order(1, 12, 5)), 2);
  // Below the lowest threshold there is no tier, unless the second setting is true and falls back
  // to index 0.
  EXPECT_EQ(tier({Difficulty}, Order(1, -1)), std::nullopt);
  EXPECT_EQ(tier({Difficulty, true}, Order(1, -1)), 0);
  // An absent price does not count as 0, which would have reached index 0.
  EXPECT_EQ(tier({Price}, Order(1, 12)), std::nullopt);
  EXPECT_EQ((OrderRewardThresholdResolution{7, true}.TrySelect({})), std::nullopt);
}
