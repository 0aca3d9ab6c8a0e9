/*
 * Turns a tap into an item id: the script is asked first, then the forced drops of a chest, then
 * the weighted draw. A tap that is refused takes neither energy nor a charge. CreateItem only
 * names the item; its caller puts it on the board and then asks HasDurability whether the
 * generator is used up. Initialize and TakeOver settle the charges that a new or a merged
 * generator starts with.
 */
#include "items/generators/manual_source_item_model.h"

#include <algorithm>
#include <cmath>

#include "board/cells/board_item_model.h"
#include "catalog/board_item_settings.h"
#include "economy/energy/energy.h"
#include "economy/super_charge/super_charge.h"
#include "items/generators/rigged_drops.h"

ManualSourceItemModel::ManualSourceItemModel(BoardItemModel& item, const SourceServices& services,
                                             IEnergyModel& energy, RiggedItemGenerator& script,
                                             ISuperChargeModel& superCharge)
    : BaseSourceItemModel(item, *item.Settings().manualSource, item.PersistentData().manualSource,
                          services),
      energy_(energy),
      script_(script),
      superCharge_(superCharge) {}

bool ManualSourceItemModel::OffersEnergy() const {
  return SpendsEnergy() && energy_.IsEnergyBuyEnabled() && !energy_.IsInfiniteEnergyActive() &&
         energy_.CurrentEnergy() < superCharge_.GetEnergyBuffForCurrentSource(Item().ItemType());
}

// Only a temporary generator can be used up. Without recharge its charges decide. With recharge it
// is the number of items generated so far, where a durability below zero sets no limit.
bool ManualSourceItemModel::HasDurability() const {
  if (!IsTemporary()) return true;
  if (!IsRechargeable()) return CurrentItemCharges() > 0;
  return settings_.durability < 0 || data_.itemsGenerated < settings_.durability;
}

int ManualSourceItemModel::SuperChargeLevelId() const { return superCharge_.CurrentLevelId(); }

bool ManualSourceItemModel::IsSuperChargeItemForbidden() const {
  return superCharge_.IsItemForbidden(Item().ItemType());
}

const Event<>& ManualSourceItemModel::OnStateUpdated() const { return superCharge_.OnUpdated; }

std::optional<int> ManualSourceItemModel::CreateItem() {
  const std::optional<int> scripted = script_.GetRiggedItemId(Item().Id());
  const bool isScripted = scripted && IsInCatalog(*scripted);
  // A scripted item that the catalog lacks gives way to a draw, yet the tap still moves the script
  // on.
  const int candidate = isScripted ? *scripted : DrawItemId();
  if (IsBlocked() || CurrentItemCharges() < 1 || !IsInCatalog(candidate)) return {};
  // Payment is the last step that can fail, so nothing ever has to be given back.
  if (!PayForTap()) return {};

  const BoardItemType type = Item().ItemType();
  const int dropId = candidate + superCharge_.GetDropBuffForCurrentSource(candidate, type);
  UseCharge(dropId);
  script_.UpdateDropCounter(Item().Id());
  superCharge_.HandleSuccessfulSourceTap(type);
  // A scripted drop neither adds to a run of misses nor ends it.
  if (!isScripted) dropControl_.HandleItemGenerated(dropId);
  return dropId;
}

int ManualSourceItemModel::DrawItemId() const {
  // The key is the number of charges left, so this must be read before UseCharge: a tap with 3
  // left looks under 3.
  const int* forced = Item().PersistentData().chestForcedDrops.Find(CurrentItemCharges());
  return forced && IsInCatalog(*forced) ? *forced : dropControl_.GetItemId();
}

bool ManualSourceItemModel::PayForTap() {
  const BoardItemType type = Item().ItemType();
  if (!SpendsEnergy() || energy_.Consume(superCharge_.GetEnergyBuffForCurrentSource(type))) {
    return true;
  }
  superCharge_.HandleNoEnergySourceTap(type);
  return false;
}

void ManualSourceItemModel::Initialize() {
  // A locked generator must not ask, since the first question uses up the answer for its id.
  if (!Item().IsLocked()) {
    if (const std::optional<int> stacks = script_.TakeSourceInitialStacks(Item().Id())) {
      OverrideCharges(*stacks * ChargesPerStack());
    }
  }
  if (WasNeverFilled()) RefillCharges();
  BaseSourceItemModel::Initialize();
}

// What a generator brings into a merge: half of how full it is, and all that it has beyond full.
static float ShareBroughtBy(const ManualSourceItemModel& source) {
  if (source.MaxItemCharges() <= 0) return 0;
  const float fill =
      static_cast<float>(source.CurrentItemCharges()) / static_cast<float>(source.MaxItemCharges());
  // With room for 100, a source with 150 brings 0.5 + 0.5 = 1, a full one 0.5 and an empty one 0.
  return std::max(fill - 1, 0.f) + std::clamp(fill, 0.f, 1.f) * 0.5f;
}

void ManualSourceItemModel::TakeOver(const BoardItemModel& origin,
                                     const BoardItemModel& destination) {
  const auto* first = origin.Part<ManualSourceItemModel>();
  const auto* second = destination.Part<ManualSourceItemModel>();
  if (!first || !second) return;
  const float share = ShareBroughtBy(*first) + ShareBroughtBy(*second);
  // Shares of 1 and 0.5 with room for 112 make 168. Where nothing comes out, as with two empty
  // ones, the result still gets one stack.
  const int charges = static_cast<int>(std::floor(share * static_cast<float>(MaxItemCharges())));
  EmptyCharges();
  OverrideCharges(charges == 0 ? ChargesPerStack() : charges);
}
