/*
 * Times the JSON code on one generated save: writing it, reading it back, copying it, and carrying
 * it through JsonValue instead of the records. The records list their fields so that ToJson and
 * FromJson can work on them. Each benchmark prepares its input before the loop, so the loop times
 * only the conversion or the copy.
 */
#include <benchmark/benchmark.h>

#include "base/json.h"
#include "base/json_value.h"

// A megabyte of what a save mostly holds: cells with items, counters, dates and small dictionaries.
namespace {
struct ItemOfBench {
  int type = {};
  int level = {};
  std::optional<int> charges = {};
  long long refillsAt = {};
  bool isLocked = {};
  bool operator==(const ItemOfBench&) const = default;
  static constexpr auto fields =
      Fields(Field{"type", &ItemOfBench::type}, Field{"level", &ItemOfBench::level},
             Field{"charges", &ItemOfBench::charges}, Field{"refillsAt", &ItemOfBench::refillsAt},
             Field{"isLocked", &ItemOfBench::isLocked});
};

struct CellOfBench {
  Vec2Int place = {};
  std::string id = {};
  ItemOfBench item = {};
  std::vector<int> drops = {};
  float weight = {};
  bool operator==(const CellOfBench&) const = default;
  static constexpr auto fields =
      Fields(Field{"place", &CellOfBench::place}, Field{"id", &CellOfBench::id},
             Field{"item", &CellOfBench::item}, Field{"drops", &CellOfBench::drops},
             Field{"weight", &CellOfBench::weight});
};

struct SaveOfBench {
  std::vector<CellOfBench> cells = {};
  OrderedMap<int, int> counters = {};
  bool operator==(const SaveOfBench&) const = default;
  static constexpr auto fields =
      Fields(Field{"cells", &SaveOfBench::cells}, Field{"counters", &SaveOfBench::counters});
};

SaveOfBench Megabyte() {
  SaveOfBench save;
  for (int i = 0; i < 6400; ++i) {
    // The remainders vary the cells: cell 10 stands at {3, 1}, has level 10 and charges 0 and is
    // locked, while cell 9 has no charges at all. The quotes in the id need escapes, and refillsAt
    // lies beyond the range in which a double holds every whole number.
    save.cells.push_back({{i % 7, i / 7 % 9},
                          "cell \"" + std::to_string(i) + "\"",
                          {i % 400, i % 12, i % 3 ? std::optional(i % 5) : std::nullopt,
                           5250000000000000000 + i, i % 5 == 0},
                          {i, i + 1, 3},
                          0.1f * static_cast<float>(i)});
    save.counters[i * 1000] = i;
  }
  return save;
}

void WriteMegabyte(benchmark::State& state) {
  const SaveOfBench save = Megabyte();
  for (auto _ : state) benchmark::DoNotOptimize(ToJson(save));
  // The size comes from one more conversion after the timed loop; it is the same for each round,
  // because save does not change.
  state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(ToJson(save).size()));
  state.SetLabel("limit: 3 ms");
}
BENCHMARK(WriteMegabyte)->Unit(benchmark::kMillisecond);

void ReadMegabyte(benchmark::State& state) {
  const std::string text = ToJson(Megabyte());
  for (auto _ : state) benchmark::DoNotOptimize(FromJson<SaveOfBench>(text));
  state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(text.size()));
  state.SetLabel("limit: 3 ms");
}
BENCHMARK(ReadMegabyte)->Unit(benchmark::kMillisecond);

void CopyMegabyte(benchmark::State& state) {
  const SaveOfBench save = Megabyte();
  // Each round also pays for destroying the copy, which ends with the statement.
  for (auto _ : state) benchmark::DoNotOptimize(SaveOfBench(save));
}
BENCHMARK(CopyMegabyte)->Unit(benchmark::kMillisecond);

void CopyMegabyteOfAnyJson(benchmark::State& state) {
  const auto save = FromJson<JsonValue>(ToJson(Megabyte()));
  for (auto _ : state) benchmark::DoNotOptimize(JsonValue(save));
}
BENCHMARK(CopyMegabyteOfAnyJson)->Unit(benchmark::kMillisecond);

void CarryMegabyte(benchmark::State& state) {
  const std::string text = ToJson(Megabyte());
  for (auto _ : state) benchmark::DoNotOptimize(ToJson(FromJson<JsonValue>(text)));
}
BENCHMARK(CarryMegabyte)->Unit(benchmark::kMillisecond);
}  // namespace
