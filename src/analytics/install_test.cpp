#include "analytics/install.h"

#include <gmock/gmock.h>

#include "analytics/local_analytics.h"
#include "analytics/played_records.h"
#include "analytics/player_engagement_model.h"
#include "analytics/session_time_model.h"
#include "analytics/testing/analytics_machine.h"
#include "base/testing/temporary_folder.h"

TEST(InstallAnalytics, ALoadedGameReportsToTheJournal) {
  const TemporaryFolder folder;
  SaveMachine machine(folder.Path());
  machine.Start();
  GameSaveData& save = machine.Save();
  TaskRunner workers(machine.mainThread);
  Background background(machine.mainThread);
  RoutineScheduler routines(machine.clock);
  CoroutineRunner runner(routines, "game");
  TestFirebaseManager firebase;
  SemanticVersion version(1, 30, 0);
  SessionTimeData time;

  {
    Scope application("application");
    application.AddExisting<IPersistence>(machine.persistence);
    application.AddExisting<ITaskRunner>(workers);
    application.AddExisting<IFirebaseManager>(firebase);
    application.AddExisting<IDateTimeProvider>(machine.calendar);
    application.AddExisting<ICoroutineRunner>(runner);
    application.AddExisting(machine.mainThread);
    application.AddExisting(background);
    application.AddExisting(version);
    InstallAnalytics(application, folder.Path("analytics.jsonl"));
    application.Get<FirebaseAnalyticsLink>();
    firebase.FinishCheck(DependencyStatus::Available);

    Scope session("session", &application);
    session.AddExisting(time);
    session.AddExisting(*save.analyticsData);
    session.AddExisting(*save.analyticsData->engagementAnalyticsData);
    session.AddExisting(*save.analyticsData->playtimeAnalyticsData);
    AnalyticsDoor().session(session);
    session.Get<IPlayerEngagementModel>().Initialize();
    session.Get<ISessionTimeModel>().Initialize();
  }
  workers.WaitUntilIdle();
  EXPECT_THAT(folder.Read("analytics.jsonl"),
              testing::ContainsRegex("\"firebase\",\"event\":\"native_session_start\".*"
                                     "[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-"));
}
