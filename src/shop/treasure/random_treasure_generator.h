#pragma once

#include <optional>
#include <vector>

#include "config/settings.h"
#include "shop/sales/item_purchase_data.h"
#include "shop/treasure/random_treasure_settings.h"
#include "values/generic_reward_settings.h"

class IBoardItemSettingsProvider;
class IOrderNeeds;
class IQuestProgress;
class IRandomProvider;

// One of the things from under the counter.
struct TreasureReward {
  ItemPurchaseData data;                        // what its card shows
  std::optional<CurrencyRewardSettings> price;  // none: it costs an ad
  GenericRewardSettings settings;               // what it pays
  TreasureRewardType type = {};

  bool operator==(const TreasureReward&) const = default;
};

// Makes up a treasure: gems, a thing that an order misses, or part of a generator for it.
class RandomTreasureGenerator {
 public:
  RandomTreasureGenerator(const ISettings<RandomTreasureSettings>& settings,
                          const IOrderNeeds& orders, const IQuestProgress& quests,
                          const IBoardItemSettingsProvider& catalog, IRandomProvider& random)
      : settings_(settings), orders_(orders), quests_(quests), catalog_(catalog), random_(random) {}

  // While ads are available they are what it costs. Empty: there is nothing to offer now.
  std::vector<TreasureReward> GenerateTreasures(bool adsAvailable) const;

 private:
  // What settings name may have left the game, or cost what isn't taken now.
  template <class Item>
  bool CanOffer(const Item& item, bool adsAvailable) const;
  const TreasureItemSettings* ChooseOrderItem(const RandomTreasureSettings& settings,
                                              bool adsAvailable) const;
  std::optional<TreasureReward> MakeGems(const TreasureCurrencySettings& settings) const;
  int ItemForGems(int amount) const;

  const ISettings<RandomTreasureSettings>& settings_;
  const IOrderNeeds& orders_;
  const IQuestProgress& quests_;
  const IBoardItemSettingsProvider& catalog_;
  IRandomProvider& random_;
};

// A number around `base`, rounded up.
int DrawAround(int base, float variance, IRandomProvider& random);
