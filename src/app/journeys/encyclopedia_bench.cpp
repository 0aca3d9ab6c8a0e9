#include <benchmark/benchmark.h>

#include "app/testing/list_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "items/encyclopedia/encyclopedia_model.h"

// A find is claimed on an open list of all that the main board has, and the next frame shows it.
// That is to take 2 ms at most.
static void ClaimOnALongList(benchmark::State& state) {
  TestGame game;
  ListMoves list(game);
  game.Start();
  StoryMoves(game).SkipActs();
  list.Read();
  for (const int item : list.Items()) list.Find(item);
  auto& model = game.Get<EncyclopediaModel>();
  model.Open();
  game.journey.Wait(1);
  size_t next = 0;
  for (auto _ : state) {
    model.Claim(0, list.Items()[next++]);
    game.Engine().Frame();
  }
}
BENCHMARK(ClaimOnALongList)->Unit(benchmark::kMicrosecond)->Iterations(100);
