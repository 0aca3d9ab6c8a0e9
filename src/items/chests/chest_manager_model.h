#pragma once

#include "board/cells/board_entry_model.h"
#include "items/chests/chest_model.h"

class BoardGrid;
class IStorageInventoryModel;

// The luggage on the board. Only one piece opens at a time.
class IChestManagerModel {
 public:
  virtual ~IChestManagerModel() = default;

  virtual EntryList LockedChests() const = 0;  // closed or opening
  virtual EntryList OpenChests() const = 0;
  virtual ChestModel* CurrentOpeningChestOnBoard() const = 0;  // null: there is none
  virtual bool IsOpeningChest() const = 0;                     // or one in the storage

  virtual bool TryOpen(BoardItemModel& item) = 0;  // true: its wait has begun

  Event<Ref<ChestModel>> OnChestStartOpening;
  Event<Ref<ChestModel>, TimeSpan> OnOpenTimerValueChange;
  Event<> OnChestOpened;  // also at a load, for each that has opened meanwhile
  Event<ToastNotificationType> OnInvalidInputTriggered;
};

class ChestManagerModel final : public IChestManagerModel {
 public:
  ChestManagerModel(BoardGrid& grid, const IStorageInventoryModel& storage)
      : grid_(grid), storage_(storage) {}

  void Watch(ChestModel& chest);
  void LoadBoard();

  EntryList LockedChests() const override { return Chests(false); }
  EntryList OpenChests() const override { return Chests(true); }
  ChestModel* CurrentOpeningChestOnBoard() const override;
  bool IsOpeningChest() const override;

  bool TryOpen(BoardItemModel& item) override;

 private:
  EntryList Chests(bool areOpen) const;

  BoardGrid& grid_;
  const IStorageInventoryModel& storage_;
};
