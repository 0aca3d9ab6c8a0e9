#include <benchmark/benchmark.h>

#include "map/testing/test_town.h"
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
}
BENCHMARK(BuildingTheMap)->Unit(benchmark::kMillisecond);

// The finished town without a graphics card: at the camp, on the hill by night, under the board.
void AFrameOfTheTown(benchmark::State& state, float height, bool isSeen) {
  ShellSettings settings;
  settings.assetFolders = {"assets", "build/assets"};
  settings.device.cacheFolder = "build/cache";
  settings.display = ShellSettings::Display::Hidden;
  settings.size = {1080, 1920};
  Shell shell(settings);
  TestTown town(shell.GetEngine());
  town.RestoreUpTo(30);
  town.LookAt(height);
  if (!isSeen) town.cameras.SwapToUICamera();
  for (auto _ : state) shell.Step();
  town.map->GetObject().Destroy();
}
BENCHMARK_CAPTURE(AFrameOfTheTown, Camp, 1920, true)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AFrameOfTheTown, Hill, 960, true)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AFrameOfTheTown, UnderTheBoard, 1920, false)->Unit(benchmark::kMillisecond);

}  // namespace
