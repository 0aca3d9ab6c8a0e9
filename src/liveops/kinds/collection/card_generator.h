#pragma once

#include <map>
#include <optional>

#include "base/ordered_map.h"
#include "liveops/kinds/collection/card_collection_settings.h"
#include "toolkit/random.h"

// One picture of the album. How many copies there are is counted in the save.
class CollectionCardModel {
 public:
  CollectionCardModel(const CollectionCardSettings& settings, int& count)
      : settings_(settings), count_(count) {}

  int Id() const { return settings_.id; }
  int Rarity() const { return settings_.rarity; }
  int PageNumber() const { return settings_.page; }
  float DropRate() const { return settings_.dropRate; }
  const std::string& Name() const { return settings_.name; }
  int Count() const { return count_; }
  bool IsUnlocked() const { return count_ > 0; }

  void Acquire() { ++count_; }

 private:
  const CollectionCardSettings& settings_;
  int& count_;
};

using CardsByRarity = std::map<int, std::vector<CollectionCardModel*>>;

// Draws what lies in an envelope. It does not look at what the player has; only where he has had
// bad luck for too long it draws again.
class CardGeneratorModel {
 public:
  CardGeneratorModel(IRandomProvider& random, const std::optional<CollectionPitySettings>& pity)
      : random_(random), pity_(pity) {}

  void Initialize(CardsByRarity cards) { cards_ = std::move(cards); }

  // A rarity without cards is logged, and the others are drawn.
  std::vector<CollectionCardModel*> GenerateFromPackage(const CardPackSettings& pack) const;
  // A card that he lacks, in place of one more repeat. Null: it is not yet time, or he has all.
  CollectionCardModel* TryReplaceFromPity(int rarity, const OrderedMap<int, int>& repeats) const;

 private:
  CollectionCardModel* Draw(int packId, int rarity) const;
  CollectionCardModel* DrawFrom(const std::vector<CollectionCardModel*>& cards) const;

  IRandomProvider& random_;
  const std::optional<CollectionPitySettings>& pity_;
  CardsByRarity cards_;
};
