/*
 * Checks the order settings from two sides. The first test feeds them JSON that must be rejected
 * while it is read. The others build small tables of prices, scales and curves and compare the
 * answers at and around their thresholds, with entries out of order, values out of range and names
 * that are not there.
 */
#include <gmock/gmock.h>

#include "base/json.h"
#include "orders/choice/order_difficulty_scaler_settings.h"
#include "orders/choice/order_item_selection_rule.h"
#include "orders/choice/order_item_selector_settings.h"
#include "orders/kinds/order_price_settings.h"
#include "orders/kinds/rigged_order_settings.h"
#include "orders/spare/order_difficulty_scale_curve_database.h"
#include "orders/special/special_order_settings.h"
#include "orders/supply/order_config_settings.h"

TEST(OrderSettings, RefuseWhatCannotBeMeant) {
  // Two sections share the id 1.
  EXPECT_ANY_THROW(FromJson<OrderConfigSettings>(R"({"segmentedDifficultySections":[
      {"id":1,"difficultySections":[{"difficulty":"Hard","maxSlots":1}]},
      {"id":1,"difficultySections":[{"difficulty":"Hard","maxSlots":1}]}]})"));
  // The section has an id but no list of difficulties.
  EXPECT_ANY_THROW(FromJson<OrderConfigSettings>(R"({"segmentedDifficultySections":[{"id":1}]})"));
  EXPECT_ANY_THROW(FromJson<OrderConfigSettings>(
      R"({"segmentedDifficultySections":[{"difficultySections":[{"difficulty":"Hard"}]}]})"));
  EXPECT_ANY_THROW(FromJson<OrderConfigSettings>(R"({"maxSlots":5})"));
  EXPECT_ANY_THROW(FromJson<OrderSegmentedDifficultySectionSettings>(
      R"({"difficultySections":[{"difficulty":"Hard","maxSlots":1},{"difficulty":2}]})"));
  // The id 3 stands twice within one group.
  EXPECT_ANY_THROW(FromJson<RiggedOrderCollectionSettings>(
      R"({"riggedOrders":[{"groupId":1,"orders":[{"id":3},{"id":3}]}]})"));
  EXPECT_ANY_THROW(FromJson<SpecialOrderCollectionSettings>(R"({"specialOrders":[{"id":201}]})"));
  EXPECT_ANY_THROW(FromJson<OrderItemSelectorSettings>(R"({"filterRules":[{"enabled":true}]})"));
  EXPECT_ANY_THROW(FromJson<OrderItemSelectorSettings>(R"({"filterRules":[{"type":"Invalid"}]})"));
  // Here the type is a bare number, in the next case a name; neither may pass for a legacy rule.
  EXPECT_ANY_THROW(FromJson<OrderItemSelectorSettings>(R"({"legacyRules":[{"type":6}]})"));
  EXPECT_ANY_THROW(
      FromJson<OrderItemSelectorSettings>(R"({"legacyRules":[{"type":"randomNoise"}]})"));
  // Equal ends leave a range of no width, onto which no measure can be mapped.
  EXPECT_ANY_THROW(FromJson<OrderItemSelectionRuleSettings>(R"({"zeroMapping":2,"oneMapping":2})"));
}

TEST(OrderPriceReduction, GoesByTheHighestBalanceReachedAndRoundsHalvesToEven) {
  // The balances are out of order on purpose, so the highest one reached must be found by value
  // and not by place.
  const OrderItemPriceReduceSettings settings = {{{20000, 0.5f}, {5000, 0.8f}, {90000, 0}}};
  const struct {
    int price, balance, paid;
  } kCases[] = {{25, 4999, 25}, {25, 5000, 20}, {5, 20000, 2}, {7, 20000, 4}, {900, 90000, 1}};
  for (const auto& each : kCases) {
    EXPECT_EQ(settings.ReducedPrice(each.price, each.balance), each.paid) << each.price;
  }
}

TEST(OrderDifficultyScale, StepsUpWithTheQuestsAndSkipsAFactorOfZero) {
  const auto settings = FromJson<OrderDifficultyScalerSettings>(R"({"entries":[
      {"questAmountThreshold":25,"scaleFactor":1.5}, {"questAmountThreshold":5,"scaleFactor":1.2},
      {"questAmountThreshold":10,"scaleFactor":0}]})");
  // Below the lowest threshold the factor is a neutral 1.
  EXPECT_EQ(settings.ScaleFactor(4), 1);
  // 24 quests have passed the threshold of 10, but its factor is 0, so the entry at 5 still holds.
  EXPECT_EQ(settings.ScaleFactor(24), 1.2f);
  EXPECT_EQ(settings.ScaleFactor(25), 1.5f);
}

TEST(OrderItemSelectionRule, MapsItsMeasureOntoItsCurveOrTheFirstOne) {
  const OrderItemSelectionRuleTransformationCurveDatabase curves = {
      {{{"Linear", "0: 0; 1: 1"}, {"Soft", "0: 0.25; 1: 1"}}}};
  // A measure is placed between zero and one, held within 0 to 1, then read off the curve. For 2
  // in the range 0 to 5 that is 0.4; with the ends swapped it is (2 - 5) / (0 - 5) = 0.6. On Soft,
  // 7 lies beyond the zero end, so the curve is read at 0 and gives 0.25. Gone falls back to
  // Linear, which gives 0 there.
  const struct {
    const char* curve;
    float zero, one, measure, utility;
  } kCases[] = {{"Linear", 0, 5, -3, 0},   {"Linear", 0, 5, 2, 0.4f}, {"Linear", 0, 5, 9, 1},
                {"Linear", 5, 0, 2, 0.6f}, {"Soft", 5, 0, 7, 0.25f},  {"Gone", 5, 0, 7, 0}};
  for (const auto& each : kCases) {
    const OrderItemSelectionRule rule({{}, each.curve, each.zero, each.one}, curves);
    EXPECT_NEAR(rule.ApplyTransformation(each.measure), each.utility, 1e-6) << each.measure;
  }
}

TEST(OrderDifficultyScaleCurves, AnswerForAMissingNameWithTheFirst) {
  const auto table = FromJson<OrderDifficultyScaleCurveDatabase>(
      R"({"curves":[{"name":"Linear","curve":"0: 0; 1: 1"},{"name":"Soft","curve":"0: 1"}]})");
  TransformationCurve curve;
  EXPECT_TRUE(table.TryGetCurveByName("Soft", curve));
  EXPECT_EQ(curve.curve, "0: 1");
  // False tells that the name is missing, yet the curve is filled in all the same.
  EXPECT_FALSE(table.TryGetCurveByName("Gone", curve));
  EXPECT_EQ(curve.name, "Linear");
}
