#pragma once

#include "board/cells/board_entry_model.h"

class BoardActions;
class BoardItemGenerator;
class EmptyEntryFinder;
class IDateTimeProvider;
class IStorageInventoryModel;
class InputModel;
class ItemDragModel;

// The way between board and storage. An item that is let go over the storage's button is stored.
class IStorageInteractionHandler {
 public:
  virtual ~IStorageInteractionHandler() = default;

  // False: refused, nothing changed.
  [[nodiscard]] virtual bool MoveItemFromBoardToStorage(BoardEntryModel& entry) = 0;
  [[nodiscard]] virtual bool RetrieveItemFromStorage(int slot) = 0;
  virtual void ClearDraggedEntry() = 0;  // the drag under way stores nothing

  Event<EntryRef> OnItemAdd;             // the cell that it has left
  Event<int, EntryRef> OnItemRetrieved;  // the slot that it has left, and its cell
  Event<ToastNotificationType> OnInvalidInputTriggered;
};

class StorageInteractionHandler final : public IStorageInteractionHandler {
 public:
  StorageInteractionHandler(IStorageInventoryModel& storage, const InputModel& input,
                            ItemDragModel& drag, const EmptyEntryFinder& finder,
                            BoardItemGenerator& generator, BoardActions& actions,
                            const IDateTimeProvider& clock);

  [[nodiscard]] bool MoveItemFromBoardToStorage(BoardEntryModel& entry) override;
  [[nodiscard]] bool RetrieveItemFromStorage(int slot) override;
  void ClearDraggedEntry() override { dragged_ = {}; }

 private:
  bool Refuse(ToastNotificationType why);

  IStorageInventoryModel& storage_;
  ItemDragModel& drag_;
  const EmptyEntryFinder& finder_;
  BoardItemGenerator& generator_;
  BoardActions& actions_;
  const IDateTimeProvider& clock_;
  Ref<BoardItemModel> draggedItem_;
  EntryRef dragged_;
  Subscriptions subscriptions_;
};
