/*
 * Works out how many taps and seconds an item of a dropped family still costs. MakeDropFamily
 * picks a model by the family's type and hands it out only if the catalog has its generators. A
 * model stores just a family id and a function that yields the census, so its answers follow the
 * present holdings. The value still to be made, divided by what a tap brings on average, gives the
 * taps; the kinds differ in whose rates they use and what they take off first.
 */
#include "items/families/drop_family.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/log.h"
#include "options/game_global_settings.h"

namespace {

using ItemNumbers = GameGlobalSettings::ItemSettings;

// Comes straight from taps on its generators. The other kinds say what differs.
class DropFamily : public IDropItemFamilyInfoModel {
 public:
  DropFamily(int familyId, CensusSource census) : familyId_(familyId), census_(std::move(census)) {}

  // Must hold before any cost is asked for, since SourceOf and Rod look up the source families
  // without a check.
  virtual bool HasItsSources() const = 0;

  int FamilyId() const override { return familyId_; }
  BoardItemType ItemType() const override { return Own().Type(); }
  int PrimaryDropFamilyId() const override { return 0; }
  int SecondaryDropFamilyId() const override { return 0; }

  int TotalItemCredit() const override { return Own().stock.Credit(); }
  int TotalItemDebt() const override { return Own().stock.Debt(); }
  int TotalBoardSpaceUseCount() const override { return Own().stock.UsedSlots(); }
  int GetItemUsableExcess(int itemId) const override {
    return Own().stock.UsableExcess(ItemNumbers::GetItemLevel(itemId));
  }
  int GetUsableBoardSpaceUseCount(int itemId) const override {
    return Own().stock.UsedSlots(ItemNumbers::GetItemLevel(itemId));
  }

  bool IsItemAvailable() const override { return Rates().PrimaryDropAveragePotentialPerTap() > 0; }
  float GetItemExpectedTapCost(int itemId) const override { return DropsNeeded(itemId); }
  float GetItemExpectedTimeCost(int itemId) const override {
    return DropsNeeded(itemId) * Rates().DropAverageTimeCost();
  }

 protected:
  const ItemFamily& FamilyOf(int familyId) const { return census_().At(familyId); }
  const ItemFamily& Own() const { return FamilyOf(familyId_); }
  const ItemFamily& SourceOf(const ItemFamily& family) const {
    return FamilyOf(family.top->mainSourceCategoryId);
  }
  // Rates are summed on the family of the generators, not on the family of the drops.
  const GeneratorRates& Rates() const { return SourceOf(Own()).rates; }

  bool IsOfType(int familyId, BoardItemType type) const {
    // Find instead of At, because the id may belong to no family, as when a generator names no
    // drop category and the id is 0.
    const ItemFamily* family = census_().Find(familyId);
    return family && family->Type() == type;
  }
  bool ComesFrom(const ItemFamily& family, BoardItemType type) const {
    return IsOfType(family.top->mainSourceCategoryId, type);
  }
  SourceItemSettings TopGenerator() const {
    return SourceOf(Own()).top->manualSource.value_or(SourceItemSettings());
  }

  // What is still to be made of it, once the lower items that are to spare have gone into it.
  float ValueToMake(int itemId) const {
    // For a Hammer worth 8 with a Wrench worth 4 to spare, 4 remain; a larger surplus gives 0, not
    // a negative cost.
    return static_cast<float>(
        std::max(0, ItemNumbers::GetItemValue(itemId) - GetItemUsableExcess(itemId)));
  }

 private:
  // When the potential is 0 the quotient is infinite or no number, so IsItemAvailable has to be
  // asked first.
  float DropsNeeded(int itemId) const {
    return ValueToMake(itemId) / Rates().PrimaryDropAveragePotentialPerTap();
  }

  int familyId_;
  CensusSource census_;
};

class PrimaryDropFamily final : public DropFamily {
 public:
  using DropFamily::DropFamily;
  bool HasItsSources() const override { return ComesFrom(Own(), BoardItemType::Source); }
  int SecondaryDropFamilyId() const override {
    return TopGenerator().secondaryDropCategoryId.value_or(0);
  }
};

class SpecialDropFamily final : public DropFamily {
 public:
  using DropFamily::DropFamily;
  bool HasItsSources() const override { return ComesFrom(Own(), BoardItemType::SpecialSource); }
};

class AutoDropFamily final : public DropFamily {
 public:
  using DropFamily::DropFamily;
  bool HasItsSources() const override { return ComesFrom(Own(), BoardItemType::AutoSource); }
  float GetItemExpectedTapCost(int itemId) const override { return 0; }
};

class SecondaryDropFamily final : public DropFamily {
 public:
  using DropFamily::DropFamily;

  // The source family is checked first, because PrimaryDropFamilyId reads its top generator.
  bool HasItsSources() const override {
    return ComesFrom(Own(), BoardItemType::Source) &&
           IsOfType(PrimaryDropFamilyId(), BoardItemType::PrimaryDrop);
  }
  int PrimaryDropFamilyId() const override {
    return TopGenerator().primaryDropCategoryId.value_or(0);
  }

