/*
 * Times frames of a filled board after a drag and a wait, and reports the allocations summed over
 * all iterations.
 */
#include <benchmark/benchmark.h>

#include "base/testing/counted_allocations.h"
#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"

namespace {

// Held to no allocation at all.
void FrameInWhichNothingHappens(benchmark::State& state) {
  TestBoard board;
  board.UseFirstLayout();
  board.Start();
  board.Fill(BoardItemIds::kBolt);
  board.Pointer().Drag({4, 2}, {4, 3});
  board.Wait(1);

  long allocated = 0;
  for (auto _ : state) {
    // Counted as a difference, so what the setup above has allocated stays out of it.
    const long before = allocations;
    board.Frames();
    allocated += allocations - before;
  }
  state.counters["allocations"] = static_cast<double>(allocated);
}
BENCHMARK(FrameInWhichNothingHappens);

}  // namespace
