/*
 * Sorts the board's possible merges into two lists, one ordered by usefulness and one for pairs
 * that merely lead towards an order. Find walks the entries grouped by item id, judges an id once
 * through MeritsOf, then lets the lock state of a pair decide its rank and its list. Nothing is
 * kept between calls, so a caller that stores the result must ask again after a change.
 */
#include "hints/merge_suggestions.h"

#include <algorithm>
#include <array>
#include <functional>
#include <map>

#include "board/changes/board_entry_indexer.h"
#include "catalog/board_item_settings_provider.h"
#include "progress/order_needs.h"

// What speaks for merging two of one item. Found once for each id: a full board has 1,953 pairs.
struct MergeSuggestions::Merits {
  using Rank = std::array<bool, 6>;  // what weighs most comes first

  bool completesOrder = false;
  bool servesOrder = false;
  bool leadsToOrder = false;
  bool isGenerator = false;
  bool becomesGenerator = false;
  bool isOfGeneratorFamily = false;
  bool isOfCollectibleFamily = false;

  // Arrays compare from the first element on, so one merit outweighs all that follow it together:
  // a locked pair without other merits still ranks above an unlocked pair of generators.
  Rank RankOf(bool isLocked) const {
    return {completesOrder, servesOrder,         isLocked,
            isGenerator,    isOfGeneratorFamily, isOfCollectibleFamily};
  }
  bool IsFrequent(bool isLocked) const { return becomesGenerator || RankOf(isLocked) != Rank(); }
  // A pair that merely leads to an order passes here but fails IsFrequent, which sends it to the
  // occasional list. A locked pair has a non-empty rank by its lock alone, so it must show another
  // merit by name.
  bool IsSuggested(bool isLocked) const {
    if (leadsToOrder) return true;
    return isLocked ? isGenerator || becomesGenerator || isOfCollectibleFamily : IsFrequent(false);
  }
};

SuggestedMerges MergeSuggestions::Find() const {
  SuggestedMerges merges;
  // Greater ranks come first, and pairs of equal rank keep the order in which they were found.
  std::map<Merits::Rank, std::vector<MergeablePair>, std::greater<>> byRank;
  for (const auto& [id, entries] : indexer_.IdIndexedEntries()) {
    if (entries.size() < 2) continue;
    const Merits merits = MeritsOf(*entries.front()->Item());
    for (const MergeablePair& pair : validator_.AvailableMerges(entries)) {
      const bool isLocked = pair.AnyEntryLocked();
      if (!merits.IsSuggested(isLocked)) continue;
      (merits.IsFrequent(isLocked) ? byRank[merits.RankOf(isLocked)] : merges.occasional)
          .push_back(pair);
    }
  }
  for (const auto& [rank, pairs] : byRank) {
    merges.frequent.insert(merges.frequent.end(), pairs.begin(), pairs.end());
  }
  return merges;
}

MergeSuggestions::Merits MergeSuggestions::MeritsOf(const BoardItemModel& item) const {
  const MergeOutlook outlook = orders_.EvaluatePossibleMergeResult(item.Id());
  Merits merits{.completesOrder = outlook.isWanted && outlook.completesOrder,
                .servesOrder = outlook.isWanted && !outlook.completesOrder,
                .leadsToOrder = orders_.IsItemTrackedFromOrderInProgress(item.Id()),
                .isGenerator = item.IsManualSource() || item.IsAutoSource(),
                .becomesGenerator = item.IsPotentialManualSource()};
  for (const auto& [id, relative] : catalog_.Items()) {
    if (relative->CategoryId() != item.CategoryId()) continue;
    if (relative->manualSource && !relative->chest) merits.isOfGeneratorFamily = true;
    if (relative->collectible) merits.isOfCollectibleFamily = true;
  }
  return merits;
}
