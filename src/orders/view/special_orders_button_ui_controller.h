/*
 * Ties the special orders models to one HUD button through two hooks of its base controller,
 * Initialize and OnClickHandler. Each collaborator comes in by reference and is kept as one, so it
 * must outlive the controller.
 */
#pragma once

#include "orders/view/special_orders_button.h"

class OrderPortraits;
class PersistentUIView;
class SpecialOrderManagerModel;
class SpecialOrdersBadgeModel;
class SpecialOrdersNotifierModel;
class Templates;

// The special order's button on the map. It is made when the first one waits.
class SpecialOrdersButtonUIController : public BaseHUDButtonController {
 public:
  SpecialOrdersButtonUIController(SpecialOrdersBadgeModel& badge,
                                  const SpecialOrderManagerModel& specialOrders,
                                  SpecialOrdersNotifierModel& notifier,
                                  const OrderPortraits& portraits, Templates& templates,
                                  PersistentUIView& ui);
  ~SpecialOrdersButtonUIController() override;

  void Initialize() override;

 private:
  void OnClickHandler() override;
  void SyncView();

  SpecialOrdersBadgeModel& badge_;
  const SpecialOrderManagerModel& specialOrders_;
  SpecialOrdersNotifierModel& notifier_;
  const OrderPortraits& portraits_;
  Templates& templates_;
  PersistentUIView& ui_;
  Ref<SpecialOrdersButton> view_;
  // Declared last and therefore destroyed first, while view_ and the references above still exist.
  Subscriptions subscriptions_;
};
