/*
 * Keeps the stored items, the slots that are owned or on sale and the sorting, all directly in the
 * saved data. Items lie without gaps from the first slot on, so comparing their number with the
 * first slot on sale tells whether there is room. Adding, retrieving and emptying a bag raise both
 * the items event and the order event; sorting raises only the first, as nothing comes or goes.
 */
#include "items/storage/storage_inventory_model.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "analytics/item_events.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/wallets/currency_spent_analytics.h"
#include "items/storage/storage_inventory_data.h"
#include "items/tools/backpack_item_model.h"
#include "progress/order_needs.h"
#include "ui/hud_button_model.h"

StorageInventoryModel::StorageInventoryModel(
    StorageInventoryData& data, const ISettings<InventoryEntryPurchaseCatalogSettings>& purchases,
    const ISettings<SortingInventorySettings>& sorting, const IBoardItemSettingsProvider& catalog,
    const IOrderNeeds& orders, IWalletsProvider& wallets, OpenStorageInventoryModel& button,
    IAnalyticsManager& analytics, ICurrencySpentAnalytics& spending)
    : data_(data),
      sorting_(sorting),
      catalog_(catalog),
      orders_(orders),
      wallets_(wallets),
      button_(button),
      analytics_(analytics),
      spending_(spending) {
  RestoreSlots(*purchases.Value());
  subscriptions_ += orders.OnOrdersUpdated.Subscribe([this] { OnOrderItemsUpdated.Raise(); });
}

// A saved slot stays what it is, whatever the settings say by now, and one that is used stays.
void StorageInventoryModel::RestoreSlots(const InventoryEntryPurchaseCatalogSettings& settings) {
  // The number of slots is the largest of the stored items and the purchase levels, or of the
  // items and startingEntries when nothing is for sale. Seven stored items with a highest level of
  // 6 make seven slots, the last without a price.
  int limit = static_cast<int>(data_.items.size());
  if (settings.purchases.empty()) limit = std::max(limit, settings.startingEntries);
  for (const auto& purchase : settings.purchases) limit = std::max(limit, purchase.level);
  for (int slot = 0; slot < limit; ++slot) {
    // Levels count from 1 and slots from 0, so slot 5 is bought at level 6.
    const auto purchase =
        std::ranges::find(settings.purchases, slot + 1, &InventoryEntryPurchaseSettings::level);
    const bool hasPrice = purchase != settings.purchases.end();
    // A slot without a purchase gets an empty price, so that prices can be looked up by slot.
    prices_.push_back(hasPrice ? purchase->price : CurrencyRewardSettings());
    // Only slots that the save lacks are added. With 5 startingEntries a new slot 4 is owned and a
    // new slot 5 is on sale.
    if (slot == std::ssize(data_.entries)) {
      data_.entries.push_back({.onSale = slot >= settings.startingEntries});
    }
  }
}

std::span<const PersistentBoardItemData> StorageInventoryModel::Items() const {
  return data_.items;
}

// The first of several equal items; nothing if there is none.
std::optional<int> StorageInventoryModel::FindSlotOf(int itemId) const {
  const auto items = Items();
  const auto item = std::ranges::find(items, itemId, &PersistentBoardItemData::id);
  if (item == items.end()) return {};
  return static_cast<int>(item - items.begin());
}

bool StorageInventoryModel::HasOrderItems() const {
  return std::ranges::any_of(Items(), [this](const PersistentBoardItemData& item) {
    return orders_.IsItemTracked(ShownIdOf(item));
  });
}

// What lay behind the first slot on sale could not be seen.
bool StorageInventoryModel::IsFull() const {
  // With 8 slots and the first one on sale at 5, five items fill the storage; with none on sale it
  // takes eight.
  return std::ssize(data_.items) >= FirstSlotOnSale().value_or(SlotCount());
}

// Does not ask whether there is room; that is up to the caller. The list no longer counts as
// sorted, so the next sort repeats the last order instead of moving on.
void StorageInventoryModel::AddItem(PersistentBoardItemData item) {
  data_.items.push_back(std::move(item));
  data_.sortingData->isSorted = false;
  TellItemsChanged();
}

