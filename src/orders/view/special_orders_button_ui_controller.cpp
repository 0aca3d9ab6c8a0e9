/*
 * Keeps the special orders button in step with the badge model and passes its clicks on to the
 * notifier. Initialize subscribes to the badge's active state, and from then on SyncView decides
 * whether the button shows. The button is made only when first needed; after that it is hidden and
 * shown again.
 */
#include "orders/view/special_orders_button_ui_controller.h"

#include "orders/order_errors.h"
#include "orders/special/special_order_manager_model.h"
#include "orders/special/special_orders_badge_model.h"
#include "orders/special/special_orders_notifier_model.h"
#include "orders/view/order_portraits.h"
#include "platform/engine/scene/templates.h"
#include "ui/view/persistent_ui_view.h"

SpecialOrdersButtonUIController::SpecialOrdersButtonUIController(
    SpecialOrdersBadgeModel& badge, const SpecialOrderManagerModel& specialOrders,
    SpecialOrdersNotifierModel& notifier, const OrderPortraits& portraits, Templates& templates,
    PersistentUIView& ui)
    : BaseHUDButtonController(badge),
      badge_(badge),
      specialOrders_(specialOrders),
      notifier_(notifier),
      portraits_(portraits),
      templates_(templates),
      ui_(ui) {}

// Its container outlives the map.
SpecialOrdersButtonUIController::~SpecialOrdersButtonUIController() {
  if (view_) view_->GetObject().Destroy();
}

void SpecialOrdersButtonUIController::Initialize() {
  BaseHUDButtonController::Initialize();
  subscriptions_ += badge_.OnActiveStateChanged.Subscribe([this] { SyncView(); });
  // The subscription reports only later changes, so the present state is applied here.
  SyncView();
}

void SpecialOrdersButtonUIController::OnClickHandler() {
  BaseHUDButtonController::OnClickHandler();
  const std::optional<int> orderId = specialOrders_.PendingSpecialOrderId();
  // Without a pending order the click ends in the log, so the id below always has a value.
  if (!orderId) return LogOrderFault("Pending Special Order Id not found.");
  notifier_.NotifyButtonClick(*orderId);
}

void SpecialOrdersButtonUIController::SyncView() {
  const OrderPtr order = specialOrders_.GetActiveSpecialOrder();
  // Both are needed, an active order and an active badge. A button that was never made needs no
  // hiding.
  if (!order || !badge_.IsActive()) {
    if (view_) view_->Hide();
    return;
  }
  if (!view_) {
    view_ = templates_.Create<SpecialOrdersButton>("Orders/SpecialOrdersBadge",
                                                   ui_.LowerLeftBadgesContainer());
    // Runs once, when the view is made; later calls only show it with the current portrait.
    SetupView(*view_);
  }
  view_->Show(portraits_.SpriteOf(*order));
}
