/*
 * Measures with Google Benchmark how long it takes to build and restore the town, and what a frame
 * costs with the town in view or with the UI camera in its place. DrawnTown prepares the finished
 * town in a hidden shell before the timed part starts, so the frame benchmarks share one setup.
 */
#include <benchmark/benchmark.h>

#include "map/testing/test_town.h"
#include "map/view/scenery.h"
#include "platform/engine/drawing/testing/bare_sdl.h"
#include "platform/engine/shell/shell.h"

namespace {

void BuildingTheMap(benchmark::State& state) {
  Engine engine({"assets", "build/assets"});
  TestTown town(engine);
  for (auto _ : state) {
    town.Build();
    town.RestoreUpTo(30);
    engine.Frame();
  }
  state.SetLabel("limit: 100 ms");
}
BENCHMARK(BuildingTheMap)->Unit(benchmark::kMillisecond);

struct TownSight {
  float height = 0;
  bool isNight = false;
};

constexpr TownSight kCampByDay{1920, false};
constexpr TownSight kHillByNight{960, true};
constexpr double kCloudsAreInSight = 20;  // seconds
constexpr int kFrames = 600;

// The finished town without a graphics card.
class DrawnTown {
 public:
  explicit DrawnTown(TownSight sight) {
    town.RestoreUpTo(30);
    town.LookAt(sight.height);
    if (!sight.isNight) EndTheEvening();
    shell.Step();
    shell.Step(kCloudsAreInSight);
  }
  // The map goes first, while shell and town, which are destroyed after this body, still exist.
  ~DrawnTown() { town.map->GetObject().Destroy(); }

  // Must stay above town, which takes its engine: members are made in the order they are declared.
  Shell shell{Settings()};
  TestTown town{shell.GetEngine()};

 private:
  void EndTheEvening() const {
    for (const Shade* shade : town.map->World().Collect<Shade>()) {
      shade->GetObject().Parent()->SetActive(false);
    }
  }

  static ShellSettings Settings() {
    ShellSettings settings;
    settings.assetFolders = {"assets", "build/assets"};
    settings.device.cacheFolder = "build/cache";
    settings.display = ShellSettings::Display::Hidden;
    settings.size = {1080, 1920};
    return settings;
  }
};

void TownWithEverythingMoving(benchmark::State& state, TownSight sight) {
  DrawnTown drawn(sight);
  const Painter& painter = *drawn.shell.GetEngine().stage.painter;
  Compare(
      state, 0.15, [&] { drawn.shell.Step(); }, [&] { DrawInBareSdl(painter); });
}
// Runs a fixed 600 frames, and takes the time that the benchmark's code reports in place of the
// library's own clock.
BENCHMARK_CAPTURE(TownWithEverythingMoving, CampByDay, kCampByDay)
    ->UseManualTime()
    ->Iterations(kFrames)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(TownWithEverythingMoving, HillByNight, kHillByNight)
    ->UseManualTime()
    ->Iterations(kFrames)
    ->Unit(benchmark::kMillisecond);

void TownUnderTheBoard(benchmark::State& state) {
  DrawnTown drawn(kCampByDay);
  drawn.town.cameras.SwapToUICamera();
  for (auto _ : state) drawn.shell.Step();
}
BENCHMARK(TownUnderTheBoard)->Unit(benchmark::kMillisecond);

}  // namespace
