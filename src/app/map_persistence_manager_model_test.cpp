/*
 * Checks when the game is written to disk. The Autosave fixture moves a clock and a routine
 * scheduler by hand and notes the clock's time at each flush, so minutes of play pass without
 * waiting. Its cases cover grouping by frame, the saves of the session timer, a failing disk and
 * the end of the map. The last test uses a whole game instead and checks which events ask for a
 * save.
 */
#include "app/map_persistence_manager_model.h"

#include <gmock/gmock.h>

#include <cmath>

#include "analytics/local_analytics.h"
#include "analytics/played_records.h"
#include "analytics/playtime_analytics_model.h"
#include "analytics/session_time_model.h"
#include "analytics/testing/analytics_machine.h"
#include "app/testing/test_game.h"
#include "base/task_runner.h"
#include "base/testing/temporary_folder.h"
#include "board/board_change_notifier.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/energy/energy.h"
#include "economy/shop/shop_state_provider.h"
#include "economy/wallets/wallets.h"
#include "orders/order_manager_model.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::IsEmpty;
using testing::Lt;

namespace {

class Autosave : public testing::Test {
 protected:
  Autosave() {
    machine.mainThread.doesWorkersJobs = true;
    machine.Start();
    // The result is ignored, so a failed write counts as a save too.
    saved = machine.persistence.OnFlush.Subscribe(
        [this](bool) { saves.push_back(machine.clock.Time()); });
  }

  // Ten frames make a second, so Play(0.1) is exactly one frame. The end of the frame comes last,
  // as that is what a scheduled save waits for.
  void Play(double seconds) {
    for (int frame = 0; frame < std::lround(seconds * 10); ++frame) {
      machine.clock.Advance(0.1);
      machine.mainThread.Drain();
      routines.Step(RoutinePhase::Frame);
      routines.Step(RoutinePhase::EndOfFrame);
    }
  }

  const TemporaryFolder folder;
  AnalyticsMachine machine{folder.Path()};
  Background background{machine.mainThread};
  std::vector<double> saves;  // when
  RoutineScheduler routines{machine.clock};
  CoroutineRunner runner{routines, "map"};
  // Optional, so that a test can end it while the runner and the machine live on.
  std::optional<MapPersistenceManagerModel> autosave{std::in_place, machine.persistence, runner,
                                                     background};
  Subscription saved;
};

}  // namespace

TEST_F(Autosave, EachFrameWithChangesIsOneSave) {
  for (size_t count = 0; count < 3;) {
    autosave->ScheduleSave();
    autosave->ScheduleSave();
    // Two requests have been made, but the frame has not ended, so the count is still the old one.
    EXPECT_EQ(saves.size(), count) << "not in the midst of an action";
    Play(0.1);
    EXPECT_EQ(saves.size(), ++count);
  }
  // The work that follows five seconds of rest raises no further flush.
  Play(60);
  EXPECT_EQ(saves.size(), 3);
}

TEST_F(Autosave, TheTimePlayedIsSavedThoughNothingChanges) {
  SessionTimeData time;
  AnalyticsData& counters = *machine.Save().analyticsData;
  Analytics analytics(counters, machine.calendar);
  PlaytimeAnalyticsModel playtime(*counters.playtimeAnalyticsData, machine.analytics);
  SessionTimeModel session(time, analytics, machine.analytics, machine.persistence, background,
                           machine.calendar, playtime, runner);
  machine.analytics.Statistics().SetCounters(analytics);
  session.Initialize();

  Play(700);
  // Nobody calls ScheduleSave here, so both saves come from the session model. The second window
  // is wider, 61 seconds against 31, because a delay of the first save may carry over.
  EXPECT_THAT(saves, ElementsAre(AllOf(Ge(300), Lt(331)), AllOf(Ge(600), Lt(661))));
}

TEST_F(Autosave, TriesAgainUntilTheDiskTakesIt) {
  // Each write to /dev/full fails as if the disk had no room left.
  std::filesystem::create_symlink("/dev/full", folder.Path() + "/ActiveSave.json.tmp");  // once
  autosave->ScheduleSave();
  // The first write fails at the end of the first frame, and the next try comes five seconds
  // later. Four seconds therefore show the failure, and the following sixty the success: two
  // flushes in all.
  Play(4);
  EXPECT_FALSE(std::filesystem::exists(folder.Path() + "/ActiveSave.json"));
  Play(60);
  EXPECT_TRUE(std::filesystem::exists(folder.Path() + "/ActiveSave.json"));
  EXPECT_EQ(saves.size(), 2);
}

TEST_F(Autosave, EndsWithItsMap) {
  autosave->ScheduleSave();
  // The routine is still waiting for the end of the frame and goes with its owner, so nothing is
  // written.
  autosave.reset();
  Play(10);
  EXPECT_THAT(saves, IsEmpty());
}

TEST(SaveTriggers, AskForASaveAfterAllThatThePlayerGetsAndLoses) {
  TestGame game;
  game.Start();
  // Saves caused by the start should be over before the counting begins.
  game.journey.Wait(3);
  int saves = 0;
  const Subscription saved = game.Save().OnFlush.Subscribe([&](bool) { ++saves; });
  const std::function<void()> changes[] = {
      [&] { game.Get<IBoardChangeNotifierModel>().OnBoardUpdated.Raise(); },
      [&] { game.Get<IEnergyModel>().OnEnergyRestored.Raise(EnergyRestoreSource::Passive); },
      [&] { game.Get<IWalletsProvider>().GetHardCurrencyWallet().EarnSilent(1, {}); },
      [&] { game.Get<RewardInventoryModel>().OnInventoryChanged.Raise(); },
      [&] { game.Get<IOrderManagerModel>().OnOrdersUpdated.Raise(); },
      [&] { game.Get<ShopStateProvider>().SetAsOpen(); },    // he has seen its news
      [&] { game.Get<ShopStateProvider>().SetAsClosed(); },  // bubbles have their time again
  };
  for (int expected = 0; const auto& change : changes) {
    change();
    game.journey.Frames(2);
    // Exactly one more each time: a change that led to two writes would fail as well.
    EXPECT_EQ(saves, ++expected);
  }
}
