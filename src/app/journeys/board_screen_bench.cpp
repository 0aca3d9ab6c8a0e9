/*
 * Times a frame of the open board at rest and a single merge, both on a full board that
 * FillWithGenerators prepares.
 */
#include <benchmark/benchmark.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "base/testing/counted_allocations.h"
#include "board/board.h"
#include "board/cells/board_item_model.h"
#include "items/generators/source_item_model.h"

// The open board of the real game, with bars, orders and all who listen; nothing is drawn.

namespace {

// Fills 9 rows of 7, generators first: with 20 of them index 19 lands in {2, 5} and index 20 is
// the first plain item. They are emptied and their timers set anew so that they recharge while
// frames are measured.
void FillWithGenerators(BoardScreenMoves& board, int generators) {
  board.StartOnAnEmptyBoard();
  for (int index = 0; index < 63; ++index) {
    const Vec2Int cell = {index / 7, index % 7};
    BoardItemModel& item = board.Put(cell, index < generators ? 100002 : 101000 + index % 8);
    if (index >= generators) continue;
    SourceOf(item)->EmptyCharges();
    SourceOf(item)->ResetRechargeTimer();
  }
  board.Tap({0, 0});
  board.Rest();
}

void BoardFrame(benchmark::State& state) {
  TestGame game;
  BoardScreenMoves board(game);
  FillWithGenerators(board, static_cast<int>(state.range(0)));
  game.SaveNow();
  int framesThatAllocate = 0;
  for (auto _ : state) {
    const long before = allocations;
    game.journey.GetShell().Step(1 / 60.0);
    // Counts the frames in which the counter moved, not the allocations.
    framesThatAllocate += allocations != before;
  }
  state.counters["framesThatAllocate"] = framesThatAllocate;
  state.SetLabel("limit: 0.1 ms; no allocation while nothing changes");
}
// Six seconds: after eight without a touch a hint begins.
BENCHMARK(BoardFrame)
    ->ArgName("recharging")
    ->Arg(0)
    ->Arg(20)
    ->Iterations(360)
    ->Unit(benchmark::kMillisecond);

void BoardMerge(benchmark::State& state) {
  TestGame game;
  BoardScreenMoves board(game);
  FillWithGenerators(board, 0);
  for (auto _ : state) {
    // Putting the pair back overwrites the last merge's result and stays outside the measured
    // time.
    state.PauseTiming();
    board.Put({4, 2}, 101000);
    board.Put({4, 3}, 101000);
    game.journey.Frames();
    state.ResumeTiming();
    game.Get<IBoardModel>().Move(board.At({4, 2}), board.At({4, 3}));
  }
  state.SetLabel("limit: 1 ms");
}
BENCHMARK(BoardMerge)->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace
