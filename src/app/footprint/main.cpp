// What the whole game takes of a machine, beside what it may take: footprint PROGRAM
// It needs a display; tools/footprint.sh gives it one.
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <thread>

#include "app/footprint/running_program.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/greetings.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "app/view/loading_scene.h"
#include "hud/view/bottom_bar_view.h"
#include "toolkit/view/splash_screen.h"

namespace {

constexpr char kPictures[] = "build/footprint";
constexpr double kMostMegabytes = 150;
constexpr int kQuests = 30;
constexpr int kCells = 63;
constexpr int kFamilies[] = {100, 101, 102, 103, 104, 105, 107, 108, 110};  // of things
constexpr int kDays = 20;
constexpr TimeSpan kLastSitting = TimeSpan::FromMinutes(20);
constexpr int kMostStarts = 5;

void Tell(std::string_view what, double figure, double limit, std::string_view unit) {
  fmt::print("{:<58}{:>7.2f} of {:>4} {:<3}{}\n", what, figure, limit, unit,
             figure > limit ? "  TOO MUCH" : "");
  std::fflush(stdout);
}

// From the first picture to the last quest, with a look at the screens beside the road.
class Tour {
 public:
  explicit Tour(TestGame& game) : game_(game) {}

  void Play() {
    game_.LeaveToLearn({});
    game_.playsOpening = true;
    board_.StartWithEverythingOpen();
    story_.ReadActs();
    town_.Settle();
    for (int quest = 1; quest <= kQuests; ++quest) {
      town_.EarnCoins(20'000);
      town_.PayQuest();
      if (quest % 3 == 0) VisitBoard(quest);
    }
    game_.Shot("map");
  }

 private:
  // Things of many families and levels, each of which shows its page.
  void VisitBoard(int turn) {
    board_.Open();
    for (int index = 0; index < kCells; ++index) {
      board_.Put({index / 7, index % 7}, kFamilies[index / 7] * 1000 + (index + turn) % 6);
    }
    for (int row = 0; row < std::ssize(kFamilies); ++row) {
      board_.Tap({row, turn % 7});
      LookBehind("itemInfo/info");
    }
    LookBehind("energy/pill");
    LookBehind("storage/body");
    game_.Shot("board");
    board_.Close();
    town_.Settle();
  }

  // Some buttons come later in the game, and a new generator's popup may take a tap.
  void LookBehind(const char* button) {
    board_.Rest();
    game_.journey.Wait(0.5);
    if (game_.journey.IsShown(button)) game_.journey.Press(button);
    board_.Rest();
  }

  TestGame& game_;
  StoryMoves story_{game_};
  TownMoves town_{game_};
  BoardScreenMoves board_{game_};
};

// The simulated player keeps some cells free.
void FillBoard(TestGame& game) {
  BoardMoves board(game);
  for (int index = 0; index < kCells; ++index) {
    const Vec2Int cell = {index / 7, index % 7};
    if (!board.At(cell).HasItem()) board.Put(cell, kFamilies[index % 9] * 1000 + index % 6);
  }
}

// The saves of a player whose third week ends now: the town is nearly restored, his board is full,
// and orders and events are on. Only the last evening is drawn. Whatever greets a player today has
// greeted him.
void PlayThreeWeeks(TestGame& game) {
  const auto begin = [&](TestGame& each, int day) {
    each.BeginAsStranger();
    const DateTime now = DateTimeProvider().UtcNow();
    each.clock.Advance(now - each.clock.UtcNow() - TimeSpan::FromDays(kDays - day) - kLastSitting);
  };
  {
    unsetenv("DUSKWARD_SHOTS");
    TestGame earlier;
    begin(earlier, 0);
    SimulatedPlayer player(earlier, kShopper);
    while (player.Days() < kDays) player.PlayDay();
    std::filesystem::copy(earlier.folder.Path("data"), game.folder.Path("data"),
                          std::filesystem::copy_options::recursive);
  }
  begin(game, kDays);
  SimulatedPlayer player(game, kShopper);
  player.PlaySitting();
  game.Start();
  FillBoard(game);
  player.PlaySitting();  // whose board is full for the first time learns of the back room

  bool isGreeted = true;
  for (int start = 0; isGreeted && start < kMostStarts; ++start) {
    game.wantsGreetings = true;
    game.Start();
    isGreeted = IsGreeted(game);
    game.wantsGreetings = false;
    TakeGreetings(game);
    FillBoard(game);
    game.Close();
  }
  if (isGreeted) throw Error("the player is greeted at each start");
}

// From a session without a map to one whose models, views and controllers have all started.
void MeasureBuildingTheMap(TestGame& game) {
  game.journey.Start();
  game.WaitUntil([&] { return game.Map() != nullptr; });
  const double begin = SecondsOn(CLOCK_THREAD_CPUTIME_ID);
  if (!game.WaitUntil([&] { return game.Map()->IsInitialized(); })) throw Error("there is no map");
  const double seconds = SecondsOn(CLOCK_THREAD_CPUTIME_ID) - begin;
  Tell("building the restored map, main thread", 1000 * seconds, 100, "ms");
  game.Close();
}

// Seconds after the last touch. What is measured is seen in a picture of the same name.
void MeasureAtRest(const RunningProgram& game, const std::string& state, double limit) {
  std::this_thread::sleep_for(std::chrono::seconds(5));
  Tell(state + ", of a core", game.PercentOfACoreOver(10), limit, "%");
  game.TakePicture(fmt::format("{}/{}.png", kPictures, state));
}

void MeasureWindow(const std::string& program, const std::string& saves, Vec2 boardButton) {
  constexpr double kMeantWaits = SplashScreen::kLogoTime + LoadingScene::MINIMUM_TIME;
  const RunningProgram game(program, saves);
  Tell("start to the map, beyond logo and loading screen", game.SecondsToStart() - kMeantWaits, 0.5,
       "s");
  MeasureAtRest(game, "the map where it opens", 8);
  for (const auto& [end, way] : {std::pair("lower", -1.f), std::pair("upper", 1.f)}) {
    for (int i = 0; i < 2; ++i) game.Drag({540, 960 - 500 * way}, {540, 960 + 500 * way});
    MeasureAtRest(game, fmt::format("its {} end", end), 8);
  }
  game.Click(boardButton);
  MeasureAtRest(game, "a full board", 3);
  Tell("most memory so far", game.PeakMegabytes(), kMostMegabytes, "MB");
}

}  // namespace

int main(int count, char** arguments) try {
  if (count != 2) throw ArgumentError("usage: footprint PROGRAM");
  ShowLogOnTerminal(false);
  setenv("DUSKWARD_SHOTS", kPictures, true);  // or the tour would draw nothing
  TestGame restored;
  Tour(restored).Play();
  Tell("most memory on a tour of all quests, without a window", PeakMegabytesOf(getpid()),
       kMostMegabytes, "MB");
  const Vec2 boardButton = restored.Get<BottomBarView>().BoardButton().GetObject().WorldCenter();
  restored.Close();
  MeasureBuildingTheMap(restored);

  TestGame played;
  PlayThreeWeeks(played);
  Tell("most memory on an evening of the third week, without a window", PeakMegabytesOf(getpid()),
       kMostMegabytes, "MB");
  MeasureWindow(arguments[1], played.folder.Path("data"), boardButton);
} catch (const std::exception& error) {
  fmt::print(stderr, "footprint: {}\n", error.what());
  return 1;
}
