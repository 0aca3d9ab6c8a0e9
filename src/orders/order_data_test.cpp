#include "orders/order_data.h"

#include <gmock/gmock.h>

#include <cmath>

#include "base/json.h"
#include "orders/order_reward_threshold.h"

using testing::HasSubstr;

TEST(OrderSave, KeepsItsOrdersThroughItsText) {
  OrderManagerData data = OrderManagerData::New();
  data.activeOrders[OrderType::OrderPool].emplace_back(
      OrderData{.id = -7,
                .createdAt = DateTime(2025, 6, 10, 9, 0, 0, DateTimeKind::Utc),
                .characterId = "ivy",
                .itemObjectives = {101003, 101003},
                .difficultyScore = 1320.5f,
                .price = 80,
                .sectionDifficulty = SectionDifficulty::Easy});
  data.completedOrders[OrderType::RiggedOrder].emplace_back(
      OrderData{.id = 1,
                .orderType = OrderType::RiggedOrder,
                .sectionDifficulty = SectionDifficulty::Invalid});
  data.completedRiggedGroups = {1};
  data.specialOrdersData.pendingSpecialOrderId = 201;

  const std::string text = ToJson(data);
  EXPECT_THAT(text, HasSubstr(R"("activeOrders":{"orderPool":[{"id":-7,)"));
  EXPECT_THAT(text, HasSubstr(R"("price":80,"sectionDifficulty":0})"));

  data.OnDeserialized();  // a loaded save has a list for None too
  EXPECT_EQ(FromJson<OrderManagerData>(text), data);
}

TEST(OrderSave, SurvivesADifficultyThatIsNoNumber) {
  const auto again = FromJson<OrderData>(ToJson(OrderData{.id = 1, .difficultyScore = NAN}));
  EXPECT_TRUE(std::isnan(again.difficultyScore));
}

TEST(OrderSave, FillsInWhatAnOldOneLacks) {
  const auto orders =
      FromJson<OrderManagerData>(R"({"activeOrders":{"orderPool":[null,{"id":4}]}})");
  ASSERT_EQ(orders.activeOrders.At(OrderType::OrderPool).size(), 1u);
  EXPECT_EQ(orders.activeOrders.At(OrderType::OrderPool)[0]->Section(), SectionDifficulty::Invalid);
  EXPECT_EQ(orders.activeOrders.size(), 6u);
  EXPECT_EQ(orders.completedOrders.size(), 6u);

  EXPECT_EQ(FromJson<OrderDifficultySectionManagerData>("{}"),
            OrderDifficultySectionManagerData::New());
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
  EXPECT_EQ(tier({Price}, {.difficultyScore = 12, .price = 5}), 1);
  EXPECT_EQ(tier({Difficulty}, {.difficultyScore = 12, .price = 5}), 2);
  EXPECT_EQ(tier({Difficulty}, {.difficultyScore = -1}), std::nullopt);
  EXPECT_EQ(tier({Difficulty, true}, {.difficultyScore = -1}), 0);
  EXPECT_EQ(tier({Price}, {.difficultyScore = 12}), std::nullopt);
  EXPECT_EQ((OrderRewardThresholdResolution{7, true}.TrySelect({})), std::nullopt);
}
