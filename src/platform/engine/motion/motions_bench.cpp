/*
 * Measures whole engine frames under two loads: many objects of which few move, and many routines
 * that only wait. The setup stands outside the timed loop.
 */
#include "platform/engine/motion/motions.h"

#include <benchmark/benchmark.h>

#include "platform/engine/engine.h"

// One frame of a screen of 5,000 objects, of which so many move.
static void FrameWithMotions(benchmark::State& state) {
  Engine engine{{}};
  std::vector<Object*> objects;
  for (int i = 0; i < 500; ++i) {
    Object& cell = engine.stage.Root().AddChild("cell");
    for (int part = 0; part < 9; ++part) objects.push_back(&cell.AddChild("part"));
  }
  for (int i = 0; i < state.range(0); ++i) {
    // Endless rounds keep the load equal in each measured frame. Every hundredth of the 4,500
    // parts moves, so the argument may be 45 at most.
    engine.motions.Move(*objects[i * 100], {50, 50}, 1, {.rounds = -1, .loop = TweenLoop::Yoyo});
  }
  for (auto _ : state) engine.Frame();
}
BENCHMARK(FrameWithMotions)->Arg(0)->Arg(30);

static Routine WaitForever() {
  for (;;) co_await Seconds(1e9);
}

static void TwoThousandWaitingRoutines(benchmark::State& state) {
  Engine engine{{}};
  CoroutineRunner runner(engine.routines, "bench");
  for (int i = 0; i < 2000; ++i) runner.StartCoroutine(WaitForever());
  for (auto _ : state) engine.Frame();
  state.SetLabel("limit: 0.05 ms");
}
BENCHMARK(TwoThousandWaitingRoutines)->Unit(benchmark::kMillisecond);
