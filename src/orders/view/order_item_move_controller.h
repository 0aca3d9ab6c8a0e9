/*
 * Declares the link between the model's item flights and the cards of the order bar. The
 * constructor only stores references, so what they refer to must outlive this object, and flights
 * are shown only once Initialize has subscribed.
 */
#pragma once

#include "base/event.h"

class BoardItemDatabase;
class BottomBarView;
class ItemMoveController;
class OrderItemMoveModel;
class OrderManagerController;
struct OrderFlight;

// Shows each delivered item flying to its slot on the card.
class OrderItemMoveController {
 public:
  OrderItemMoveController(OrderItemMoveModel& model, const OrderManagerController& bar,
                          ItemMoveController& flights, const BoardItemDatabase& pictures,
                          const BottomBarView& bottomBar)
      : model_(model), bar_(bar), flights_(flights), pictures_(pictures), bottomBar_(bottomBar) {}

  void Initialize();

 private:
  void Show(const OrderFlight& flight);

  OrderItemMoveModel& model_;
  const OrderManagerController& bar_;
  ItemMoveController& flights_;
  const BoardItemDatabase& pictures_;
  const BottomBarView& bottomBar_;
  Subscriptions subscriptions_;
};
