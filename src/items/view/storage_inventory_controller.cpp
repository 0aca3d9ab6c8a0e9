/*
 * Runs the storage popup: it draws the slots from the storage model and passes taps back to it.
 * Open draws once, subscribes to the model, the handler and the view, and only then shows the
 * popup; closing drops those subscriptions. In between, a change of items or a purchase leads back
 * to Synchronize, which redraws all slots instead of tracking differences. A retrieved item also
 * starts a flight from its slot to its cell on the board.
 */
#include "items/view/storage_inventory_controller.h"

#include "board/flights/board_flights.h"
#include "board/flights/flight_space.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings_provider.h"
#include "items/storage/storage_interaction_handler.h"
#include "items/storage/storage_inventory_model.h"
#include "items/tools/backpack_item_model.h"
#include "items/view/storage_inventory_ui_view.h"
#include "platform/engine/input/input.h"
#include "progress/order_needs.h"
#include "toolkit/localized_text.h"
#include "toolkit/view/localization.h"
#include "ui/hud_button_model.h"

StorageInventoryController::StorageInventoryController(
    const ILazy<Ref<StorageInventoryUIView>>& view, const OpenStorageInventoryModel& button,
    IStorageInventoryModel& storage, IStorageInteractionHandler& handler, BoardFlights& flights,
    const IOrderNeeds& orders, const IBoardItemSettingsProvider& catalog,
    const BoardItemDatabase& pictures, const LocalizationProvider& texts)
    : view_(view),
      storage_(storage),
      handler_(handler),
      flights_(flights),
      orders_(orders),
      catalog_(catalog),
      pictures_(pictures),
      texts_(texts) {
  subscriptions_ += button.OnToggleInteraction.Subscribe([this] { Open(); });
}

void StorageInventoryController::Open() {
  StorageInventoryUIView& view = *view_.Value();
  // An open popup is left alone; going on would subscribe a second time, and one tap would then
  // act twice.
  if (storage_.overrideBlockOpenInventory || view.IsOpen()) return;
  Synchronize();
  whileOpen_ += storage_.OnItemsChanged.Subscribe([this] { Synchronize(); });
  whileOpen_ += storage_.OnEntryPurchased.Subscribe([this](int slot) {
    // Redrawn first: SetAsAvailable hides the buy button, which AnimatePurchase then brings back
    // for its first clip. The other way round, the redraw would hide it in the middle of the
    // animation.
    Synchronize();
    view_.Value()->Entry(slot).AnimatePurchase();
  });
  whileOpen_ += view.OnEntryClick.Subscribe(
      [this](int slot) { (void)handler_.RetrieveItemFromStorage(slot); });
  whileOpen_ += handler_.OnItemRetrieved.Subscribe([this](int slot, const EntryRef& cell) {
    Object& entry = view_.Value()->Entry(slot).GetObject();
    view_.Value()->Service<Input>().MarkNew(entry);  // the next item has moved up
    flights_.Fly(BoardFlightKind::Storage, ScreenToFlight(entry.WorldCenter()), cell);
  });
  whileOpen_ += view.OnBuyClick.Subscribe([this] { (void)storage_.PurchaseEntry(); });
  whileOpen_ += view.OnSortClick.Subscribe([this] { storage_.SortItems(); });
  // Drops the whole set, this subscription included; the next Open builds it anew.
  whileOpen_ += view.OnClose.Subscribe([this] { whileOpen_.Drop(); });
  view.Open();
  view.ResetScroll();
}

void StorageInventoryController::Synchronize() {
  constexpr float kCurrencySize = 1.25f;
  StorageInventoryUIView& view = *view_.Value();
  const auto items = storage_.Items();
  // With 8 slots, the first on sale at 5 and 3 items held, slots 0 to 2 show items, 3 and 4 are
  // empty, 5 shows the price, and 6 and 7 are closed. With nothing on sale the slot count stands
  // in, so no slot reaches the other two branches.
  const int forSale = storage_.FirstSlotOnSale().value_or(storage_.SlotCount());
  for (int slot = 0; slot < storage_.SlotCount(); ++slot) {
    InventoryEntryUIView& entry = view.Entry(slot);
    if (slot < forSale) {
      entry.SetAsAvailable(slot < std::ssize(items) ? LookOf(items[slot]) : StoredItemLook());
    } else if (slot == forSale) {
      const std::string price =
          storage_.NextEntryPrice().Info().ToEmojiString(texts_.CurrentLanguage(), kCurrencySize);
      entry.SetAsLocked(LocalizedText(texts_, "Main/inventory_unlock_slot").Format(price));
    } else {
      entry.SetAsUnavailable();
    }
  }
  view.SetMaxUpgradesActive(!storage_.HasEntryPurchaseAvailable());
}

StoredItemLook StorageInventoryController::LookOf(const PersistentBoardItemData& item) const {
  const int shownId = ShownIdOf(item);
  StoredItemLook look{.sprite = pictures_.GetById(shownId)};
  // When the id to show is not the item's own, the item's own picture goes along as the backpack.
  if (shownId != item.id) look.backpackSprite = pictures_.GetById(item.id);
  const ItemRecord shown = catalog_.Find(shownId);
  // Without a catalog record the pictures still show, but no marks.
  if (!shown) return look;
  look.wanted = QuestItemColorOf(item.id, orders_);
  // An item that cannot be merged gets this mark unless it completes an order. A partial mark and
  // this one can therefore show together, a complete mark and this one cannot.
  look.showsMaxLevel = !shown->mergeable && look.wanted != QuestItemColor::CompleteItemQuest;
  return look;
}
