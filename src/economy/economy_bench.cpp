/*
 * Measures a frame in which countdowns run but none ends, and fails if that frame allocates
 * memory.
 */
#include <benchmark/benchmark.h>

#include <deque>

#include "base/testing/counted_allocations.h"
#include "economy/testing/test_purse.h"

// One tick of 20 timers and of the recharge, with nothing due.
static void IdleTimers(benchmark::State& state) {
  TestPurse purse;
  (void)purse.energy.Consume(50);
  // Both are deques, as growth at the end leaves their elements in place and references to them
  // valid.
  std::deque<ResetTypeData> saved(20);
  std::deque<ResetTypeContainer> timers;
  Subscriptions countdowns;
  for (ResetTypeData& data : saved) {
    ResetTypeContainer& timer = timers.emplace_back(purse.runner, purse.clock, data);
    countdowns +=
        timer.OnTimeValueChanged.Subscribe([](TimeSpan left) { benchmark::DoNotOptimize(left); });
    timer.UpdateResetTypes({ResetType::MidnightReset});
  }

  long allocated = 0;
  for (auto _ : state) {
    const long before = allocations;
    // Half a second is also the tick of the energy recharge, so its coroutine wakes in each pass.
    purse.frames.Advance(0.5);
    purse.routines.Step(RoutinePhase::Frame);
    allocated += allocations - before;
  }
  state.counters["allocations"] = static_cast<double>(allocated);
  if (allocated > 0) state.SkipWithError("idle timers allocate");
}
BENCHMARK(IdleTimers)->Unit(benchmark::kMicrosecond);
