#pragma once

#include <vector>

#include "app/testing/board_screen_moves.h"
#include "orders/order_model.h"

class OrderView;

// Plays the order bar of the open board.
class OrderMoves : public BoardScreenMoves {
 public:
  explicit OrderMoves(TestGame& game) : BoardScreenMoves(game), game_(game) {}

  std::vector<OrderPtr> Orders();  // from the left
  std::vector<int> CardIds();      // from the left, of what is shown
  OrderView& CardOf(const IOrderModel& order);

  Vec2Int Give(int itemId);  // on the first empty cell, without playing for it
  void GiveWhatIsMissing(const IOrderModel& order);
  void TapComplete(const IOrderModel& order);  // waits until its card is ready
  void Deliver(const IOrderModel& order);      // with whatever it takes, until its card has left

 private:
  TestGame& game_;
};
