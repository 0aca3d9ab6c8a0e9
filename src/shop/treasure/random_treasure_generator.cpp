/*
 * Draws a short list of treasures for the player, each of them paid for with an ad or with gems.
 * GenerateTreasures() first finds out what could be offered: an item for an open order, sources of
 * the families those orders need, and gems. It then draws kinds by weight until the slots or the
 * kinds run out. Whether ads are available decides the set of chances, the level settings and
 * which items may be offered.
 */
#include "shop/treasure/random_treasure_generator.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/rewards/existing_rewards.h"
#include "options/game_global_settings.h"
#include "progress/order_needs.h"
#include "progress/quest_progress.h"
#include "toolkit/random_items.h"
#include "toolkit/weighted_random.h"

using Ids = GameGlobalSettings::ItemSettings;

namespace {

// Builds the form that costs an ad and changes it where there are none. With `gems` at 15 and no
// ads, the price becomes 15 hard currency; with ads, `gems` is ignored and the price stays empty.
TreasureReward MakeItem(int itemId, int gems, bool adsAvailable, TreasureRewardType type) {
  TreasureReward reward = {{itemId, 1, DynamicCostType::Ad, CurrencyType::Soft},
                           {},
                           GenericRewardSettings::CreateItemRewardSettings(itemId, 1),
                           type};
  if (!adsAvailable) {
    reward.data.costType = DynamicCostType::Currency;
    reward.data.currencyType = CurrencyType::Hard;
    reward.price = {CurrencyType::Hard, gems};
  }
  return reward;
}

}  // namespace

// For a base of 20 and a variance of 0.25 it draws between 15 and 25; a draw of 17.2 gives 18, as
// fractions are rounded up.
int DrawAround(int base, float variance, IRandomProvider& random) {
  const auto middle = static_cast<float>(base);
  return static_cast<int>(
      std::ceil(random.Range((1 - variance) * middle, (1 + variance) * middle)));
}

template <class Item>
bool RandomTreasureGenerator::CanOffer(const Item& item, bool adsAvailable) const {
  // An item marked AdOrHC passes either way. One marked Ad passes only with ads, one marked HC
  // only without.
  const bool isPayable =
      item.costType == TreasureRewardCostType::AdOrHC ||
      item.costType == (adsAvailable ? TreasureRewardCostType::Ad : TreasureRewardCostType::HC);
  return isPayable &&
         IsExistingReward(GenericRewardSettings::CreateItemRewardSettings(item.itemId, 1),
                          catalog_);
}

std::vector<TreasureReward> RandomTreasureGenerator::GenerateTreasures(bool adsAvailable) const {
  // Held until the end, because `orderItem` and `sources` point into these settings.
  const auto settings = settings_.Value();
  const TreasureItemSettings* orderItem = ChooseOrderItem(*settings, adsAvailable);
  const OrderedSet<int> missing = orders_.GetIncompleteActiveOrderItemIds();
  std::vector<const TreasureSourceRewardSettings*> sources;
  for (const TreasureSourceRewardSettings& source : settings->sourceItemReward) {
    // A source counts only if it produces the family of an item that an active order still lacks.
    const bool isNeeded = std::ranges::any_of(missing, [&](int itemId) {
      return Ids::GetItemFamily(itemId) == source.generatedItemFamily;
    });
    if (isNeeded && CanOffer(source, adsAvailable)) sources.push_back(&source);
  }

  const RandomTreasureRewardTypeSettings& window =
      adsAvailable ? settings->rewardChance.defaultRewards : settings->rewardChance.extraRewards;
  // A copy, as kinds are struck from it below and the settings must stay whole.
  auto kinds = window.chances;
  // Kinds that could not be filled go before the draw. Otherwise they would use up slots, and the
  // code below would use a null order item or draw from an empty list.
  std::erase_if(kinds, [&](const RandomTreasureRewardChanceSettings& kind) {
    return (kind.rewardType == TreasureRewardType::OrderItem && !orderItem) ||
           (kind.rewardType == TreasureRewardType::SourceItem && sources.empty());
  });

  std::vector<TreasureReward> treasures;
  for (int slot = 0; slot < window.slots && !kinds.empty(); ++slot) {
    const auto& kind = WeightedRandom(kinds, &RandomTreasureRewardChanceSettings::chance, random_);
    // Copied out first, because `kind` refers into the vector and the erase moves or ends what it
    // refers to.
    const TreasureRewardType type = kind.rewardType;
    // The distance from the start is the index, so the second entry gives 1. This relies on
    // WeightedRandom returning an element of `kinds` itself. Each entry is drawn at most once.
    kinds.erase(kinds.begin() + (&kind - kinds.data()));
    if (type == TreasureRewardType::HC) {
      // Where no gems can be made, the slot is spent all the same and the list is one shorter.
      if (auto gems = MakeGems(settings->hcReward)) treasures.push_back(std::move(*gems));
    } else if (type == TreasureRewardType::OrderItem) {
      treasures.push_back(
          MakeItem(orderItem->itemId, orderItem->currencyAmount, adsAvailable, type));
    } else {
      const TreasureSourceRewardSettings& source = *Random(sources, random_);
      treasures.push_back(MakeItem(source.itemId, source.currencyAmount, adsAvailable, type));
    }
  }
  return treasures;
}

