#include "app/map_persistence_manager_model.h"

#include <gmock/gmock.h>

#include <cmath>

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
    machine.mainThread.doesWorkersJobs = true;
    machine.Start();
    saved = machine.persistence.OnFlush.Subscribe(
        [this](bool) { saves.push_back(machine.clock.Time()); });
    map->AddExisting<IPersistence>(machine.persistence);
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

  void Play(double seconds) {
    for (int frame = 0; frame < std::lround(seconds * 10); ++frame) {
      machine.clock.Advance(0.1);
      machine.mainThread.Drain();
      routines.Step(RoutinePhase::Frame);
      routines.Step(RoutinePhase::EndOfFrame);
    }
  }
  void ChangeBoard() { board.OnBoardUpdated.Raise(); }

  const TemporaryFolder folder;
  AnalyticsMachine machine{folder.Path()};
  Background background{machine.mainThread};
  std::vector<double> saves;  // when
  RoutineScheduler routines{machine.clock};
  CoroutineRunner runner{routines, "map"};
  TestPurse purse;
  IBoardChangeNotifierModel board;  // outlives the map
  std::unique_ptr<Scope> map = std::make_unique<Scope>("map");
  Subscription saved;
};

}  // namespace

TEST_F(Autosave, EachFrameWithChangesIsOneSave) {
  const std::function<void()> changes[] = {
      [this] { ChangeBoard(); },
      [this] { map->Get<IEnergyModel>().OnEnergyRestored.Raise(EnergyRestoreSource::Passive); },
      [this] { map->Get<IQuestManagerModel>().OnQuestRewarded.Raise(3); },
      [this] { map->Get<IOrderManagerModel>().OnOrderRewarded.Raise({}, {}); },
  };
  for (size_t count = 0; const auto& change : changes) {
    change();
    change();
    EXPECT_EQ(saves.size(), count) << "not in the midst of an action";
    Play(0.1);
    EXPECT_EQ(saves.size(), ++count);
  }
  Play(60);
  EXPECT_EQ(saves.size(), 4);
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
  EXPECT_THAT(saves, ElementsAre(AllOf(Ge(300), Lt(331)), AllOf(Ge(600), Lt(661))));
}

TEST_F(Autosave, TriesAgainUntilTheDiskTakesIt) {
  std::filesystem::create_symlink("/dev/full", folder.Path() + "/ActiveSave.json.tmp");  // once
  ChangeBoard();
  Play(4);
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
