/*
 * Chooses the board cell a hint should point at. Each Evaluate first checks that its helper is
 * enabled and that the board is in the right state, then collects entries from the indexer or the
 * chest manager, keeps the free ones that fit, and turns one of them into a hint. Most take the
 * best entry; the collectible hint takes a random one. Where the settings list ids or families,
 * their order is the priority.
 */
#include "hints/cell_hints.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <utility>

#include "board/cells/empty_entry_finder.h"
#include "board/changes/board_entry_indexer.h"
#include "economy/energy/energy.h"
#include "items/chests/chest_manager_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/storage/storage_inventory_model.h"
#include "options/game_global_settings.h"
#include "toolkit/random_items.h"

namespace {

using ItemTest = std::function<bool(const BoardItemModel&)>;

// Keeps the order of the entries. Each must hold an item, since Item() is used without a check;
// without a test, being free is enough.
EntryList FreeAmong(const EntryList& entries, const ItemTest& fits = nullptr) {
  EntryList free;
  std::ranges::copy_if(entries, std::back_inserter(free), [&fits](const BoardEntryModel* entry) {
    return entry->Item()->IsFree() && (!fits || fits(*entry->Item()));
  });
  return free;
}

// Of the highest level, then of the highest id, then the first. Null when there is none.
BoardEntryModel* BestOf(const EntryList& entries) {
  return MaxOrDefault(entries, [](const BoardEntryModel* entry) {
    // Pairs compare the level first: level 3 with id 10 beats level 2 with id 99.
    return std::pair(entry->Item()->Level(), entry->Item()->Id());
  });
}

// Null unless a tap would drop something.
const ManualSourceItemModel* ReadySourceOf(const BoardItemModel& item) {
  const auto* source = item.Part<ManualSourceItemModel>();
  const auto* chest = item.Part<ChestModel>();
  if (!source || source->IsBlocked() || !source->HasChargesAvailable()) return nullptr;
  // The whole "or" is the condition here: a source that is no chest passes, a chest only when it
  // is open.
  return !chest || chest->IsOpen() ? source : nullptr;
}

}  // namespace

std::optional<Hint> ChestLockedIndicatorModel::Evaluate() {
  if (!conditions_.IsHelperEnabled(&HelperIndicatorSettings::chestTap)) return {};
  // While one chest is opening, none of the locked ones is pointed at.
  if (chests_.IsOpeningChest()) return {};
  return HintAt(BestOf(FreeAmong(chests_.LockedChests())));
}

std::optional<Hint> CollectibleIndicatorModel::Evaluate() {
  using Constants = GameGlobalSettings::CollectibleIndicator;
  EntryList candidates;
  // Out of energy, the energy item goes first. If none is free, the candidates stay empty and the
  // general case below gets its chance.
  if (energy_.CurrentEnergy() <= 0 &&
      conditions_.IsHelperEnabled(&HelperIndicatorSettings::energyCollectible)) {
    candidates = FreeAmong(indexer_.EntriesWithId(Constants::ENERGY_ITEM_ID));
  }
  if (candidates.empty() && conditions_.IsHelperEnabled(&HelperIndicatorSettings::collectible)) {
    candidates = FreeAmong(indexer_.CollectibleEntries(), [](const BoardItemModel& item) {
      return item.IsMaxLevel() && !std::ranges::count(Constants::EXCLUDED_COLLECTIBLES, item.Id());
    });
  }
  // Another evaluation of the same board can point at a different cell.
  return HintAt(RandomOrDefault(candidates, random_));
}

std::optional<Hint> EmergencyCollectModel::Evaluate() {
  const EmergencyCollectSettings settings = conditions_.Settings()->emergencyCollect;
  // Only for a full board: a single available cell ends it.
  if (finder_.HasAvailableEntry() || !conditions_.IsHelperEnabled(settings)) return {};
  // An earlier family wins whatever the levels. With 4 listed before 2, a level 1 item of family 4
  // is chosen over a level 5 item of family 2.
  for (const int family : settings.itemsToCollect) {
    const auto isOfFamily = [family](const auto& item) { return item.CategoryId() == family; };
    if (auto hint = HintAt(BestOf(FreeAmong(indexer_.CollectibleEntries(), isOfFamily))))
      return hint;
  }
  return {};
}

InventoryStoreHelperModel::InventoryStoreHelperModel(const HelperConditionTracker& conditions,
                                                     const BoardEntryIndexer& indexer,
                                                     const EmptyEntryFinder& finder,
                                                     const IStorageInventoryModel& storage,
                                                     const IBoardChangeNotifierModel& changes)
    : BoardHintModel(conditions, indexer, finder), storage_(storage) {
  subscriptions_ += conditions.OnConditionReevaluated.Subscribe([this] { UpdateWindow(); });
  subscriptions_ += changes.OnBoardUpdated.Subscribe([this] { UpdateWindow(); });
}

std::optional<Hint> InventoryStoreHelperModel::Evaluate() {
  // Neither subscription listens to the storage itself, so the window is brought up to date before
  // it is read.
  UpdateWindow();
  if (!window_.IsOpen() || !IsStorageTheWayOut()) return {};
  // Held in a local so that the list lives as long as the loop that walks it.
  const auto settings = conditions_.Settings().Value();
  for (const int id : settings->inventoryStore.itemsToStore) {
    if (auto hint = HintAt(BestOf(FreeAmong(indexer_.EntriesWithId(id))))) return hint;
  }
  return {};
}

bool InventoryStoreHelperModel::IsStorageTheWayOut() const {
  // Storing helps only if the storage can be used and has room while the board has none.
  return storage_.IsInteractable() && !storage_.IsFull() && !finder_.HasAvailableEntry();
}

void InventoryStoreHelperModel::UpdateWindow() {
  window_.Update(conditions_.IsHelperEnabled(conditions_.Settings()->inventoryStore),
                 IsStorageTheWayOut());
}

std::optional<Hint> PermanentSourceTapIndicatorModel::Evaluate() {
  if (!conditions_.IsHelperEnabled(&HelperIndicatorSettings::firstSourceTap)) return {};
  // What the source drops needs a cell to land in.
  if (!finder_.HasAvailableEntry()) return {};
  return HintAt(BestOf(FreeAmong(indexer_.ManualSourceEntries(), [](const BoardItemModel& item) {
    const ManualSourceItemModel* source = ReadySourceOf(item);
    return source && !source->IsTemporary() &&
           item.CategoryId() == GameGlobalSettings::TapIndicator::BARREL_CATEGORY_ID;
  })));
}

std::optional<Hint> TemporarySourceTapIndicatorModel::Evaluate() {
  const TemporarySourceTapIndicatorSettings settings = conditions_.Settings()->temporarySourceTap;
  if (!conditions_.IsHelperEnabled(settings)) return {};
  // The cells that may be filled while the minimum stays empty. With 6 empty and a minimum of 2
  // the room is 4: a source with 4 charges fits, one with 5 does not. It can be negative, and then
  // no source with charges left fits.
  const int room = finder_.EmptyEntriesCount() - settings.minimumBoardSpace;
  const auto canBeEmptied = [room](const BoardItemModel& item) {
    const ManualSourceItemModel* source = ReadySourceOf(item);
    // All remaining charges must fit, as the hint is about using the source up.
    return source && source->IsTemporary() && source->CurrentItemCharges() <= room;
  };
  for (const int id : settings.sourcesToEmpty) {
    if (auto hint = HintAt(BestOf(FreeAmong(indexer_.EntriesWithId(id), canBeEmptied))))
      return hint;
  }
  return {};
}
