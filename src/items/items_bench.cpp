/*
 * Measures the cost of a frame on a full board while its generators recharge, and fails when those
 * frames allocate memory.
 */
#include <benchmark/benchmark.h>

#include "base/testing/counted_allocations.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/generators/source_item_model.h"
#include "items/testing/test_items.h"

// One frame of 20 recharging generators, three hens and a Drum: 0.02 ms at most.
static void RechargingBoard(benchmark::State& state) {
  TestItems game;
  game.Start();
  game.Fill(Items::kBolt);
  // Seven to a row, the last at {3, 1} since 22 = 3 * 7 + 1, which leaves {3, 3} for the Drum.
  for (int i = 0; i < 23; ++i) {
    auto* source = SourceOf(game.Put({i / 7, i % 7}, i < 20 ? Items::kToolbox : Items::kHen));
    source->EmptyCharges();
    source->ResetRechargeTimer();
  }
  game.Put({3, 3}, Items::kDrum).Part<SourceAcceleratorItemModel>()->Activate();
  game.Wait(2);

  long allocated = 0;
  for (auto _ : state) {
    // Taken around the frames alone, so allocations of the setup do not count.
    const long before = allocations;
    game.Frames();
    allocated += allocations - before;
  }
  state.counters["allocations"] = static_cast<double>(allocated);
  if (allocated > 0) state.SkipWithError("recharging allocates");
}
BENCHMARK(RechargingBoard)->Iterations(20'000)->Unit(benchmark::kMicrosecond);
