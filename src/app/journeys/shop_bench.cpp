/*
 * Measures the shop inside the whole game: opening it, a frame with it open or closed, and
 * renewing its stock. The limits stand in the labels for the reader; nothing here enforces them.
 */
#include <benchmark/benchmark.h>

#include "app/testing/shop_moves.h"
#include "base/testing/counted_allocations.h"
#include "shop/sales/flash_sale_refresher.h"
#include "shop/shop.h"

// Toast's shop in the real game; nothing is drawn.

namespace {

void OpenShop(benchmark::State& state) {
  TestGame game;
  ShopMoves shop{game};
  shop.StartAfter(12);
  // One opening before the measurement takes the cost of the first time out of it.
  if (state.range(0) == 0) {  // later
    shop.Open();
    shop.Close();
  }
  for (auto _ : state) {
    game.Get<IShopModel>().Open();
    game.journey.GetShell().Step(1 / 60.0);
  }
  state.SetLabel("limit: 100 ms the first time, later 16");
}
// A single iteration, because the loop does not close the shop: a second round would measure one
// that is already open.
BENCHMARK(OpenShop)->ArgName("first")->Arg(1)->Arg(0)->Iterations(1)->Unit(benchmark::kMillisecond);

// Its signs count minutes, so most frames change nothing.
void OpenShopFrame(benchmark::State& state) {
  TestGame game;
  ShopMoves shop{game};
  shop.StartAfter(12);
  if (state.range(0) > 0) shop.Open();
  game.journey.Wait(65);  // between two reports of play time, which allocate
  int framesThatAllocate = 0;
  for (auto _ : state) {
    const long before = allocations;
    game.journey.GetShell().Step(1 / 60.0);
    // Adds one for a frame with any change of the counter, so this counts frames and not
    // allocations.
    framesThatAllocate += allocations != before;
  }
  state.counters["framesThatAllocate"] = framesThatAllocate;
  state.SetLabel("limit: 0.01 ms more with the shop open");
}
BENCHMARK(OpenShopFrame)
    ->ArgName("open")
    ->Arg(0)
    ->Arg(1)
    ->Iterations(360)
    ->Unit(benchmark::kMillisecond);

void NewStock(benchmark::State& state) {
  TestGame game;
  ShopMoves{game}.StartAfter(12);
  for (auto _ : state) game.Get<FlashSaleRefresher>().ForceRefresh();
  state.SetLabel("limit: 1 ms");
}
BENCHMARK(NewStock)->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
