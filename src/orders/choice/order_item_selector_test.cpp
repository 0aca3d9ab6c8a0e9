/*
 * Checks how items are chosen for generated orders, working against one TestOrders object per
 * test. Some tests ask OrderItemSelector for items within a difficulty window and hold the answer
 * against OrderDifficultyCalculator, the catalog, the error list or the stored scores; others
 * question the calculator, the filter or the rule measures directly. State carries over between
 * calls within a test, so what was given, delivered or picked earlier changes later answers. In
 * item ids the thousands are the family, and the remainder counts levels from zero.
 */
#include "orders/choice/order_item_selector.h"

#include <gmock/gmock.h>

#include <cmath>
#include <set>

#include "base/testing/rounds.h"
#include "orders/choice/order_difficulty_calculator.h"
#include "orders/choice/order_item_selector_filter.h"
#include "orders/choice/order_item_selector_rule_domain_provider.h"
#include "orders/choice/order_item_selector_settings.h"
#include "orders/choice/order_items_info_manager.h"
#include "orders/testing/test_orders.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The player has a toolbox, and the script's first order wants an oil lamp.
struct OrderItemChoice : testing::Test {
  OrderItemChoice() {
    orders.Start();
    orders.Give(100002);
  }
  // Repeated calls may answer differently, since each order changes how long the other items count
  // as absent. The test of the old rules relies on this.
  std::vector<int> Select(float lowest, float highest) {
    return orders.Get<OrderItemSelector>().SelectOrderItems(lowest, highest);
  }
  float Difficulty(const std::vector<int>& items) {
    return orders.Get<OrderDifficultyCalculator>().GetOrderDifficulty(items);
  }

  TestOrders orders;
};

TEST_F(OrderItemChoice, DifficultyIsTheEnergyOrTheWaitThatTheItemsCost) {
  // Item 101003 is worth 8 bolts, so it takes about 10.8 taps, or 1297 seconds.
  const float hammer = 8 / 0.74f * 120;  // 0.74 bolts a tap, 120 seconds an energy
  EXPECT_NEAR(Difficulty({101003}), hammer, 1);
  // A repeated id adds nothing to the difficulty.
  EXPECT_EQ(Difficulty({101003, 101003}), Difficulty({101003}));
  // Item 101002 adds 4 bolts to the 8, and 12 / 8 gives the factor 1.5, about 1946 seconds.
  EXPECT_NEAR(Difficulty({101003, 101002}), hammer * 1.5f, 1);
  EXPECT_EQ(Difficulty({102001, 101003}), Difficulty({101003}));  // the same taps bring both
  EXPECT_EQ(Difficulty({102004, 101003}), Difficulty({102004}));
  EXPECT_EQ(Difficulty({901000}), 0);

  // NaN stands for an item that cannot be made, and one such item spoils the whole order. It never
  // equals itself, so EXPECT_EQ could not check for it.
  EXPECT_TRUE(std::isnan(Difficulty({113001})));
  EXPECT_TRUE(std::isnan(Difficulty({101003, 104001})));
  orders.Give(112002);
  // With the new generator the item costs two waits of 600 seconds, which are added to the energy:
  // about 2497.
  EXPECT_NEAR(Difficulty({101003, 113001}), hammer + 2 * 600, 1);
}

TEST_F(OrderItemChoice, NeverAsksForWhatThePlayersGeneratorsCannotMake) {
  // Each generator is paired with the families that become makeable when it arrives. The fixture
  // has already given 100002, so the first round only adds a second one.
  const std::pair<int, std::vector<int>> kArrivals[] = {{100002, {101, 102}},
                                                        {103002, {104, 105}},
                                                        {112002, {113}},
                                                        {106002, {107, 108}},
                                                        {109002, {110, 111}}};
  const std::pair<float, float> kWindows[] = {{360, 1500}, {1800, 4200}, {6000, 12000}};
  // This grows with each generator, while askedFor starts afresh. After 112002 it holds 101, 102,
  // 104, 105 and 113.
  std::set<int> makeable;
  for (const auto& [generator, families] : kArrivals) {
    orders.Give(generator);
    makeable.insert(families.begin(), families.end());
    std::set<int> askedFor;
    for (int i = 0; i < Rounds(120, 2000); ++i) {
      const auto [lowest, highest] = kWindows[i % 3];
      const std::vector<int> items = Select(lowest, highest);
      ASSERT_THAT(items.size(), testing::AllOf(testing::Ge(1u), testing::Le(3u)));
      // Only the upper end of the window is held to here.
      ASSERT_LE(Difficulty(items), highest);
      for (const int itemId : items) askedFor.insert(itemId / 1000);
      // Delivering raises the highest level of each family, so later rounds can ask for higher
      // items.
      orders.Get<OrderItemsInfoManager>().HandleItemsDelivered(items);
    }
    // Equality checks both ways: no family that cannot be made, and none of the makeable ones
    // forgotten.
    EXPECT_EQ(askedFor, makeable);
  }
  EXPECT_THAT(orders.board.errors, IsEmpty());
}