// Tries one missing item after the other, until something of its family is on the list.
const TreasureItemSettings* RandomTreasureGenerator::ChooseOrderItem(
    const RandomTreasureSettings& settings, bool adsAvailable) const {
  const auto& levels = adsAvailable ? settings.adOfferLevelSettings : settings.hcOfferLevelSettings;
  const OrderedSet<int> missing = orders_.GetIncompleteActiveOrderItemIds();
  std::vector<int> targets(missing.begin(), missing.end());
  while (!targets.empty()) {
    // Each round takes one target out, so the loop ends even if none of them leads to an offer.
    const int target = RemoveRandomKeepOrder(targets, random_);
    std::vector<int> family;
    for (const TreasureItemSettings& item : settings.orderItemReward) {
      if (Ids::GetItemFamily(item.itemId) == Ids::GetItemFamily(target) &&
          CanOffer(item, adsAvailable)) {
        family.push_back(item.itemId);
      }
    }
    const int offered = ApplyLevelDowngrade(target, family, levels, random_);
    // Also catches an empty family: whatever id comes back is then not in it, and the next target
    // is tried.
    if (std::ranges::count(family, offered) == 0) continue;
    // Repeats the filter by which the family was made, so there is a match. If an id is listed
    // twice, for gems and then for an ad, the second entry is found while ads are available.
    return &*std::ranges::find_if(settings.orderItemReward, [&](const auto& item) {
      return item.itemId == offered && CanOffer(item, adsAvailable);
    });
  }
  return nullptr;
}

// These always cost an ad.
std::optional<TreasureReward> RandomTreasureGenerator::MakeGems(
    const TreasureCurrencySettings& settings) const {
  if (settings.rewards.empty()) {
    LogError("A treasure of gems needs an amount");
    return {};
  }
  const int quests = quests_.CompletedQuestCount();
  // Takes the first entry whose limit is not yet passed, which expects rising limits. With limits
  // of 10 and 50, 10 quests give the first entry and 11 the second; 60 pass both, and the last
  // entry is used.
  auto entry = std::ranges::find_if(
      settings.rewards, [&](const auto& reward) { return reward.totalQuestsCompleted >= quests; });
  if (entry == settings.rewards.end()) --entry;
  const int gems = DrawAround(entry->amount, settings.rewardVariance, random_);
  // The item id only stands for the gems: what is paid is the drawn amount, even if the heap holds
  // another.
  return TreasureReward{{ItemForGems(gems), gems, DynamicCostType::Ad, CurrencyType::Hard},
                        {},
                        {.currencyReward = {{CurrencyType::Hard, gems}}},
                        TreasureRewardType::HC};
}

// The smallest heap of gems that has so many, else the largest.
int RandomTreasureGenerator::ItemForGems(int amount) const {
  std::vector<std::pair<int, int>> heaps;  // how many it has, and its id
  for (const auto& [id, item] : catalog_.Items()) {
    const auto& reward = item->collectible ? item->collectible->reward : std::nullopt;
    const auto& currency = reward ? reward->currencyReward : std::nullopt;
    if (currency && currency->currencyType == CurrencyType::Hard) {
      heaps.emplace_back(currency->currencyAmount, id);
    }
  }
  // A catalog without any such heap still needs an id to return.
  if (heaps.empty()) return kHardCurrencyItemId;
  std::ranges::stable_sort(heaps, {}, &std::pair<int, int>::first);
  // With heaps of 5, 20 and 50, an amount of 12 or 20 gives the heap of 20, and 80 gives that of
  // 50. The search needs the sorting above.
  const auto heap = std::ranges::lower_bound(heaps, amount, {}, &std::pair<int, int>::first);
  return heap == heaps.end() ? heaps.back().second : heap->second;
}
