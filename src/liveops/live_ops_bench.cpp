/*
 * Times two heavy moments of live events: opening a card pack, and the first start of a race after
 * a night away. Settings and models are prepared outside the measured time, so that a single call
 * is timed, GenerateCardsFromPackage or Start.
 */
#include <benchmark/benchmark.h>

#include <fstream>

#include "liveops/kinds/collection/album.h"
#include "liveops/settings/live_ops_settings.h"
#include "liveops/testing/test_race.h"

namespace {

// As it is shipped.
LiveOpsProgressionSettings Album() {
  // Relative to the working directory, so this has to run from the one that holds assets.
  std::ifstream file("assets/Settings/Remote/live-ops-balance-catalog-settings-1900.json");
  const std::string json{std::istreambuf_iterator<char>(file), {}};
  return FromJson<LiveOpsTemplateBalanceCatalogSettings>(json).entries->front().progressionSettings;
}

// Held to 1 ms: four pictures, drawn, counted and paid.
void OpenAnEnvelope(benchmark::State& state) {
  const LiveOpsProgressionSettings json = Album();
  const auto& settings = *json.As<LiveOpsCardCollectionProgressionSettings>();
  LiveOpsCardCollectionProgressionData data;
  RandomProvider random(1);
  TestPurse purse;
  CollectionAlbumModel album(settings, data, random, purse.rewards, purse.analytics);
  const CardPackSettings& largest = settings.packCatalogSettings.packs.back();
  for (auto _ : state) benchmark::DoNotOptimize(album.GenerateCardsFromPackage(largest));
}
BENCHMARK(OpenAnEnvelope)->Unit(benchmark::kMicrosecond);

// Held to 1 ms: the first look at a race in the morning.
void RivalsCatchUpANight(benchmark::State& state) {
  const std::string settings = RaceAgainst({7, 13, 21, 30, 44});
  TestRace evening(settings);
  evening.contest->Start();
  // Taken once, after the evening's Start, so that each iteration wakes up to the same race.
  const LiveOpsData record = RecordOf(evening);
  for (auto _ : state) {
    state.PauseTiming();
    auto morning = std::make_unique<TestRace>(settings, record);
    morning->purse.clock.Advance(TimeSpan::FromHours(12));
    state.ResumeTiming();
    morning->contest->Start();
    state.PauseTiming();
    // Destroyed by hand while the timer is paused; left to the end of the scope, its destructor
    // would be timed too.
    morning.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(RivalsCatchUpANight)->Unit(benchmark::kMicrosecond);

}  // namespace