  bool IsItemAvailable() const override { return PotentialPerTap() > 0; }
  float GetItemExpectedTapCost(int itemId) const override {
    // With 12 owed of the first family, at 0.74 a tap, 16.2 taps are due anyway; at 0.46 a tap
    // they bring 7.5 of this one. A Torch worth 8 then lacks 0.5, which is about 1.2 taps.
    return std::max(0.f, ValueToMake(itemId) - UsableByProduct()) / PotentialPerTap();
  }
  float GetItemExpectedTimeCost(int itemId) const override {
    return GetItemExpectedTapCost(itemId) * Rates().SecondaryDropAverageTimeCost();
  }

 private:
  float PotentialPerTap() const { return Rates().SecondaryDropAveragePotentialPerTap(); }

  // The taps that orders for the first family still need bring some of this one along.
  float UsableByProduct() const {
    const float owedTaps = static_cast<float>(FamilyOf(PrimaryDropFamilyId()).stock.Shortfall()) /
                           Rates().SecondaryDropDiscardPotentialPerTap();
    // Orders for this family use up the by-product first; only what is left lowers the cost of
    // another item.
    return std::max(0.f,
                    owedTaps * PotentialPerTap() - static_cast<float>(Own().stock.Shortfall()));
  }
};

// Comes from generators that wear out, and that are dropped themselves: fish from rods from boats.
class IntermediateDropFamily final : public DropFamily {
 public:
  using DropFamily::DropFamily;

  // The order matters: Rods is looked up only once its family is known to exist, and its
  // firstGenerator may be null.
  bool HasItsSources() const override {
    return ComesFrom(Own(), BoardItemType::IntermediateSource) && Rods().firstGenerator &&
           ComesFrom(Rods(), BoardItemType::Source);
  }

  // Asks after boats, not rods: a rod in hand alone does not make the family available.
  bool IsItemAvailable() const override { return Boats().PrimaryDropAveragePotentialPerTap() > 0; }
  float GetItemExpectedTapCost(int itemId) const override {
    return RodTaps(itemId) + BoatTaps(itemId);
  }
  // Time passes only for the taps on boats; the taps on rods add none.
  float GetItemExpectedTimeCost(int itemId) const override {
    return BoatTaps(itemId) * Boats().DropAverageTimeCost();
  }

 private:
  const ItemFamily& Rods() const { return SourceOf(Own()); }
  // Neither pointer is null here, as HasItsSources wanted a firstGenerator and the census picks
  // only items with a generator part.
  const SourceItemSettings& Rod() const { return *GeneratorPartOf(*Rods().firstGenerator); }
  const GeneratorRates& Boats() const { return SourceOf(Rods()).rates; }

  float RodTaps(int itemId) const {
    return ValueToMake(itemId) / DropPotential(Rod(), Rod().primaryDropCategoryId);
  }
  float BoatTaps(int itemId) const { return TapsForGenerators(Rods(), Boats(), RodTaps(itemId)); }
};

std::unique_ptr<DropFamily> MakeKindOfFamily(int familyId, const CensusSource& census) {
  switch (census().At(familyId).Type()) {
    case BoardItemType::PrimaryDrop:
      return std::make_unique<PrimaryDropFamily>(familyId, census);
    case BoardItemType::SecondaryDrop:
      return std::make_unique<SecondaryDropFamily>(familyId, census);
    case BoardItemType::AutoDrop:
      return std::make_unique<AutoDropFamily>(familyId, census);
    case BoardItemType::IntermediateDrop:
      return std::make_unique<IntermediateDropFamily>(familyId, census);
    default:
      return std::make_unique<SpecialDropFamily>(familyId, census);
  }
}

}  // namespace

std::unique_ptr<IDropItemFamilyInfoModel> MakeDropFamily(int familyId, CensusSource census) {
  std::unique_ptr<DropFamily> family = MakeKindOfFamily(familyId, census);
  if (family->HasItsSources()) return family;
  LogError("Source Family Info Model for category {} not found.", familyId);
  return nullptr;
}

float TapsForGenerators(const ItemFamily& rods, const GeneratorRates& boats, float rodTaps) {
  const BoardItemSettings& rod = *rods.firstGenerator;
  const float missingTaps = std::max(0.f, rodTaps - static_cast<float>(rods.firstGeneratorCharges));
  // Rods come whole: 6.4 missing taps from rods of 10 charges need one rod, and 10.5 need two.
  const float newRods =
      std::ceil(missingTaps / static_cast<float>(GeneratorPartOf(rod)->dropsPerRecharge));
  const float value = newRods * static_cast<float>(ItemNumbers::GetItemValue(rod.id));
  // Credit here holds worms and hooks but no rods, whose charges were taken off above. With one
  // new rod worth 4, a hook worth 2 and 1.2 a tap, (4 - 2) / 1.2 gives 1.7 taps.
  return std::max(0.f, value - static_cast<float>(rods.stock.Credit())) /
         boats.PrimaryDropAveragePotentialPerTap();
}
