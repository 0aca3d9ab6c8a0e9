/*
 * Measures a single merge in a running game whose board is full of equal items.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "board/board.h"
#include "board/testing/board_item_ids.h"

namespace {

// Held to 1 ms: on the open, full board of the real game, with everybody who listens.
void MergeOnAFullBoard(benchmark::State& state) {
  TestGame game;
  game.Start();
  BoardScreenMoves board(game);
  board.Open();
  for (const auto& entry : game.Get<BoardGrid>())
    board.Put(entry.Position(), BoardItemIds::kCandle);

  // Only the move is timed, by hand. Refilling the two cells and playing the frames that follow
  // stay outside the measurement, so each of the 200 rounds begins with the same full board.
  for (auto _ : state) {
    const auto start = std::chrono::steady_clock::now();
    game.Get<IBoardModel>().Move(board.At({4, 2}), board.At({4, 3}));
    const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
    state.SetIterationTime(taken.count());

    board.Put({4, 2}, BoardItemIds::kCandle);
    board.Put({4, 3}, BoardItemIds::kCandle);
    game.journey.Frames();
  }
}
BENCHMARK(MergeOnAFullBoard)->UseManualTime()->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace
