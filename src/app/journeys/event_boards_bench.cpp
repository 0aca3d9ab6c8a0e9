/*
 * Measures how long one scroll of a full event board takes, together with whatever listens to it.
 * Each pass resets the progress, empties the reward box and fills the free cells with the clock
 * stopped, then times a single raise of the scrolling relay.
 */
#include <benchmark/benchmark.h>

#include "app/testing/live_event_moves.h"
#include "app/testing/order_moves.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board/reward_box/reward_inventory_model.h"
#include "liveops/kinds/new_board/event_board_relays.h"
#include "liveops/kinds/new_board/new_board_participation.h"

namespace {

constexpr int kAttic = 20, kDie = 310000;

// The rows of the Attic move up by two, with all 49 cells full, the panel around them and all who
// listen.
void BoardScroll49Cells(benchmark::State& state) {
  TestGame game;
  game.clock.Advance(TimeSpan::FromDays(11));
  OpenToEverybody(game, 2000);
  game.Start();
  OrderMoves board(game);
  game.Get<IBoardChangeModel>().TryChangeBoard(kAttic);
  board.Rest();

  BoardScrollingData* progress = nullptr;
  // The cast picks out the event that has a board of its own. The pointer leads into the live data
  // of the game, so the reset in the loop is what the game itself sees.
  for (auto& [uid, event] : game.Get<LiveOpsManagerData>().activeLiveOps) {
    auto* record = dynamic_cast<LiveOpsNewBoardParticipationData*>(event->participationData.Get());
    if (record) progress = &record->boardScrollingData;
  }
  auto& box = game.Get<RewardInventoryModel>();
  for (auto _ : state) {
    state.PauseTiming();
    *progress = {};
    while (box.HasItems()) {
      board.Clear({0, 0});
      (void)box.Remove();
    }
    for (const BoardEntryModel& cell : game.Get<BoardGrid>()) {
      if (!cell.HasItem()) board.Put(cell.Position(), kDie);
    }
    board.Settle();
    state.ResumeTiming();
    game.Get<LiveOpsDebuggerHelperModel>().OnBoardEventScrolling.Raise();
    benchmark::DoNotOptimize(progress->rowsScrolled);
  }
  // Progress is reset in each pass, so this tells of the last one. Without it, a raise that moves
  // nothing would pass for a very fast scroll.
  if (progress->rowsScrolled == 0) state.SkipWithError("nothing has moved");
  state.SetLabel("limit: 3 ms");
}
BENCHMARK(BoardScroll49Cells)->Iterations(50)->Unit(benchmark::kMillisecond);

}  // namespace
