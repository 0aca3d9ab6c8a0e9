/*
 * Declares the controller between the storage model and its popup. The toggle event of the button
 * model leads to Open, and from there the work is done in handlers that last as long as the popup
 * is open. Slot numbers are the common key: the view reports item taps by slot, and the handler
 * takes and reports the same number.
 */
#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class BoardFlights;
class BoardItemDatabase;
class IBoardItemSettingsProvider;
class LocalizationProvider;
class IOrderNeeds;
class IStorageInteractionHandler;
class IStorageInventoryModel;
class OpenStorageInventoryModel;
class StorageInventoryUIView;
struct PersistentBoardItemData;
struct StoredItemLook;

// Opens the storage at its button. A tap on an item takes it back to the board.
class StorageInventoryController {
 public:
  StorageInventoryController(const ILazy<Ref<StorageInventoryUIView>>& view,
                             const OpenStorageInventoryModel& button,
                             IStorageInventoryModel& storage, IStorageInteractionHandler& handler,
                             BoardFlights& flights, const IOrderNeeds& orders,
                             const IBoardItemSettingsProvider& catalog,
                             const BoardItemDatabase& pictures, const LocalizationProvider& texts);

 private:
  void Open();
  // Redraws every slot, creating those the view has not made yet.
  void Synchronize();
  StoredItemLook LookOf(const PersistentBoardItemData& item) const;

  const ILazy<Ref<StorageInventoryUIView>>& view_;
  IStorageInventoryModel& storage_;
  IStorageInteractionHandler& handler_;
  BoardFlights& flights_;
  const IOrderNeeds& orders_;
  const IBoardItemSettingsProvider& catalog_;
  const BoardItemDatabase& pictures_;
  const LocalizationProvider& texts_;
  // Filled by Open and emptied on close, unlike subscriptions_, which lasts as long as the
  // controller.
  Subscriptions whileOpen_;
  Subscriptions subscriptions_;
};
