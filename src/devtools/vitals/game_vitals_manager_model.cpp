/*
 * Measures the frame rate once per real second and averages it separately for open and closed
 * board, while memory is read from the allocator on request. HandleMapStarted begins the sampling
 * and Stop ends it; the samples taken so far remain.
 */
#include "devtools/vitals/game_vitals_manager_model.h"

#include <malloc.h>

#include <cmath>
#include <numeric>

#include "options/game_global_settings.h"
#include "platform/engine/shell/shell.h"
#include "toolkit/clocks.h"

namespace {

constexpr size_t kMostSamples = GameGlobalSettings::GameVitals::FPS_SAMPLES_CAPACITY;
constexpr float kMegabyte = 1 << 20;

}  // namespace

// What the allocator has taken from the system, and what of it is in use.
float GameVitalsManagerModel::ReservedMemoryInMb() const {
  const auto memory = mallinfo2();
  // Large blocks are mapped outside the arena and counted in hblkhd, so both sums include them.
  return static_cast<float>(memory.arena + memory.hblkhd) / kMegabyte;
}

float GameVitalsManagerModel::AllocatedMemoryInMb() const {
  const auto memory = mallinfo2();
  return static_cast<float>(memory.uordblks + memory.hblkhd) / kMegabyte;
}

void GameVitalsManagerModel::HandleMapStarted() {
  const float frame = time_.UnscaledDeltaTime();
  // Gives a first estimate until there are samples: a frame of 0.02 seconds makes both averages
  // 50. The first sample of either kind then replaces its estimate.
  if (closed_.average == 0 && open_.average == 0 && frame > 0) {
    closed_.average = open_.average = static_cast<int>(std::nearbyint(1 / frame));
  }
  Continue();
}

void GameVitalsManagerModel::Continue() { sampling_.Start(Sample(*this)); }

Routine GameVitalsManagerModel::Sample(GameVitalsManagerModel& self) {
  while (true) {
    self.TakeSample();
    co_await RealSeconds(1);
  }
}

void GameVitalsManagerModel::TakeSample() {
  const float frame = time_.UnscaledDeltaTime();
  // A frame without length would divide by zero, and one after a rest says nothing about the
  // speed.
  if (frame > 0 && !shell_.HasRested()) (isBoardOpen_ ? open_ : closed_).Add(1 / frame);
}

void GameVitalsManagerModel::Samples::Add(float rate) {
  if (rates.size() < kMostSamples) {
    rates.reserve(kMostSamples);
    rates.push_back(rate);
  } else {
    rates[next] = rate;
  }
  // Moves on while the ring still fills, so it is back at 0, the oldest sample, when the ring is
  // full.
  next = (next + 1) % kMostSamples;
  const float sum = std::accumulate(rates.begin(), rates.end(), 0.0f);
  average = static_cast<int>(std::nearbyint(sum / static_cast<float>(rates.size())));
}
