/*
 * Turns a card pack into drawn cards: each guaranteed rarity gives one draw, random rarities fill
 * up to dropCount, and within a rarity the cards' own drop rates decide. Every card is picked in
 * DrawFrom. Draws do not exclude each other, so one pack can hold the same card twice.
 * TryReplaceFromPity stands apart and picks from the locked cards alone.
 */
#include "liveops/kinds/collection/card_generator.h"

#include <algorithm>

#include "base/log.h"
#include "toolkit/weighted_random.h"

std::vector<CollectionCardModel*> CardGeneratorModel::GenerateFromPackage(
    const CardPackSettings& pack) const {
  const int guaranteed = static_cast<int>(pack.guaranteedDrops.size());
  if (guaranteed > pack.dropCount) LogError("Invalid number of guaranteed drops");

  std::vector<CollectionCardModel*> cards;
  const auto add = [&](int rarity) {
    if (auto* card = Draw(pack.packId, rarity)) cards.push_back(card);
  };
  for (const int rarity : pack.guaranteedDrops) add(rarity);
  if (pack.randomizedDrops.empty()) {
    if (guaranteed < pack.dropCount) LogError("Pack {} has too few drops.", pack.packId);
    return cards;
  }
  // With 2 guaranteed drops and dropCount 5, i runs 2, 3, 4.
  for (int i = guaranteed; i < pack.dropCount; ++i) {
    add(WeightedRandom(pack.randomizedDrops, &CardDropChance::dropRate, random_).rarity);
  }
  return cards;
}

CollectionCardModel* CardGeneratorModel::Draw(int packId, int rarity) const {
  const auto cards = cards_.find(rarity);
  if (cards != cards_.end()) return DrawFrom(cards->second);
  LogError("Pack {} draws rarity {}, of which the album has no card.", packId, rarity);
  return nullptr;
}

CollectionCardModel* CardGeneratorModel::DrawFrom(
    const std::vector<CollectionCardModel*>& cards) const {
  return WeightedRandom(cards, &CollectionCardModel::DropRate, random_);
}

CollectionCardModel* CardGeneratorModel::TryReplaceFromPity(
    int rarity, const OrderedMap<int, int>& repeats) const {
  if (!pity_ || !pity_->isEnabled) return nullptr;
  const CollectionPityEntrySettings* entry = pity_->EntryFor(rarity);
  const int* count = repeats.Find(rarity);
  // Reaching the threshold is enough: at 3, a count of 3 passes and 2 does not.
  if (!entry || !count || *count < entry->repetitionCountThreshold) return nullptr;

  // A copy, since the erasing below must not thin out the generator's own list.
  std::vector<CollectionCardModel*> missing = cards_.at(rarity);
  std::erase_if(missing, [](const CollectionCardModel* card) { return card->IsUnlocked(); });
  return missing.empty() ? nullptr : DrawFrom(missing);
}
