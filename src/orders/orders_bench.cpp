#include <benchmark/benchmark.h>

#include "orders/choice/order_item_selector.h"
#include "orders/testing/test_orders.h"

namespace {

// Late in the game: five cards, full buffers, every generator.
void StartLateOrders(TestOrders& orders) {
  orders.SkipScript();
  orders.CompleteQuests(22);
  orders.StartBoard();
  for (const int generator : {100004, 103004, 106003, 109002, 112002}) orders.Give(generator);
  orders.Start();
  orders.Pass(300);
}

// Held to 1 ms.
void ChooseTheItemsOfAnOrder(benchmark::State& state) {
  TestOrders orders;
  StartLateOrders(orders);
  auto& selector = orders.Get<OrderItemSelector>();
  for (auto _ : state) benchmark::DoNotOptimize(selector.SelectOrderItems(2400, 6000));
}
BENCHMARK(ChooseTheItemsOfAnOrder)->Unit(benchmark::kMillisecond);

// Held to 1 ms, with the three changes that set the next merge up.
void MergeAnItemThatAnOrderWants(benchmark::State& state) {
  TestOrders orders;
  StartLateOrders(orders);
  const int half = orders.Shown().back()->ItemObjectives().front() - 1;
  for (auto _ : state) {
    orders.board.Put({4, 0}, half);
    orders.board.Put({4, 1}, half);
    orders.board.Drop({4, 0}, {4, 1});
    for (const BoardEntryModel& cell : orders.Get<BoardGrid>()) {
      if (cell.Position().x > 0 && cell.HasItem()) orders.board.Clear(cell.Position());
    }
  }
}
BENCHMARK(MergeAnItemThatAnOrderWants)->Unit(benchmark::kMillisecond);

}  // namespace
