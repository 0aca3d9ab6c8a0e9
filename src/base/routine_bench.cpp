/*
 * Measures one frame's three scheduler steps over 2,000 routines that stay waiting, so the cost is
 * that of asking each whether it is due.
 */
#include "base/routine.h"

#include <benchmark/benchmark.h>

#include "base/coroutine_runner.h"

namespace {

// At 1/60 s a frame one wait lasts 6e10 frames.
Routine WaitLong() {
  while (true) co_await Seconds(1e9);
}

// Most routines wait: a frame must not notice 2,000 of them (0.05 ms).
void FrameWithWaitingRoutines(benchmark::State& state) {
  FrameClock clock;
  RoutineScheduler scheduler(clock);
  CoroutineRunner runner(scheduler, "benchmark");
  for (int i = 0; i < 2000; ++i) runner.StartCoroutine(WaitLong());
  for (auto _ : state) {
    clock.Advance(1.0 / 60);
    for (const auto phase :
         {RoutinePhase::FixedStep, RoutinePhase::Frame, RoutinePhase::EndOfFrame}) {
      scheduler.Step(phase);
    }
  }
}
BENCHMARK(FrameWithWaitingRoutines);

}  // namespace
