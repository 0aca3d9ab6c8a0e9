#pragma once

#include <optional>
#include <vector>

#include "base/event.h"
#include "config/settings.h"
#include "orders/choice/order_item_score.h"
#include "orders/choice/order_item_selection_rule.h"

class IBoardItemSettingsProvider;
class IFeatureSegmenterModel;
class IRandomProvider;
class OrderDifficultyCalculator;
class OrderItemSelectorFilter;
class OrderItemSelectorRuleDomainProvider;
class OrderItemsInfoManager;
struct OrderInMaking;
struct OrderItemSelectionLegacyRuleSettings;
struct OrderItemSelectorSettings;

// Picks the one to three items of a generated order, each time the best scored that fits.
class OrderItemSelector {
 public:
  OrderItemSelector(const ISettings<OrderItemSelectorSettings>& settings,
                    const OrderItemSelectionRuleTransformationCurveDatabase& curves,
                    OrderItemsInfoManager& info, const OrderItemSelectorFilter& filter,
                    const OrderItemSelectorRuleDomainProvider& domains,
                    const OrderDifficultyCalculator& calculator,
                    const IBoardItemSettingsProvider& catalog, IFeatureSegmenterModel& segmenter,
                    IRandomProvider& random)
      : settings_(settings),
        curves_(curves),
        info_(info),
        filter_(filter),
        domains_(domains),
        calculator_(calculator),
        catalog_(catalog),
        segmenter_(segmenter),
        random_(random) {}

  void Initialize();

  // Never harder than the maximum, but it may stay below the minimum. Empty when nothing fits.
  std::vector<int> SelectOrderItems(float minDifficulty, float maxDifficulty);
  // All that an order may ask for today, by generators and levels. Only on the main board.
  std::vector<int> ItemsOfToday() const;
  // Why it took those; of an item that it took twice, the second time.
  const OrderedMap<int, OrderItemScore>& ScoresOfLastOrder() const { return lastScores_; }

  void LogItemDifficulties() const;
  void LogOrderItemScores() const;

 private:
  struct Window {
    float lowest;
    float highest;
  };

  void InitializeRules();
  void BuildOrder(OrderInMaking& order, Window window, bool unlockedItemsOnly);
  std::optional<int> SelectItem(const OrderInMaking& order, Window window, bool unlockedItemsOnly);
  std::vector<int> AvailableItems() const;
  std::vector<int> GetValidOptions(const OrderInMaking& order, Window window) const;
  OrderItemScore SegmentedScore(int itemId, const OrderInMaking& order);
  std::vector<OrderItemScore> Scores(const std::vector<int>& items, const OrderInMaking& order);
  std::vector<OrderItemScore> LegacyScores(const std::vector<int>& items,
                                           const OrderInMaking& order);
  float LegacyUtility(const OrderItemSelectionLegacyRuleSettings& rule, int itemId,
                      const OrderInMaking& order);

  const ISettings<OrderItemSelectorSettings>& settings_;
  const OrderItemSelectionRuleTransformationCurveDatabase& curves_;
  OrderItemsInfoManager& info_;
  const OrderItemSelectorFilter& filter_;
  const OrderItemSelectorRuleDomainProvider& domains_;
  const OrderDifficultyCalculator& calculator_;
  const IBoardItemSettingsProvider& catalog_;
  IFeatureSegmenterModel& segmenter_;
  IRandomProvider& random_;
  std::vector<OrderItemSelectionRule> rules_;  // of the player's segment
  OrderedMap<int, OrderItemScore> lastScores_;
  Subscriptions subscriptions_;
};
