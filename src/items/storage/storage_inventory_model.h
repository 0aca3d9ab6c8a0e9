#pragma once

#include <optional>
#include <span>
#include <vector>

#include "board/cells/board_data.h"
#include "config/settings.h"
#include "economy/wallets/absolute_currency.h"
#include "items/storage/storage_settings.h"

class IAnalyticsManager;
class IBoardItemSettingsProvider;
class ICurrencySpentAnalytics;
class IOrderNeeds;
class OpenStorageInventoryModel;
struct StorageInventoryData;

// The back room: slots off the board, of which the first are free and the others are bought one by
// one. Slots count from 0.
class IStorageInventoryModel {
 public:
  virtual ~IStorageInventoryModel() = default;

  virtual std::span<const PersistentBoardItemData> Items() const = 0;  // by slot, without gaps
  virtual std::optional<int> FindSlotOf(int itemId) const = 0;         // does not look into bags
  virtual bool HasOrderItems() const = 0;                              // does
  virtual bool IsFull() const = 0;

  virtual void AddItem(PersistentBoardItemData item) = 0;      // whether there is room or not
  virtual PersistentBoardItemData RetrieveItem(int slot) = 0;  // those behind it move up
  virtual void EmptyBackpack(int slot) = 0;
  virtual void SortItems() = 0;  // twice in a row: by the next order

  virtual int SlotCount() const = 0;
  virtual int EnabledSlotsAmount() const = 0;
  virtual std::optional<int> FirstSlotOnSale() const = 0;
  bool HasEntryPurchaseAvailable() const { return FirstSlotOnSale().has_value(); }
  virtual AbsoluteCurrency NextEntryPrice() const = 0;
  [[nodiscard]] virtual bool PurchaseEntry() = 0;  // false: refused, nothing changed

  // For lessons.
  virtual bool IsInteractable() const = 0;
  virtual void SetInteractable(bool isInteractable) = 0;
  bool overrideBlockOpenInventory = false;

  Event<> OnItemsChanged;  // before the others
  Event<> OnOrderItemsUpdated;
  Event<int> OnItemRemoved;     // its id
  Event<int> OnEntryPurchased;  // the slot
};

class StorageInventoryModel final : public IStorageInventoryModel {
 public:
  StorageInventoryModel(StorageInventoryData& data,
                        const ISettings<InventoryEntryPurchaseCatalogSettings>& purchases,
                        const ISettings<SortingInventorySettings>& sorting,
                        const IBoardItemSettingsProvider& catalog, const IOrderNeeds& orders,
                        IWalletsProvider& wallets, OpenStorageInventoryModel& button,
                        IAnalyticsManager& analytics, ICurrencySpentAnalytics& spending);

  std::span<const PersistentBoardItemData> Items() const override;
  std::optional<int> FindSlotOf(int itemId) const override;
  bool HasOrderItems() const override;
  bool IsFull() const override;

  void AddItem(PersistentBoardItemData item) override;
  PersistentBoardItemData RetrieveItem(int slot) override;
  void EmptyBackpack(int slot) override;
  void SortItems() override;

  int SlotCount() const override { return static_cast<int>(prices_.size()); }
  int EnabledSlotsAmount() const override;
  std::optional<int> FirstSlotOnSale() const override;
  AbsoluteCurrency NextEntryPrice() const override;
  [[nodiscard]] bool PurchaseEntry() override;

  bool IsInteractable() const override;
  void SetInteractable(bool isInteractable) override;

 private:
  void RestoreSlots(const InventoryEntryPurchaseCatalogSettings& settings);
  std::vector<EntryType> NextSortOrder();
  void TellItemsChanged();

  StorageInventoryData& data_;
  const ISettings<SortingInventorySettings>& sorting_;
  const IBoardItemSettingsProvider& catalog_;
  const IOrderNeeds& orders_;
  IWalletsProvider& wallets_;
  OpenStorageInventoryModel& button_;
  IAnalyticsManager& analytics_;
  ICurrencySpentAnalytics& spending_;
  std::vector<CurrencyRewardSettings> prices_;  // one for each slot, fixed for the map
  Subscriptions subscriptions_;
};
