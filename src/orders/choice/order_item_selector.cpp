/*
 * Chooses the items of an order one by one. For each pick the available items are narrowed to
 * those that keep the order within a difficulty window, then by the filter rules, and the best
 * scored one is taken. Scores come from the segmented rules, whose factors are multiplied, or from
 * the legacy rules, whose amounts are added. Initialize has to run before the first selection,
 * since it builds the segmented rules and keeps them current. Picks collect in one OrderInMaking,
 * so each pick affects the difficulty, filters and measures of the next.
 */
#include "orders/choice/order_item_selector.h"

#include <algorithm>
#include <limits>
#include <string>

#include "catalog/board_item_settings_provider.h"
#include "economy/unlocks/feature_segmenter.h"
#include "options/game_global_settings.h"
#include "orders/choice/order_difficulty_calculator.h"
#include "orders/choice/order_item_selector_filter.h"
#include "orders/choice/order_item_selector_rule_domain_provider.h"
#include "orders/choice/order_item_selector_settings.h"
#include "orders/choice/order_items_info_manager.h"
#include "orders/order_errors.h"
#include "toolkit/random.h"

// A product of many factors is small even when all are good; this gives some of it back.
static float CompensateScore(float score, size_t rules) {
  // Without rules the division below would be by zero. A single rule gets nothing back; with two
  // rules 0.25 becomes 0.25 * (1 + 0.75 * 0.5) = 0.34, while 0 and 1 stay as they are.
  if (rules == 0) return score;
  return score * (1 + (1 - score) * (1 - 1 / static_cast<float>(rules)));
}

void OrderItemSelector::Initialize() {
  InitializeRules();
  // The rules are copies made from the settings, so a change of the settings or of the segment has
  // to build them again. The handlers capture this: the selector must not move while they are
  // subscribed.
  subscriptions_ += settings_.OnUpdate.Subscribe([this] { InitializeRules(); });
  subscriptions_ += segmenter_.OnFeatureSegmentUpdated.Subscribe([this] { InitializeRules(); });
}

std::vector<int> OrderItemSelector::SelectOrderItems(float minDifficulty, float maxDifficulty) {
  OrderInMaking order = info_.BeginOrder();
  lastScores_ = {};
  // The second round drops the gradual unlock and lets the filter fall back to all options. It can
  // use the same order, because it only starts when the first round has picked nothing.
  for (const bool unlockedItemsOnly : {true, false}) {
    BuildOrder(order, {minDifficulty, maxDifficulty}, unlockedItemsOnly);
    if (order.picked.items.empty()) continue;
    // Only an order that has items is tracked, and just once, after its last pick.
    info_.TrackSelectedItems(order);
    return order.picked.items;
  }
  // Who has piled up much finds every item either at hand or too hard. Without an order for what
  // is at hand his pile would never shrink, and no order would ever fit again.
  const bool hasAnyAtHand = !GetValidOptions(order, {0, 0}).empty();
  // The second call has a minimum of 0, which fails this condition, so it recurses once at most.
  // The window {0, 0} above finds items of exactly zero difficulty.
  if (hasAnyAtHand && 0 < minDifficulty && minDifficulty <= maxDifficulty) {
    return SelectOrderItems(0, maxDifficulty);
  }
  LogOrderFault("No valid items found for order difficulty [{0},{1}].", minDifficulty,
                maxDifficulty);
  return {};
}

std::vector<int> OrderItemSelector::ItemsOfToday() const {
  const OrderInMaking order;
  // No upper limit in practice, though a difficulty that is infinite or not a number still drops
  // out.
  const std::vector<int> options = GetValidOptions(order, {0, std::numeric_limits<float>::max()});
  return filter_.FilterByRules(options, order, true);
}

void OrderItemSelector::LogItemDifficulties() const {
  for (const int itemId : AvailableItems()) {
    LogInfo("{0}: {1}", itemId, calculator_.GetOrderDifficulty({itemId}));
  }
}

void OrderItemSelector::LogOrderItemScores() const {
  // The measures depend on the order, so the items are scored as for the first pick of a new one.
  // Nothing is tracked.
  const OrderInMaking order = info_.BeginOrder();
  std::string text = "Id: domain -> score\n";
  for (const int itemId : AvailableItems()) {
    text += fmt::format("{0}: ", itemId);
    for (const OrderItemSelectionRule& rule : rules_) {
      const float domain = domains_.GetDomain(rule.DomainType(), itemId, order);
      text += fmt::format("{0} -> {1}, ", domain, rule.ApplyTransformation(domain));
    }
    text += " \n";
  }
  LogInfo("{0}", text);
}

void OrderItemSelector::InitializeRules() {
  // Cleared before the segment is looked up: a player without one is left with no rules rather
  // than the old ones, and then every segmented score is 1.
  rules_.clear();
  const auto settings = settings_.Value();
  const auto* segment = segmenter_.GetSegmentSettings(settings->segmentRules);
  if (!segment) return;
  for (const auto& rule : segment->segments) rules_.emplace_back(rule, curves_);
}

// Each pick has to bring the order to its share of the difficulty that is still missing.
void OrderItemSelector::BuildOrder(OrderInMaking& order, Window window, bool unlockedItemsOnly) {
  float difficulty = 0;
  for (int left = GameGlobalSettings::OrderItemSelector::MAX_ORDER_SIZE; left > 0; --left) {
    // With a minimum of 90 and three picks left, the first has to reach 30. If it reaches 40, the
    // next bound is (90 - 40) / 2 = 25. GetValidOptions compares the bound with the difficulty of
    // the whole order, earlier picks included, not with what the new item adds.
    const float budget = (window.lowest - difficulty) / static_cast<float>(left);
    const std::optional<int> item = SelectItem(order, {budget, window.highest}, unlockedItemsOnly);
    // Ends the order with the picks it has; only an order without any counts as failed in
    // SelectOrderItems.
    if (!item) return;
    order.picked.items.push_back(*item);
    // Calculated anew for the whole list instead of adding up the difficulties of single items.
    difficulty = calculator_.GetOrderDifficulty(order.picked.items);
    // The random number is drawn only once the minimum is reached; below it the order goes on as
    // long as something fits.
    if (difficulty >= window.lowest && random_.Value() <= settings_->completeOrderProbability) {
      return;
    }
  }
}

std::optional<int> OrderItemSelector::SelectItem(const OrderInMaking& order, Window window,
                                                 bool unlockedItemsOnly) {
  const std::vector<int> options = GetValidOptions(order, window);
  if (options.empty()) return {};
  const std::vector<int> items = filter_.FilterByRules(options, order, unlockedItemsOnly);
  if (items.empty()) return {};
  const std::vector<OrderItemScore> scores = Scores(items, order);
  // Of equal scores the first wins, so without rules or noise the order of the available items
  // decides.
  const auto best = std::ranges::max_element(scores, {}, &OrderItemScore::finalScore);
  // Relies on Scores answering with one score per item, in the order of the items.
  const int itemId = items[best - scores.begin()];
  lastScores_[itemId] = *best;
  return itemId;
}

// Some may have left the catalog since the map was built.
std::vector<int> OrderItemSelector::AvailableItems() const {
  std::vector<int> ids = info_.AvailableItems();
  const ItemCatalog& catalog = catalog_.GetItemsFromBoardId(0);
  std::erase_if(ids, [&](int itemId) { return !catalog.Contains(itemId); });
  return ids;
}

std::vector<int> OrderItemSelector::GetValidOptions(const OrderInMaking& order,
                                                    Window window) const {
  std::vector<int> withOption = order.picked.items;
  // A place in front of the picks for the candidate. The loop overwrites only this one, so the
  // picks need not be copied for each item.
  withOption.insert(withOption.begin(), 0);
  std::vector<int> options;
  for (const int itemId : AvailableItems()) {
    withOption.front() = itemId;
    // Not a number for what the player has no generator for: only these comparisons keep it out.
    const float difficulty = calculator_.GetOrderDifficulty(withOption);
    if (difficulty >= window.lowest && difficulty <= window.highest) options.push_back(itemId);
  }
  return options;
}

