#include "app/map_persistence_manager_model.h"

#include <gmock/gmock.h>

#include "analytics/local_analytics.h"
#include "analytics/played_records.h"
#include "analytics/playtime_analytics_model.h"
#include "analytics/session_time_model.h"
#include "analytics/testing/analytics_machine.h"
#include "app/start_order.h"
#include "base/scope.h"
#include "base/testing/temporary_folder.h"
#include "board/board_change_notifier.h"
#include "economy/testing/test_purse.h"
#include "orders/testing/no_orders.h"
#include "quests/testing/no_quests.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::IsEmpty;
using testing::Lt;

namespace {

class Autosave : public testing::Test {
 protected:
  Autosave() {
    machine.Start();
    saved = machine.persistence.OnFlush.Subscribe(
        [this](bool) { saves.push_back(machine.clock.Time()); });
    map->AddExisting<IPersistence>(machine.persistence);
    map->AddExisting<ITimeProvider>(gameTime);
    map->AddExisting<ICoroutineRunner>(runner);
    map->AddExisting(background);
    map->AddExisting<IEnergyModel>(purse.energy);
    map->AddExisting(board);
    map->Add<NoQuests>().As<IQuestManagerModel>();
    map->Add<NoOrders>().As<IOrderManagerModel>();
    map->Add<Starts>();
    InstallMapPersistence(*map);
    map->Get<IMapPersistenceManagerModel>().Initialize();
  }

  // Calls back once a second.
  void Play(int seconds, const std::function<void(int second)>& act = {}) {
    for (int i = 1; i <= seconds; ++i) {
      for (int frame = 0; frame < 10; ++frame) {
        machine.clock.Advance(0.1);
        machine.mainThread.Drain();
        routines.Step(RoutinePhase::Frame);
      }
      background.WaitForAll(60);  // these seconds pass faster than the disk writes
      if (act) act(i);
    }
  }
  void ChangeBoard() { board.OnBoardUpdated.Raise(); }

  const TemporaryFolder folder;
  AnalyticsMachine machine{folder.Path()};
  Background background{machine.mainThread};
  std::vector<double> saves;  // when
  RoutineScheduler routines{machine.clock};
  CoroutineRunner runner{routines, "map"};
  TimeProvider gameTime{machine.clock};
  TestPurse purse;
  IBoardChangeNotifierModel board;  // outlives the map
  std::unique_ptr<Scope> map = std::make_unique<Scope>("map");
  Subscription saved;
};

}  // namespace

TEST_F(Autosave, ABurstOfChangesIsOneSave) {
  ChangeBoard();
  Play(2);
  map->Get<IEnergyModel>().OnEnergyRestored.Raise(EnergyRestoreSource::Passive);
  Play(4);
  map->Get<IQuestManagerModel>().OnQuestRewarded.Raise(3);
  Play(4);
  map->Get<IOrderManagerModel>().OnOrderRewarded.Raise({}, {});  // ten seconds after the first
  Play(60);
  EXPECT_THAT(saves, ElementsAre(AllOf(Ge(15), Lt(16.1))));

  ChangeBoard();
  Play(10);
  EXPECT_EQ(saves.size(), 2);
}

TEST_F(Autosave, SteadyPlayIsSavedWithTheSessionsTime) {
  SessionTimeData time;
  AnalyticsData& counters = *machine.Save().analyticsData;
  Analytics analytics(counters, machine.calendar);
  PlaytimeAnalyticsModel playtime(*counters.playtimeAnalyticsData, machine.analytics);
  SessionTimeModel session(time, analytics, machine.analytics, machine.persistence, background,
                           machine.calendar, playtime, runner);
  machine.analytics.Statistics().SetCounters(analytics);
  session.Initialize();

  Play(700, [this](int second) {
    if (second % 4 == 0) ChangeBoard();
  });
  EXPECT_THAT(saves, ElementsAre(AllOf(Ge(300), Lt(331)), AllOf(Ge(600), Lt(661))));
}

TEST_F(Autosave, TriesAgainUntilTheDiskTakesIt) {
  std::filesystem::create_symlink("/dev/full", folder.Path() + "/ActiveSave.json.tmp");  // once
  ChangeBoard();
  Play(7);
  EXPECT_FALSE(std::filesystem::exists(folder.Path() + "/ActiveSave.json"));
  Play(60);
  EXPECT_TRUE(std::filesystem::exists(folder.Path() + "/ActiveSave.json"));
  EXPECT_EQ(saves.size(), 2);
}

TEST_F(Autosave, EndsWithItsMap) {
  ChangeBoard();
  map = nullptr;
  ChangeBoard();
  Play(10);
  EXPECT_THAT(saves, IsEmpty());
}
