/*
 * Adds up the expected taps and seconds of the items by family, turns the taps into seconds of
 * energy recharge and lets the larger of the two stand. Families that hang on a primary one are
 * then merged with it, and the rest is summed.
 */
#include "orders/choice/order_difficulty_calculator.h"

#include <algorithm>

#include "economy/energy/energy_settings.h"
#include "items/families/family_info.h"
#include "options/game_global_settings.h"

namespace {

struct FamilyCost {
  const IDropItemFamilyInfoModel* family;
  float taps = 0;
  float seconds = 0;
};

// The pointer leads into the vector and holds only until an entry is added.
FamilyCost* FindFamilyCost(std::vector<FamilyCost>& costs, int familyId) {
  for (FamilyCost& cost : costs) {
    if (cost.family->FamilyId() == familyId) return &cost;
  }
  return nullptr;
}

std::vector<FamilyCost> CostsByFamily(const std::vector<int>& itemIds,
                                      const IBoardItemFamilyInfoManager& families) {
  std::vector<FamilyCost> costs;
  for (auto item = itemIds.begin(); item != itemIds.end(); ++item) {
    // Skips an id that already stood earlier in the list: of {101004, 102001, 101004} the third is
    // left out.
    if (std::find(itemIds.begin(), item, *item) != item) continue;
    const int familyId = GameGlobalSettings::ItemSettings::GetItemFamily(*item);
    const IDropItemFamilyInfoModel* family = families.GetFamilyInfoModel(familyId);
    // Items of an unknown family add nothing.
    if (!family) continue;
    FamilyCost* cost = FindFamilyCost(costs, familyId);
    if (!cost) cost = &costs.emplace_back(FamilyCost{family});
    cost->taps += family->GetItemExpectedTapCost(*item);
    cost->seconds += family->GetItemExpectedTimeCost(*item);
  }
  return costs;
}

}  // namespace

float OrderDifficultyCalculator::GetOrderDifficulty(const std::vector<int>& itemIds) const {
  std::vector<FamilyCost> costs = CostsByFamily(itemIds, families_);
  // At 120 seconds per tap, 3 taps weigh 360 seconds; a family with 500 seconds of waiting keeps
  // its 500.
  const auto secondsPerTap = static_cast<float>(energy_->maxRechargeTimer);
  for (FamilyCost& cost : costs) {
    // Not std::max(taps, time): eggs cost no taps, and without hens a time that is not a number.
    // That has to come through, or they would be free.
    if (cost.taps * secondsPerTap > cost.seconds) cost.seconds = cost.taps * secondsPerTap;
  }
  // The same taps bring both families of a generator.
  for (FamilyCost& cost : costs) {
    FamilyCost* primary = FindFamilyCost(costs, cost.family->PrimaryDropFamilyId());
    if (!primary) continue;
    // With 300 seconds for the primary family and 200 for this one, this one gets 300 and the
    // primary 0, so the sum is 300 and not 500.
    if (primary->seconds > cost.seconds) cost.seconds = primary->seconds;
    primary->seconds = 0;
  }
  float difficulty = 0;
  for (const FamilyCost& cost : costs) difficulty += cost.seconds;
  return difficulty;
}