std::vector<OrderItemScore> OrderItemSelector::Scores(const std::vector<int>& items,
                                                      const OrderInMaking& order) {
  if (settings_->useLegacyRules) return LegacyScores(items, order);
  std::vector<OrderItemScore> scores;
  for (const int itemId : items) scores.push_back(SegmentedScore(itemId, order));
  return scores;
}

OrderItemScore OrderItemSelector::SegmentedScore(int itemId, const OrderInMaking& order) {
  OrderItemScore score;
  float product = 1;
  // One factor of 0 makes the product 0, whatever the other rules say; then only noise can lift
  // the score.
  for (const OrderItemSelectionRule& rule : rules_) {
    const float domain = domains_.GetDomain(rule.DomainType(), itemId, order);
    score.breakdown.push_back({domain, rule.ApplyTransformation(domain)});
    product *= score.breakdown.back().utility;
  }
  const float noise = settings_->randomNoiseAmplitude;
  const float noisy = CompensateScore(product, rules_.size()) + random_.Range(-noise, noise);
  // The noise is added after the compensation, and the clamp keeps the sum between 0 and 1.
  // Without rules the score keeps its initial 1, noise or not.
  if (!rules_.empty()) score.finalScore = std::clamp(noisy, 0.0f, 1.0f);
  return score;
}

// Every score starts at 1, the default of finalScore, and the rules add to it or take from it. The
// sum is not clamped, so it can be negative or above 1.
std::vector<OrderItemScore> OrderItemSelector::LegacyScores(const std::vector<int>& items,
                                                            const OrderInMaking& order) {
  const auto settings = settings_.Value();
  std::vector<OrderItemScore> scores(items.size());
  for (const OrderItemSelectionLegacyRuleSettings& rule : settings->legacyRules) {
    for (size_t i = 0; i < items.size(); ++i) {
      const float utility = LegacyUtility(rule, items[i], order);
      // Two rules of the same type both count in the sum, but the breakdown keeps only the later
      // one.
      scores[i].legacyBreakdown[rule.type.value()] = utility;
      scores[i].finalScore += utility;
    }
  }
  return scores;
}

float OrderItemSelector::LegacyUtility(const OrderItemSelectionLegacyRuleSettings& rule, int itemId,
                                       const OrderInMaking& order) {
  using Domain = OrderItemSelectionRuleDomainType;
  const auto measure = [&](Domain type) { return domains_.GetDomain(type, itemId, order); };
  const auto punish = [&](Domain type) {
    // Repetitions up to the allowed number cost nothing: with 2 allowed, 5 counted and an amount
    // of 0.1 the result is -0.3.
    const float tooMany = measure(type) - static_cast<float>(rule.maxAllowedRepetitions);
    return -rule.repetitionPunishmentAmount * std::max(0.0f, tooMany);
  };

  using enum OrderItemSelectionLegacyRuleType;
  switch (rule.type.value()) {
    case AvoidItemRepetition:
      return punish(Domain::ItemRepetitionCount);
    case AvoidLevelRepetition:
      return punish(Domain::LevelRepetitionCount);
    case AvoidFamilyRepetition:
      return punish(Domain::FamilyRepetitionCount);
    case RewardLeastUsed:
      // The reward grows with the absence and stops at maxAbsenceCount, so an item that was never
      // used cannot outweigh everything else without limit.
      return rule.rewardMultiplier *
             std::min(static_cast<float>(rule.maxAbsenceCount), measure(Domain::AbsenceCount));
    case ReduceBoardExcess:
      return rule.rewardMultiplier * measure(Domain::ItemValueSurplus);
    case RandomNoise:
      // Drawn anew for each item, so it can change which of them comes first.
      return random_.Range(-rule.noiseAmplitude, rule.noiseAmplitude);
  }
  return 0;
}
