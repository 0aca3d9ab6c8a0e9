#pragma once

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <ctime>

#include "platform/engine/drawing/painter_stroke.h"
#include "platform/engine/drawing/painter_texture.h"
#include "platform/engine/drawing/painter_view.h"

// What benchmarks compare the engine with. Both sides run in turn: on a busy machine only `share`
// counts, not the times.

// The painter's last frame once more, as a plain SDL program draws it: picture by picture.
inline void DrawInBareSdl(const Painter& painter) {
  SDL_Renderer* renderer = LifeOf(painter)->renderer;
  for (const Stroke& stroke : StrokesOf(painter)) PutStroke(renderer, stroke);
  SDL_RenderPresent(renderer);
}

inline void ShowEmptyFrame(const Painter& painter) {
  SDL_RenderClear(LifeOf(painter)->renderer);
  SDL_RenderPresent(LifeOf(painter)->renderer);
}

inline double SecondsOf(const auto& work, clockid_t clock) {
  timespec begin, end;
  clock_gettime(clock, &begin);
  work();
  clock_gettime(clock, &end);
  return static_cast<double>(end.tv_sec - begin.tv_sec) +
         1e-9 * static_cast<double>(end.tv_nsec - begin.tv_nsec);
}

// Reports the time of `ours`: what this thread has worked, unless another clock is named.
inline void Compare(benchmark::State& state, double limit, const auto& ours, const auto& bare,
                    clockid_t clock = CLOCK_THREAD_CPUTIME_ID) {
  ours();
  bare();  // what a driver does only once is no part of a frame
  double seconds = 0;
  double bareSeconds = 0;
  for (auto _ : state) {
    const double now = SecondsOf(ours, clock);
    state.SetIterationTime(now);
    seconds += now;
    bareSeconds += SecondsOf(bare, clock);
  }
  state.counters["share"] = seconds / bareSeconds;
  state.counters["limit"] = limit;
}