TEST_F(OrderItemChoice, NeverAsksForWhatHasLeftTheCatalog) {
  std::set<int> families;
  const auto ask = [&] {
    families.clear();
    for (const int itemId : Select(360, 1500)) families.insert(itemId / 1000);
    return families;
  };
  ASSERT_FALSE(ask().empty());
  const int gone = *families.begin();
  ItemCatalog catalog = *orders.board.purse.catalog.settings.Value();
  // OrderItemsInfoManager never takes an id off its list of available items, so the removed ones
  // have to be kept out at the time of choosing.
  for (int level = 0; level < 20; ++level) catalog.Remove(gone * 1000 + level);
  orders.board.purse.catalog.settings.Set(catalog);
  for (int i = 0; i < 20; ++i) {
    ask();
    EXPECT_FALSE(families.contains(gone));
  }
  // Each call of ask clears the set first, so this shows that the last round still found something
  // and the check above was not passed by empty orders.
  EXPECT_FALSE(families.empty());
}

TEST_F(OrderItemChoice, GoesBeyondTheOpenLevelsOnlyWhenNothingElseFits) {
  for (int i = 0; i < 20; ++i) {
    // The fourth level is the highest one open at the start, so ids ending in 003 still pass and
    // 004 does not.
    for (const int itemId : Select(1500, 9000)) EXPECT_LE(itemId % 1000 + 1, 4);
  }
  EXPECT_GT(Select(12000, 20000).at(0) % 1000 + 1, 4);

  // The lower end lies above the upper one, so no item can fit. The answer is an empty list and a
  // single error, not an exception.
  EXPECT_THAT(Select(900, 100), IsEmpty());
  EXPECT_THAT(orders.board.errors,
              ElementsAre("No valid items found for order difficulty [900,100]."));
}

TEST_F(OrderItemChoice, WhoHasPiledUpEverythingIsAskedForIt) {
  for (int pile = 0; pile < 2; ++pile) {
    for (const int itemId : {101005, 101006, 102005, 102006}) orders.Give(itemId);
  }
  EXPECT_THAT(Select(1500, 3000), testing::Not(IsEmpty()));
  EXPECT_THAT(orders.board.errors, IsEmpty());
}

TEST_F(OrderItemChoice, TellsWhatEachRuleMadeOfTheItemsThatItTook) {
  // Without noise the score follows from the rules alone and can be worked out below.
  orders.Edit<OrderItemSelectorSettings>([](auto& settings) { settings.randomNoiseAmplitude = 0; });
  Select(360, 1500);
  const std::vector<int> items = Select(1800, 4200);
  const auto& scores = orders.Get<OrderItemSelector>().ScoresOfLastOrder();
  // The scores are those of the second order only, with one entry per distinct item.
  ASSERT_EQ(scores.size(), std::set(items.begin(), items.end()).size());
  for (const int itemId : items) {
    const OrderItemScore& score = scores.At(itemId);
    ASSERT_EQ(score.breakdown.size(), 7u);
    float product = 1;
    for (const auto& rule : score.breakdown) product *= rule.utility;
    // Multiplying seven utilities pulls a score down, and this lifts it part of the way back. A
    // product of 0.5 becomes 0.5 * (1 + 0.5 * 6 / 7), about 0.71, while 0 and 1 stay as they are.
    EXPECT_FLOAT_EQ(score.finalScore, product * (1 + (1 - product) * 6 / 7));
    EXPECT_THAT(score.legacyBreakdown, IsEmpty());
  }
}

