#include <benchmark/benchmark.h>

#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"

// One frame of the map after twelve quests. Where their acts have played in this run, with every
// screen of the story, it must cost no more than where none has.
static void AFrameBetweenActs(benchmark::State& state, int questsPlayed) {
  constexpr int kQuests = 12;
  TestGame game;
  TownMoves town(game);
  town.StartAfter(kQuests - questsPlayed);
  town.EarnCoins(questsPlayed > 0 ? 20'000 : 0);
  for (int i = 0; i < questsPlayed; ++i) town.PayQuest();
  game.journey.Wait(5);
  for (auto _ : state) game.Engine().Frame();
}
BENCHMARK_CAPTURE(AFrameBetweenActs, NonePlayed, 0)
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(3000);
BENCHMARK_CAPTURE(AFrameBetweenActs, NinePlayed, 9)
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(3000);
