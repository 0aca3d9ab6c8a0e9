/*
 * Connects the order model to the strip of cards: it owns a controller for each card and a record
 * for each delivery that has not finished. FindCard looks up a card by order id, and the private
 * routines show, refresh and hide cards over several frames. The models, views and services are
 * held by reference, so they must outlive this object.
 */
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "board_screen/board_presenter.h"
#include "orders/order_manager_model.h"
#include "orders/view/order_controller.h"
#include "orders/view/order_manager_animation_controller.h"

class ActiveBoardChangeNotifier;
class CollectAnnouncer;
class OrderBarButtons;
class OrderItemMoveModel;
class OrderManagerView;
class SpecialOrderManagerModel;

// The order bar: a card for each open order, and the delivery from the tap to the card's leaving.
class OrderManagerController : public BoardPresenter {
 public:
  OrderManagerController(IOrderManagerModel& orders, const SpecialOrderManagerModel& specialOrders,
                         OrderItemMoveModel& flights, CollectAnnouncer& collected,
                         const ActiveBoardChangeNotifier& activeBoard, OrderManagerView& view,
                         OrderBarButtons& buttons, OrderCardServices& cardServices,
                         BoardPresenters& presenters, ICoroutineRunner& runner);

  void Initialize();
  void Enable() override;
  void Disable() override;

  OrderController* FindCard(OrderInstanceId order) const;  // null: it is not shown
  void SetDebugDifficultyActiveForOrders(bool isActive);

 private:
  // Keeps the hold on an order and its rewards in one map entry, so both are destroyed together
  // when the entry is erased.
  struct Delivery {
    OrderHold hold;
    std::vector<GenericRewardSettings> rewards;
  };

  void Listen();
  void SyncView(bool clearsNewOrders);
  bool IsShown(const IOrderModel& order) const;
  OrderController* TryShow(const OrderPtr& order);  // null: that card alone is missing
  OrderController& TakeCardFor(const OrderPtr& order);
  void Refresh(OrderController& card);
  bool GetsInBeforeOthers(const IOrderModel& order) const;
  // These coroutines are static and keep self and card as references, not copies. Both objects
  // must still exist whenever a routine resumes.
  static Routine ShowNewCard(OrderManagerController& self, OrderController& card);
  static Routine ShowReadyCard(OrderManagerController& self, OrderController& card);
  static Routine HideCard(OrderManagerController& self, OrderController& card);
  static Routine ShowFirstCard(OrderManagerController& self);

  void HandleOrderRewarded(const OrderPtr& order, std::vector<GenericRewardSettings> rewards);
  static Routine FinishDelivery(OrderManagerController& self, OrderInstanceId order);
  void PlayRewards(OrderInstanceId order, const Delivery& delivery);

  IOrderManagerModel& orders_;
  const SpecialOrderManagerModel& specialOrders_;
  OrderItemMoveModel& flights_;
  CollectAnnouncer& collected_;
  const ActiveBoardChangeNotifier& activeBoard_;
  OrderManagerView& view_;
  OrderBarButtons& buttons_;
  OrderCardServices& cardServices_;
  BoardPresenters& presenters_;
  // Held by pointer so that a card's address does not change when the vector grows. FindCard,
  // TakeCardFor and the routines pass plain pointers and references to the cards.
  std::vector<std::unique_ptr<OrderController>> cards_;
  std::map<OrderInstanceId, Delivery> deliveries_;  // whose items are in the air
  OrderManagerAnimationController animations_;
  // Members are destroyed in reverse order, so both sets of subscriptions go before the
  // animations, deliveries and cards above them.
  Subscriptions subscriptions_;
  Subscriptions whileOpen_;
};
