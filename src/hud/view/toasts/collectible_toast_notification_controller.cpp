/*
 * Shows a toast over the cell of a collected item by joining two events: the announcer's brings
 * the item and its place, which are stored, and the collectibles' one then triggers the toast from
 * them.
 */
#include "hud/view/toasts/collectible_toast_notification_controller.h"

#include "board/board.h"
#include "board/flights/flight_space.h"
#include "hud/view/toasts/collectible_toast_text.h"
#include "hud/view/toasts/toast_notification_view.h"
#include "items/collectibles/collectible_item_manager_model.h"

void CollectibleToastNotificationController::Initialize() {
  subscriptions_ += announcer_.OnItemCollected.Subscribe(
      [this](const CollectedItem& collected) { lastCollected_ = collected; });
  subscriptions_ +=
      collectibles_.OnBoardItemCollected.Subscribe([this](const auto&) { ShowLastCollected(); });
  subscriptions_ += board_.OnClosed.Subscribe([this] {
    // Asks first whether the view exists, so that closing the board does not create it.
    if (view_.IsValueCreated()) view_.Value()->GetObject().SetActive(false);
  });
}

void CollectibleToastNotificationController::ShowLastCollected() {
  const std::string text = lastCollected_.item ? text_.Of(*lastCollected_.item) : "";
  if (text.empty()) return;
  view_.Value()->ShowAt(FlightToScreen(GroundToFlight(lastCollected_.origin)), text);
}
