/*
 * Adds up drops and potential for a second of recharge over the generators, so that each average
 * is a quotient of sums and a quick generator weighs more than a slow one.
 */
#include "items/families/generator_rates.h"

#include "catalog/source_item_settings.h"
#include "options/game_global_settings.h"

float DropPotential(const SourceItemSettings& source, std::optional<int> familyId) {
  using ItemIds = GameGlobalSettings::ItemSettings;
  float potential = 0;
  for (const DroppableItemSettings& drop : source.droppableItems) {
    if (ItemIds::GetItemFamily(drop.dropId) != familyId) continue;
    potential += drop.dropRate * static_cast<float>(ItemIds::GetItemValue(drop.dropId));
  }
  return potential;
}

// One that never recharges brings nothing in the long run.
void GeneratorRates::Add(const SourceItemSettings& source) {
  if (source.rechargeCooldown <= 0) return;
  const float drops = static_cast<float>(source.dropsPerRecharge) / source.rechargeCooldown;
  const float primary = DropPotential(source, source.primaryDropCategoryId) * drops;
  drops_ += drops;
  primary_ += primary;

  // One family in both places would be counted twice.
  if (source.secondaryDropCategoryId == source.primaryDropCategoryId) return;
  const float secondaryPotential = DropPotential(source, source.secondaryDropCategoryId);
  // A generator without the second family must not thin out its averages: with 0.2 drops a second
  // here and 0.3 elsewhere, they are divided by 0.3 alone.
  if (secondaryPotential == 0) return;
  secondaryDrops_ += drops;
  secondary_ += secondaryPotential * drops;
  discard_ += primary;
}
