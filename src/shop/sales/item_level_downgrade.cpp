/*
 * Rolls by weight how far below the target an item is offered, and keeps the target if the family
 * lacks the result.
 */
#include "shop/sales/item_level_downgrade.h"

#include <algorithm>

#include "options/game_global_settings.h"
#include "toolkit/sequences.h"
#include "toolkit/weighted_random.h"

using Ids = GameGlobalSettings::ItemSettings;

int ApplyLevelDowngrade(int targetId, const std::vector<int>& familyIds,
                        const std::vector<OfferLevelSettings>& levels, IRandomProvider& random) {
  if (levels.empty()) return targetId;
  auto entry =
      std::ranges::find(levels, Ids::GetItemLevel(targetId), &OfferLevelSettings::itemLevel);
  if (entry == levels.end()) {
    // With entries for levels 4 and 7, target 101008 becomes 101006.
    entry = FindMax(levels, &OfferLevelSettings::itemLevel);
    targetId = Ids::GetItemId(Ids::GetItemFamily(targetId), entry->itemLevel);
  }
  const auto& choices = entry->levelDecreaseChanceSettings;
  if (choices.empty()) return targetId;
  // Ids within a family rise with the level: 101003 less 1 is 101002, one level lower.
  const int lowered =
      targetId - WeightedRandom(choices, &LevelDecreaseChanceSettings::chance, random).lowerBy;
  return std::ranges::count(familyIds, lowered) > 0 ? lowered : targetId;
}