TEST_F(OrderItemChoice, FiltersByGeneratorsLevelsAndRepetitions) {
  const auto left = [&](const std::vector<int>& options, const OrderInMaking& order,
                        bool unlockedOnly = true) {
    return orders.Get<OrderItemSelectorFilter>().FilterByRules(options, order, unlockedOnly);
  };
  // The picks already need two generators. 101001 and 105001 come from the same two, but 107001
  // would need a third.
  EXPECT_THAT(left({101001, 105001, 107001}, {.picked = {{102001, 104001}}}),
              ElementsAre(101001, 105001));
  EXPECT_THAT(left({107001}, {.picked = {{101001, 102001}}}), ElementsAre(107001));

  EXPECT_THAT(left({101003, 101004, 104002, 104003}, {}), ElementsAre(101003, 104002));
  // The lower item comes second on purpose: it must not take back the progress that opened 101004.
  orders.Get<OrderItemsInfoManager>().HandleItemsDelivered({101003, 101001});
  EXPECT_THAT(left({101004, 101005}, {}), ElementsAre(101004));

  // 101001 is already picked and asked for twice, 101002 only once. Passing false for unlockedOnly
  // lets 101001 through again.
  const OrderInMaking repeating = {.picked = {{101001}}, .inAllOrders = {{101001, 101001, 101002}}};
  EXPECT_THAT(left({101001, 101002}, repeating), ElementsAre(101002));
  EXPECT_THAT(left({101001}, repeating), IsEmpty());
  EXPECT_THAT(left({101001}, repeating, false), ElementsAre(101001));
}

TEST_F(OrderItemChoice, MeasuresAnItem) {
  using enum OrderItemSelectionRuleDomainType;
  for (const int itemId : {102001, 102002, 102004}) orders.Give(itemId);  // an oil lamp is owed
  const OrderInMaking order = {.picked = {{101003, 102001, 104003}},
                               .inUse = {{102003, 102003, 102002, 101001, 110003}}};
  // The plain counts look at inUse, the SameOrder ones at picked. Source 4 is the three items of
  // family 102 plus 101001, which shares their generator. The board holds values 2, 4 and 16, and
  // less the owed 4 that leaves 18. Without the 16, which is above the torch, 2 remain, and 2 of
  // the torch's 8 is 0.25.
  const std::pair<OrderItemSelectionRuleDomainType, float> kTorch[] = {
      {LevelRepetitionCount, 3},
      {ItemRepetitionCount, 2},
      {FamilyRepetitionCount, 3},
      {SourceRepetitionCount, 4},
      {ItemValueSurplus, 18},
      {UsableItemValueSurplus, 2},
      {ItemAccountedValue, 0.25f},
      {BoardSpaceUseCount, 3},
      {UsableBoardSpaceUseCount, 2},
      {IsSecondaryDrop, 1},
      {IsAutoDrop, 0},
      {IsMaxLevel, 0},
      {NormalizedItemLevel, 0.5f},
      {SameOrderLevelRepetitionCount, 2},
      {SameOrderItemRepetitionCount, 0},
      {SameOrderFamilyRepetitionCount, 1},
      {SameOrderSourceRepetitionCount, 2}};
  for (const auto& [type, value] : kTorch) {
    EXPECT_EQ(orders.Get<OrderItemSelectorRuleDomainProvider>().GetDomain(type, 102003, order),
              value)
        << NameOf(type);
  }
}

TEST_F(OrderItemChoice, OldRulesAddUpAndPreferWhatWasLeftOutLongest) {
  orders.Edit<OrderItemSelectorSettings>([](auto& settings) {
    settings.useLegacyRules = true;
    settings.completeOrderProbability = 1;
    settings.legacyRules = {{.type = OrderItemSelectionLegacyRuleType::RewardLeastUsed,
                             .rewardMultiplier = 0.1f,
                             .maxAbsenceCount = 10}};
  });
  std::vector<int> picks;
  for (int i = 0; i < 5; ++i) picks.push_back(Select(0, 1100).at(0));
  // A pick sets its own absence count back to zero while the idle items gain, so 101001 returns
  // once the other three have had their turn.
  EXPECT_THAT(picks, ElementsAre(101001, 101002, 102001, 102002, 101001));
  const OrderItemScore& last = orders.Get<OrderItemSelector>().ScoresOfLastOrder().At(101001);
  // Old rules are added to a base of 1, where the new ones are multiplied.
  EXPECT_FLOAT_EQ(last.finalScore,
                  1 + last.legacyBreakdown.At(OrderItemSelectionLegacyRuleType::RewardLeastUsed));
  EXPECT_GT(last.finalScore, 1);
}

}  // namespace
