#include <benchmark/benchmark.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "base/testing/counted_allocations.h"
#include "economy/energy/energy.h"
#include "hints/helper_indicator_manager.h"

// One frame of the board under its bars, in which nothing happens. Where energy is missing, the
// countdown changes once a second.
static void IdleBars(benchmark::State& state) {
  TestGame game;
  game.Start();
  StoryMoves(game).SkipActs();
  BoardScreenMoves(game).Open();
  game.Get<HelperIndicatorManager>().SetActive(false);
  (void)game.Get<IEnergyModel>().Consume(static_cast<int>(state.range(0)));
  game.journey.Wait(65);  // between two reports of play time, which allocate

  long framesThatAllocate = 0;
  for (auto _ : state) {
    const long before = allocations;
    game.Engine().Frame();
    framesThatAllocate += allocations > before;
  }
  state.counters["frames that allocate"] = static_cast<double>(framesThatAllocate);
  if (state.range(0) == 0 && framesThatAllocate > 0) state.SkipWithError("idle bars allocate");
}
BENCHMARK(IdleBars)
    ->ArgName("missing")
    ->Arg(0)
    ->Arg(50)
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(600);
