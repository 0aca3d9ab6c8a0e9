/*
 * Turns each flight that the model announces into an item flying to a slot on its order's card.
 * Show finds the card, has it reserve a slot, and then hands the instance to the flight; if there
 * is no card or no slot, it disposes of the instance instead.
 */
#include "orders/view/order_item_move_controller.h"

#include "base/log.h"
#include "board_screen/flights/item_move_controller.h"
#include "catalog/board_item_database.h"
#include "hud/view/bottom_bar_view.h"
#include "options/game_global_settings.h"
#include "orders/order_item_move_model.h"
#include "orders/view/order_manager_controller.h"

void OrderItemMoveController::Initialize() {
  model_.SetInventoryTransform(AnchorAt(bottomBar_.StorageSlot()));
  subscriptions_ +=
      model_.OnInstanceModelCreated.Subscribe([this](const OrderFlight& flight) { Show(flight); });
}

void OrderItemMoveController::Show(const OrderFlight& flight) {
  OrderController* card = bar_.FindCard(flight.order);
  if (!card) return flight.instance->Dispose();  // the board is closed
  const Ref<OrderItemView> slot = card->AwaitItem(flight.itemId);
  if (!slot) {
    LogError("No available destination was found for item Id {0}.", flight.itemId);
    return flight.instance->Dispose();
  }
  const auto land = [slot] {
    // By the time of landing the slot may be gone, or may have been given another state, which
    // must then stay as it is.
    if (slot && slot->GetState() == OrderItemView::State::Awaited) {
      slot->SetState(OrderItemView::State::Ready);
    }
  };
  flights_.Fly(flight.instance, {.sprite = pictures_.GetById(flight.itemId),
                                 .origin = FlightToScreen(flight.origin),
                                 .target = slot->Icon(),
                                 .seconds = GameGlobalSettings::Orders::ITEM_MOVEMENT_DELAY,
                                 .arrivalSize = slot->Icon().size.x,
                                 .onArrived = land});
}