PersistentBoardItemData StorageInventoryModel::RetrieveItem(int slot) {
  // A slot outside the list throws from at. The item is out of the list before the events are
  // raised, so listeners see the storage without it.
  PersistentBoardItemData item = std::move(data_.items.at(slot));
  data_.items.erase(data_.items.begin() + slot);
  TellItemsChanged();
  OnItemRemoved.Raise(item.id);
  return item;
}

void StorageInventoryModel::EmptyBackpack(int slot) {
  // An item that is no bag stays as it is, though the events are still raised.
  if (BackpackItemData* bag = data_.items.at(slot).backpackItemData.Get()) bag->items.clear();
  TellItemsChanged();
}

// What the catalog has lost comes last.
void StorageInventoryModel::SortItems() {
  const std::vector<EntryType> groups = NextSortOrder();
  // Sorts by group, then by id. With groups A and B, an item of neither gets -1 and comes first, A
  // gets 0, B gets 1, and the largest int puts unknown items last.
  const auto rank = [&](const PersistentBoardItemData& item) {
    if (!catalog_.Find(item.id)) return std::pair(std::numeric_limits<int>::max(), item.id);
    const auto group = std::ranges::find(groups, GetEntryTypeByPersistentData(item, catalog_));
    return std::pair(group == groups.end() ? -1 : static_cast<int>(group - groups.begin()),
                     item.id);
  };
  std::ranges::stable_sort(data_.items, {}, rank);
  data_.sortingData->isSorted = true;
  OnItemsChanged.Raise();
}

std::vector<EntryType> StorageInventoryModel::NextSortOrder() {
  const auto settings = sorting_.Value();
  const int count = static_cast<int>(settings->sortingSettings.size());
  // Without any orders each known item ranks as -1, which leaves a plain sort by id.
  if (count == 0) return {};
  // A reference into the saved data, so the place in the list outlasts the session.
  int& place = data_.sortingData->lastSortingId;
  if (place == StorageSortingData::kNeverSorted) place = settings->defaultSortingId;
  // A saved place may lie outside a list that has changed since; it then starts again at the first
  // order.
  if (place < 0 || place >= count) place = 0;
  // Sorting again with nothing added moves to the next order and wraps round: with 3 orders, place
  // 2 leads to (2 + 1) % 3 = 0.
  if (data_.sortingData->isSorted) place = (place + 1) % count;
  return settings->sortingSettings[place].groups;
}

int StorageInventoryModel::EnabledSlotsAmount() const {
  return static_cast<int>(std::ranges::count(data_.entries, false, &InventoryEntryData::onSale));
}

std::optional<int> StorageInventoryModel::FirstSlotOnSale() const {
  for (int slot = 0; slot < SlotCount(); ++slot) {
    if (data_.entries[slot].onSale) return slot;
  }
  return {};
}

AbsoluteCurrency StorageInventoryModel::NextEntryPrice() const {
  const std::optional<int> slot = FirstSlotOnSale();
  // An empty price when no slot is on sale.
  return {wallets_, slot ? prices_[*slot] : CurrencyRewardSettings()};
}

bool StorageInventoryModel::PurchaseEntry() {
  const std::optional<int> slot = FirstSlotOnSale();
  // Payment is tried only if there is a slot to buy, and a failed one leaves the slot on sale.
  if (!slot || !spending_.SpendOn(CurrencySpentSource::InventorySlot, NextEntryPrice())) {
    return false;
  }
  // Reported before the slot opens, so the amount is the one from before the purchase: 5 when the
  // sixth is bought.
  ItemEvents::InventorySlotBuy(analytics_, EnabledSlotsAmount());
  data_.entries[*slot].onSale = false;
  OnEntryPurchased.Raise(*slot);
  return true;
}

// The button holds this state; while it is off, the interaction handler moves nothing from the
// board into the storage.
bool StorageInventoryModel::IsInteractable() const { return button_.IsInteractable(); }

void StorageInventoryModel::SetInteractable(bool isInteractable) {
  button_.SetInteractable(isInteractable);
}

// What is stored also decides whether HasOrderItems finds something, so the order event goes with
// each change of the items.
void StorageInventoryModel::TellItemsChanged() {
  OnItemsChanged.Raise();
  OnOrderItemsUpdated.Raise();
}
