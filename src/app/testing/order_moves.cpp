/*
 * Plays orders through the real bar: it puts items on the board, waits for the card and taps its
 * button. Deliver() runs the whole path, and its steps can also be called alone. Waits have a
 * limit, and where a card fails to come, get ready or leave, an Error says so.
 */
#include "app/testing/order_moves.h"

#include "app/testing/test_game.h"
#include "orders/view/order_manager_controller.h"
#include "orders/view/order_manager_view.h"

std::vector<OrderPtr> OrderMoves::Orders() {
  return game_.Get<IOrderManagerModel>().ActiveOrders();
}

std::vector<int> OrderMoves::CardIds() {
  std::vector<int> ids;
  for (const OrderView* card : game_.Get<OrderManagerView>().GetActiveOrderViews()) {
    ids.push_back(card->Id());
  }
  return ids;
}

OrderView& OrderMoves::CardOf(const IOrderModel& order) {
  const auto& bar = game_.Get<OrderManagerController>();
  if (!game_.journey.WaitUntil([&] { return bar.FindCard(order.InstanceId()); }, 3)) {
    throw Error(fmt::format("order {} has no card", order.Id()));
  }
  // Looked up once more, because the wait tells only whether a card was found.
  return bar.FindCard(order.InstanceId())->View();
}

Vec2Int OrderMoves::Give(int itemId) {
  // Empty cells are taken in the order of the grid, and the position is returned so that the
  // caller can find the item again.
  for (const BoardEntryModel& cell : game_.Get<BoardGrid>()) {
    if (cell.HasItem()) continue;
    Put(cell.Position(), itemId);
    return cell.Position();
  }
  throw Error("the board is full");
}

void OrderMoves::GiveWhatIsMissing(const IOrderModel& order) {
  for (const auto& [itemId, count] : order.MissingItems()) {
    for (int i = 0; i < count; ++i) Give(itemId);
  }
}

void OrderMoves::TapComplete(const IOrderModel& order) {
  // CardOf() has a wait of its own, so a late card and a button that is late on its card fail with
  // different messages.
  Object& button = CardOf(order).CompleteButton();
  if (!game_.journey.WaitUntil([&] { return button.IsActiveInHierarchy(); }, 3)) {
    throw Error(fmt::format("the card of order {} is not ready", order.Id()));
  }
  game_.journey.Wait(0.4);  // it glides to the front
  // Scrolling comes before the centre is read, for it may move the button; the tap reads the
  // position afresh.
  game_.Get<OrderManagerView>().ScrollView().Show(button);
  // It may have come just where he delivered the last one.
  game_.journey.WaitUntil([&] { return !game_.Engine().input.IsEcho(button.WorldCenter()); }, 3);
  game_.journey.Tap(button.WorldCenter());
}

void OrderMoves::Deliver(const IOrderModel& order) {
  // Kept as a copy, so that the last wait need not ask the order after it has been delivered.
  const OrderInstanceId delivered = order.InstanceId();
  GiveWhatIsMissing(order);
  TapComplete(order);
  const auto& bar = game_.Get<OrderManagerController>();
  if (!game_.journey.WaitUntil([&] { return !bar.FindCard(delivered); }, 3)) {
    throw Error("a delivered order stays on the bar");
  }
}
