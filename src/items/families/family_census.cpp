/*
 * Sums up what the player holds and owes, family by family. EmptyFamilies first makes an entry for
 * each category in the catalog; TakeCensus then adds the held items, the reward box and the debts
 * to orders. Nothing is kept between calls.
 */
#include "items/families/family_census.h"

#include "options/game_global_settings.h"

const SourceItemSettings* GeneratorPartOf(const BoardItemSettings& item) {
  if (item.manualSource) return &*item.manualSource;
  return item.autoSource ? &*item.autoSource : nullptr;
}

static FamilyCensus EmptyFamilies(const ItemCatalog& catalog) {
  FamilyCensus census;
  for (const auto& [id, item] : catalog) {
    ItemFamily& family = census[item->CategoryId()];
    // top goes by the highest id, but firstGenerator is the first one met, so it is the lowest
    // level only while the catalog lists lower levels first.
    if (!family.top || id > family.top->id) family.top = item;
    if (!family.firstGenerator && GeneratorPartOf(*item)) family.firstGenerator = item;
  }
  return census;
}

static int CollectedValueOf(const BoardItemSettings& item, BoardItemType familyType) {
  if (familyType == BoardItemType::LiveOpsCollectable) {
    return GameGlobalSettings::ItemSettings::GetItemValue(item.id);
  }
  if (familyType != BoardItemType::Collectable || !item.collectible) return 0;
  const std::optional<GenericRewardSettings>& reward = item.collectible->reward;
  // A reward that is itself an item adds nothing, as only quantities are summed.
  return reward && !reward->itemReward ? reward->GetRewardQuantityOrDefault() : 0;
}

static void CountHeldItem(ItemFamily& family, const BoardItemSettings& item, int charges) {
  family.collectedValue += CollectedValueOf(item, family.Type());
  // A rod is worth its taps; worms and hooks are worth the part of a rod that they are.
  if (family.Type() == BoardItemType::IntermediateSource) {
    const bool isFirstGenerator = family.firstGenerator && family.firstGenerator->id == item.id;
    if (isFirstGenerator) family.firstGeneratorCharges += charges;
    if (!isFirstGenerator) family.stock.Hold(item.id);
    return;
  }
  family.stock.Hold(item.id);
  const SourceItemSettings* source = GeneratorPartOf(item);
  if (source && IsSourceType(family.Type())) family.rates.Add(*source);
}

FamilyCensus TakeCensus(const ItemCatalog& catalog, const Holdings& holdings) {
  FamilyCensus census = EmptyFamilies(catalog);
  for (const HeldItem& held : holdings.items) {
    const ItemRecord* item = catalog.Find(held.id);
    // An id that the catalog does not know is skipped, so At finds a family for the rest.
    if (item) CountHeldItem(census.At((*item)->CategoryId()), **item, held.charges);
  }
  // Boxed items give only their collected value: a boxed generator raises no rates and a boxed
  // drop lowers no cost.
  for (const int id : holdings.inRewardBox) {
    const ItemRecord* item = catalog.Find(id);
    if (!item) continue;
    ItemFamily& family = census.At((*item)->CategoryId());
    family.collectedValue += CollectedValueOf(**item, family.Type());
  }
  for (const int id : holdings.owed) {
    if (ItemFamily* family = census.Find(GetItemCategory(id))) family->stock.Owe(id);
  }
  return census;
}
