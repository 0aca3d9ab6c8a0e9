/*
 * Times two costs on a 63-cell grid: a whole engine frame in which nothing is changed, and a
 * rebuild of the board's layout that is asked for on each pass.
 */
#include <benchmark/benchmark.h>

#include "platform/engine/engine.h"
#include "platform/engine/layout/layout.h"

// A board of 63 cells with a row of 4 marks each.
struct LaidOutBoard {
  LaidOutBoard() {
    auto& grid = board.Add<LayoutGroup>();
    grid.SetKind("grid");
    grid.columns = 7;
    for (int i = 0; i < 63; ++i) {
      Object& cell = board.AddChild("cell");
      cell.size = {120, 120};
      cell.Add<LayoutGroup>().gap = {2, 2};
      for (int mark = 0; mark < 4; ++mark) cell.AddChild("mark").size = {20, 20};
    }
    // Runs before the timed loops start, so setting up and arranging the new board is not
    // measured.
    for (int i = 0; i < 3; ++i) engine.Frame();
  }

  Engine engine{{}};
  Object& board = engine.stage.Root().AddChild("board");
};

static void BM_LayoutFrameWithoutChanges(benchmark::State& state) {
  LaidOutBoard board;
  for (auto _ : state) board.engine.Frame();
}
BENCHMARK(BM_LayoutFrameWithoutChanges);

static void BM_LayoutRebuild(benchmark::State& state) {
  LaidOutBoard board;
  for (auto _ : state) RebuildLayout(board.board);
}
BENCHMARK(BM_LayoutRebuild);
