#include <benchmark/benchmark.h>

#include <chrono>

#include "base/testing/temporary_folder.h"
#include "persistence/testing/save_machine.h"

// A megabyte of what a save mostly holds: cells with items, their counters and dates.
struct ItemOfBench {
  int type = {};
  int level = {};
  std::optional<int> charges = {};
  DateTime refillsAt = {};
  std::vector<int> drops = {};
  static constexpr auto fields =
      Fields(Field{"type", &ItemOfBench::type}, Field{"level", &ItemOfBench::level},
             Field{"charges", &ItemOfBench::charges}, Field{"refillsAt", &ItemOfBench::refillsAt},
             Field{"drops", &ItemOfBench::drops});
};
struct BoardData {
  std::vector<ItemOfBench> items = {};
  OrderedMap<int, int> counters = {};
  static constexpr auto fields =
      Fields(Field{"items", &BoardData::items}, Field{"counters", &BoardData::counters});
};

namespace {
// Half of it is known to this program, or nothing at all.
void FillWithMegabyte(GameSaveData& save, bool isKnown) {
  GameContextData& map = GameContextDataProvider(save).GetOrCreateGameContextData(MapId::Map0);
  BoardData board;
  for (int i = 0; i < 9000; ++i) {
    board.items.push_back({i % 400,
                           i % 12,
                           i % 3 ? std::optional(i % 5) : std::nullopt,
                           DateTime(2024, 5, 1 + i % 28, i % 24, 0, 0, DateTimeKind::Utc),
                           {i, i + 1, 3}});
    board.counters[i * 1000] = i;
  }
  if (isKnown) {
    map.indexedBoardContextDatas.At(0).boardData = board;
  } else {
    map.indexedBoardContextDatas.At(0).rewardInventoryData.JsonToFill() = JsonValue::Of(board);
  }
}

// What a flush costs the main thread; the rest is done by a worker.
void FlushMegabyte(benchmark::State& state) {
  const TemporaryFolder folder;
  SaveMachine game(folder.Path());
  game.Start();
  FillWithMegabyte(game.Save(), state.range(0));
  for (auto _ : state) {
    const auto begin = std::chrono::steady_clock::now();
    const Task<bool> flush = game.persistence.Flush(false);
    state.SetIterationTime(
        std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
    if (!game.Wait(flush)) state.SkipWithError("not written");
  }
  state.counters["bytes"] = static_cast<double>(game.persistence.SaveFile()->ToText().size());
  state.SetLabel("limit: 2 ms");
}
BENCHMARK(FlushMegabyte)
    ->ArgName("known")
    ->Arg(0)
    ->Arg(1)
    ->UseManualTime()
    ->Iterations(200)  // the time that counts is a small part of each
    ->Unit(benchmark::kMillisecond);

// What an action of the player costs when it changes one item of a megabyte; all threads together.
void FlushChangeInMegabyte(benchmark::State& state) {
  const TemporaryFolder folder;
  SaveMachine game(folder.Path());
  game.Start();
  FillWithMegabyte(game.Save(), true);
  game.Wait(game.persistence.Flush(false));
  BoardData& board = *GameContextDataProvider(game.Save())
                          .GetOrCreateGameContextData(MapId::Map0)
                          .indexedBoardContextDatas.At(0)
                          .boardData;
  for (auto _ : state) {
    ++board.items[100].level;
    if (!game.Wait(game.persistence.FlushChanges())) state.SkipWithError("not written");
  }
  state.SetLabel("limit: 1 ms");
}
BENCHMARK(FlushChangeInMegabyte)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

void LoadMegabyte(benchmark::State& state) {
  const TemporaryFolder folder;
  SaveMachine game(folder.Path());
  game.Start();
  FillWithMegabyte(game.Save(), state.range(0));
  game.Wait(game.persistence.Flush(false));
  for (auto _ : state) game.Start();
}
BENCHMARK(LoadMegabyte)->ArgName("known")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
}  // namespace
