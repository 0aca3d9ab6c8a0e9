/*
 * Runs the whole program in a test game and watches what the session tells from outside: why a
 * start waits, when a pause is announced, and in which order the scopes end. Outages are arranged
 * through installers, because they must be in place before the start reaches the gate concerned.
 * StartReport collects the start's events as numbers, and LastBoardWitness uses its own
 * destruction as the moment of measurement.
 */
#include "app/application_session.h"

#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "board/active_board.h"
#include "board/board_change_model.h"
#include "platform/services/backend.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Writes down why the start waits, and when it goes on.
class StartReport {
 public:
  explicit StartReport(TestGame& game) {
    game.journey.Start();
    auto& session = game.Session();
    subscriptions_ += session.OnInitializationPaused.Subscribe(
        [this](InitializationPauseError error) { list.push_back(static_cast<int>(error)); });
    // A resumed start is written as 0, so one list shows both kinds of events in their order.
    subscriptions_ += session.OnInitializationResumed.Subscribe([this] { list.push_back(0); });
  }

  std::vector<int> list;

 private:
  Subscriptions subscriptions_;
};

// Writes down which board is loaded when its scope ends.
template <class Where>
struct LastBoardWitness {
  LastBoardWitness(const ActiveBoardChangeNotifier& boards, std::vector<int>& seen)
      : boards(boards), seen(seen) {}
  ~LastBoardWitness() { seen.push_back(boards.ActiveBoard()); }

  // The parameter Where is not used in the body. It only makes two distinct types, so the map and
  // the session can each have a witness.
  static void Install(Scope& scope, std::vector<int>& seen) {
    scope.AddMadeBy<LastBoardWitness>([&seen](Scope& home) {
      return std::make_unique<LastBoardWitness>(home.Get<ActiveBoardChangeNotifier>(), seen);
    });
  }

  const ActiveBoardChangeNotifier& boards;
  std::vector<int>& seen;
};

}  // namespace

TEST(ApplicationSession, WaitsForTheNetwork) {
  TestGame game;
  game.installers.application.push_back(
      [](Scope& application) { application.Get<Device>().SetReachable(false); });
  StartReport report(game);
  EXPECT_FALSE(game.WaitUntil([&] { return game.IsPlaying(); }, 10));
  // Still a single entry after the whole wait: the reason is told once, not repeated while the
  // network is away.
  EXPECT_THAT(report.list, ElementsAre(100));

  game.Engine().device.SetReachable(true);
  EXPECT_TRUE(game.WaitUntil([&] { return game.IsPlaying(); }));
  EXPECT_THAT(report.list, ElementsAre(100, 0));
}

TEST(ApplicationSession, TellsOfAClockWithoutAnswer) {
  TestGame game;
  game.hasNetworkClock = true;
  BackendApp* backend = nullptr;
  game.installers.services.push_back([&](Scope& services) {
    // The backend belongs to the services, so its address can only be taken once they are being
    // installed.
    backend = &services.Get<IBackend>().DefaultApp();
    backend->isOffline = true;
  });
  StartReport report(game);
  // Nothing may be told within the first 14, and the report must come within the next 5, so the
  // limit lies between 14 and 19.
  game.WaitUntil([&] { return !report.list.empty(); }, 14);
  EXPECT_THAT(report.list, IsEmpty());
  game.WaitUntil([&] { return !report.list.empty(); }, 5);
  EXPECT_THAT(report.list, ElementsAre(200));

  backend->isOffline = false;
  EXPECT_TRUE(game.WaitUntil([&] { return game.IsPlaying(); }));
  EXPECT_THAT(report.list, ElementsAre(200, 0));
}

TEST(ApplicationSession, SavesWhenTheWindowIsClosed) {
  TestGame game;
  game.Start();
  game.Karma() = 7;
  // The same test game starts a second time, so the 7 can only come from what the close has
  // written.
  game.Close();
  game.Start();
  EXPECT_EQ(game.Karma(), 7);
}

// A pause is told when the game is saved, and a quick return does not overtake it.
TEST(ApplicationSession, TellsOfPausesInTheirOrder) {
  TestGame game;
  game.Start();
  std::vector<bool> pauses;
  const Subscription subscription =
      game.Session().OnPause.Subscribe([&](bool isPaused) { pauses.push_back(isPaused); });
  game.journey.GetShell().SetPaused(true);
  // Follows without a wait, so the return is asked for before the pause has been dealt with.
  game.journey.GetShell().SetPaused(false);
  game.WaitUntil([&] { return pauses.size() == 2; });
  EXPECT_THAT(pauses, ElementsAre(true, false));
}

TEST(ApplicationSession, ForgetsTheLoadedBoardOnlyAfterItsMap) {
  constexpr int kAttic = 20;
  using InMap = LastBoardWitness<IGameContextModel>;
  using InSession = LastBoardWitness<IGameSession>;
  std::vector<int> seen;
  TestGame game;
  game.installers.map.models.push_back([&](Scope& map) { InMap::Install(map, seen); });
  game.installers.session.push_back([&](Scope& session) { InSession::Install(session, seen); });
  game.Start();
  // The scopes were given only a way to make the witnesses, so each is asked for once to be sure
  // that it exists.
  game.Get<InMap>();
  game.Get<InSession>();
  BoardScreenMoves(game).AddEventBoard(kAttic, {8, 6});
  game.Get<IBoardChangeModel>().TryChangeBoard(kAttic);
  game.Close();
  // The map's witness ends first and still sees board 20; the session's ends later and sees 0.
  EXPECT_THAT(seen, ElementsAre(kAttic, 0));
}
