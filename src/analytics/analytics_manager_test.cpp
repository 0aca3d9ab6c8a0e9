/*
 * Drives the manager through a test machine whose services write each event down as one line of
 * text, the sink first, then the name and the parameters. Most tests send something, move the
 * backend's check or the main thread's queue forward by hand, and compare the lines that came out.
 * The order of these steps is what many of them are about: events for Firebase wait for the check,
 * and those of other threads wait for the queue. The two tests with an old save build their own
 * machine, as they need a migration step that reports while it runs.
 */
#include "analytics/analytics_manager.h"

#include <gmock/gmock.h>

#include <thread>

#include "ads/ad_provider.h"
#include "analytics/firebase_events.h"
#include "analytics/session_events.h"
#include "analytics/system_events.h"
#include "analytics/testing/analytics_machine.h"
#include "analytics/testing/test_crashlytics.h"
#include "base/log.h"
#include "base/testing/temporary_folder.h"
#include "online/testing/test_device.h"
#include "values/currency_type.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The answer can be changed after the manager has been given this object, which shows that it is
// asked again for later events.
struct TestDeveloperDetection : IDeveloperDetectionModel {
  bool isDeveloper = false;
  bool IsDeveloper() const override { return isDeveloper; }
};

// Fixed figures that differ from each other, so a value that ends up under the wrong name shows in
// the expected text.
struct TestProgress : IPlayerProgress {
  int CompletedQuests() const override { return 3; }
  int HighestQuestId() const override { return 12; }
  int CompletedOrders() const override { return 8; }
  int CurrentLevel() const override { return 5; }
  std::vector<int> ActiveTags() const override { return {12, 40}; }
};

// Sends an event while a save is brought up to date.
struct ReportingMigration : IMigration {
  // Its version 1.0.0 lies between the 0.20.0 of the old save and the 1.30.0 it is brought to, so
  // the step is run. The report is called inside Migrate, on the thread that migrates.
  explicit ReportingMigration(std::function<void()> report) : report(std::move(report)) {}
  SemanticVersion Version() const override { return {1, 0, 0}; }
  void Migrate(JsonValue&) const override { report(); }
  std::function<void()> report;
};

class AnalyticsManagerTest : public testing::Test {
 protected:
  // Ends the backend's check with success, which also releases the Firebase events that were held
  // back.
  void SetReady() { machine.firebase.FinishCheck(DependencyStatus::Available); }
  // Takes the lines away as it returns them, so an expectation sees just what was sent since the
  // last call.
  std::vector<std::string> Sent() { return std::exchange(machine.services.events, {}); }

  TemporaryFolder folder;
  // Has to stand between its neighbours: members are made in this order and destroyed in reverse,
  // so the folder is there before the machine and is removed after it, and the reference below
  // binds to a finished machine.
  AnalyticsMachine machine{folder.Path()};
  AnalyticsManager& analytics = machine.analytics;
};

}  // namespace

TEST_F(AnalyticsManagerTest, EventsWaitForTheBackendAndArriveInOrder) {
  analytics.SendEvent("first", Sinks::Firebase);
  // The join makes sure that the worker's call is over before "second" is sent. Its event still
  // comes last among those for Firebase, because it has to pass through the main thread's queue
  // first.
  std::thread([&] { analytics.SendEvent("of a worker", Sinks::Firebase); }).join();
  analytics.SendEvent("second", Sinks::Firebase | Sinks::Engine);
  machine.mainThread.Drain();
  // Only the check holds Firebase back. The engine's share of "second" goes out at once, although
  // the same event is still waiting for its other sink.
  EXPECT_THAT(Sent(), ElementsAre("engine second"));
  SetReady();
  EXPECT_THAT(Sent(), ElementsAre("firebase first", "firebase second", "firebase of a worker"));
  analytics.SendEvent("third", Sinks::Firebase);
  EXPECT_THAT(Sent(), ElementsAre("firebase third"));
}

TEST_F(AnalyticsManagerTest, WithoutABackendItsEventsAreDropped) {
  analytics.SendEvent("before", Sinks::Firebase);
  // A failed check empties the queue without sending it, so "before" is lost as well as "after".
  machine.firebase.FinishCheck(DependencyStatus::UnavailableInvalid);
  analytics.SendEvent("after", Sinks::Firebase);
  EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(AnalyticsManagerTest, EventsSayWhatTheyAlwaysSaid) {
  SetReady();
  const PaidAdDetails ad = {"unit", "USD", 0.25, "network", "", "Rewarded"};
  // Each expected text is only the start of the line. The parameters at its end are the same for
  // all cases and are checked once in the loop.
  const struct {
    std::function<void()> send;
    const char* expected;
  } cases[] = {
      {[&] { SessionEvents::Login(analytics); }, "Login {"},
      {[&] { SessionEvents::PlayTimeMilestone(analytics, 600); },
       R"(playtime_600s {"total_ads_watched":"0","total_iap_purchases":"0",)"},
      {[&] { SessionEvents::PlayTime(analytics, FromUnixTimestamp(1700000000), 1, 2, 3, 4, 5); },
       R"(playtime {"time_of_first_open":"1700000000","total_ads_watched":"1","total_iap_purchases":"2",)"
       R"("playtime_main":"3","lifetime_main":"4","orders_completed_main":"5",)"
       R"("categorization_active_tags":"",)"},
      {[&] { SessionEvents::NativeGameEngagement(analytics, 0, 3); },
       R"(native_game_engagement {"board_id":"MainBoard","days_played_game":"3",)"},
      {[&] { SystemEvents::GameVitals(analytics, 58, 60, 512.34f, 256); },
       R"(game_vitals {"average_fps_board_opened":"60","average_fps_board_closed":"58",)"
       R"("memory_reserved":"512.3","memory_allocated":"256.0",)"},
      {[&] { SystemEvents::OnMainMapLoaded(analytics, 1.5); },
       R"(map_loading_time {"total_seconds":"1.5",)"},
      {[&] { SystemEvents::OpenScreen(analytics, "", std::string(150, 'x')); }, "screen_ {"},
      {[&] { SystemEvents::GameConnectFail(analytics, InitializationPauseError(300)); },
       R"(game_connect_fail {"total_in_app_time":"0","error_code":"300",)"},
      {[&] { analytics.FirebaseModuleFail(DependencyStatus::UnavailableOther); },
       R"(FirebaseModuleFail {"dependency_status":"UnavailableOther",)"},
      {[&] { analytics.AdFail({}, "no net"); },
       R"(ad_fail {"ad_network":"unknown","ad_description":"no net",)"},
  };
  // One event is sent and taken at a time, so a case that sends two events or none fails by
  // itself. The user id is empty because nobody has signed in here.
  for (const auto& [send, expected] : cases) {
    send();
    EXPECT_THAT(Sent(), ElementsAre(testing::AllOf(
                            testing::StartsWith(std::string("firebase ") + expected),
                            testing::EndsWith(R"("user_id":"","version_number":"1.30.0"})"))));
  }

  // Without parameters, or in the backend's own shape, nothing is added.
  SystemEvents::OnColdStartDetected(analytics);
  // The two events in the backend's own shape differ in their values: the spent currency is sent
  // as the text "5", while the value of the ad stays the number 0.25.
  FirebaseEvents::FirebaseHardCurrencySpent(analytics, 5, CurrencySpentSource::Bubble);
  FirebaseEvents::FirebaseAdImpression(analytics, ad);
  EXPECT_THAT(
      Sent(),
      ElementsAre(
          "firebase session_cold_start",
          R"(firebase spend_virtual_currency {"virtual_currency_name":"Hard",)"
          R"("item_name":"Bubble","value":"5"})",
          R"(firebase ad_impression {"ad_platform":"AppLovin","ad_source":"network",)"
          R"("ad_unit_name":"unit","ad_format":"Rewarded","value":0.25,"currency":"USD"})"));
}

TEST_F(AnalyticsManagerTest, EventsTellThePlayersProgressWhileAMapIsPlayed) {
  // The parameters are made by a function that asks the statistics when the event is built, so the
  // same lambda gives different results while progress is known and after it has gone.
  const auto send = [&] {
    analytics.SendEvent("choice", Sinks::Engine, [](const PlayStatistics& statistics) {
      AnalyticsParameters parameters = statistics.GetGameDefaultParams();
      parameters["tags"] = statistics.ActiveTags();
      return parameters;
    });
  };
  {
    // Lives only to the end of this block. The statistics do not keep it alive, and what they were
    // told must not be used afterwards.
    const TestProgress progress;
    analytics.Statistics().SetProgress(progress);
    send();
  }
  // The progress is gone, so the parameters cannot be built and this event is left out; one line
  // is expected for two calls. The tags 12 and 40 arrive in it as the single text "12 40".
  send();
  EXPECT_THAT(Sent(), ElementsAre(HasSubstr(
                          R"({"total_completed_quests":3,"total_completed_orders":8,)"
                          R"("total_in_app_time":0,"total_iap_purchases":0,"tags":"12 40",)")));
}

TEST_F(AnalyticsManagerTest, ParametersBecomeShortTexts) {
  SetReady();
  // In UTF-8 this letter takes two bytes, so 150 of them make 300 bytes. The 200 bytes expected
  // below are 100 whole letters; a cut at 100 bytes would leave only 50.
  std::string umlauts;
  for (int i = 0; i < 150; ++i) umlauts += "ü";
  analytics.SendEvent(
      "values", Sinks::Firebase | Sinks::Engine,
      AnalyticsParameters{
          {"is", true}, {"float", 0.1f}, {"whole", 2.0}, {"none", JsonValue()}, {"long", umlauts}});
  const std::vector<std::string> sent = Sent();
  // The engine's line comes first and keeps the JSON types: 2.0 stays a number with its fraction
  // and an absent value stays null. Firebase gets texts instead, with "True" for true, "2" for 2.0
  // and an empty text for null.
  EXPECT_THAT(sent[0], HasSubstr(R"({"is":true,"float":0.1,"whole":2.0,"none":null,"long":)"));
  EXPECT_THAT(sent[1], HasSubstr(R"({"is":"True","float":"0.1","whole":"2","none":"","long":")" +
                                 umlauts.substr(0, 200) + "\""));
}

TEST_F(AnalyticsManagerTest, NothingIsSentForDevelopersUntilTheyAsk) {
  SetReady();
  {
    TestDeveloperDetection detection;
    analytics.SetDeveloperDetection(detection);
    analytics.SendEvent("player", Sinks::Engine);
    // Changed behind the manager's back, with no new call of SetDeveloperDetection.
    detection.isDeveloper = true;
    analytics.SendEvent("developer", Sinks::Engine);
    // Firebase is ready, so this event is missing from the result because of the developer and not
    // because it waits.
    FirebaseEvents::FirebaseTutorialStart(analytics);
    analytics.SetDebugCanSendEvents(true);
    analytics.SendEvent("curious developer", Sinks::Engine);
    analytics.SetDebugCanSendEvents(false);
  }
  // The detection was destroyed with the block above. Without one the sender counts as a player,
  // even though the last answer was "developer".
  analytics.SendEvent("detection is gone", Sinks::Engine);
  EXPECT_THAT(Sent(),
              ElementsAre("engine player", "engine curious developer", "engine detection is gone"));
}

TEST(AnalyticsWithOldSave, NothingIsSentWhileItIsBroughtUpToDate) {
  const TemporaryFolder folder;
  // Filled in after the machine is built, because the machine needs the migration steps first. The
  // lambda captures the variable by reference and is not run before Migrate is called, when the
  // pointer is set.
  AnalyticsManager* analytics = nullptr;
  int migrations = 0;
  std::vector<std::unique_ptr<IMigration>> steps;
  steps.push_back(std::make_unique<ReportingMigration>([&] {
    ++migrations;
    analytics->SendEvent("too early", Sinks::Engine);
  }));
  AnalyticsMachine machine(folder.Path(), std::move(steps));
  analytics = &machine.analytics;
  machine.migration.Migrate(R"({"model":{"version":"0.20.0"}})", {1, 30, 0});
  analytics->SendEvent("now", Sinks::Engine);
  // Shows that the step did run. Without this the missing "too early" would prove nothing.
  EXPECT_EQ(migrations, 1);
  EXPECT_THAT(machine.services.events, ElementsAre("engine now"));
}

TEST(AnalyticsWithOldSave, WhatOthersReportMeanwhileIsSent) {
  const TemporaryFolder folder;
  // The two flags hold the threads in step: the first tells that the worker is inside the
  // migration, the second keeps it there until the event has been sent.
  std::atomic<bool> isMigrating = false;
  std::atomic<bool> mayEnd = false;
  std::vector<std::unique_ptr<IMigration>> steps;
  steps.push_back(std::make_unique<ReportingMigration>([&] {
    isMigrating = true;
    while (!mayEnd) std::this_thread::yield();
  }));
  AnalyticsMachine machine(folder.Path(), std::move(steps));
  std::thread worker([&] {
    machine.migration.Migrate(R"({"model":{"version":"0.20.0"}})", {1, 30, 0});
  });
  while (!isMigrating) std::this_thread::yield();
  // Sent from another thread than the one that migrates, and so not held back, unlike in the test
  // before.
  machine.analytics.SendEvent("meanwhile", Sinks::Engine);
  mayEnd = true;
  // The events are read after the join, when no other thread can still add to them.
  worker.join();
  EXPECT_THAT(machine.services.events, ElementsAre("engine meanwhile"));
}

TEST_F(AnalyticsManagerTest, EventsNameThePlayerWhoSendsThem) {
  TestDevice device(folder.Path("device"), folder.Path("backend"));
  // Given before the device starts, when there is no id yet. The event below still carries it, so
  // the id is read when the event is sent.
  analytics.SetUser(device.Account());
  device.Start();
  const std::string id = device.Account().FirebaseId();
  // An empty id would also match the expected text and make the test pass without a player.
  ASSERT_FALSE(id.empty());
  // An empty set of parameters is not the same as none: the user id and the version are added to
  // it, while an event sent by name alone stays bare.
  analytics.SendEvent("mine", Sinks::Engine, AnalyticsParameters());
  EXPECT_THAT(Sent(), ElementsAre(HasSubstr(R"({"user_id":")" + id + '"')));
}

TEST_F(AnalyticsManagerTest, AReportThatFailsIsToldUnlessItTellsOfAFailureItself) {
  SetReady();
  auto made = std::make_unique<TestCrashlytics>();
  // Taken before the pointer is moved away. The machine owns the object from then on, and the
  // reference stays good while it does.
  TestCrashlytics& crashlytics = *made;
  machine.firebase.modules.push_back(std::move(made));

  // As the game does: whatever exception is logged is reported.
  int logged = 0;
  // Logging an exception leads to LogException, which could log again. The limit of 10 ends such a
  // circle, so a mistake shows as a wrong count and not as a test that hangs.
  const LogListener listener([&](const LogEntry& entry) {
    if (entry.level != LogLevel::Exception || ++logged > 10) return;
    analytics.LogException(std::make_exception_ptr(Error(entry.text)), "logged");
  });
  // The player's progress is not known yet.
  analytics.SendEvent("quest", Sinks::Firebase, [](const PlayStatistics& statistics) {
    return AnalyticsParameters{{"total_completed_quests", statistics.CompletedQuests()}};
  });
  // What is thrown on the worker is caught by SendSafeEvent; otherwise it would leave the thread's
  // function and end the program. Its report needs the Drain below to arrive.
  std::thread([&] { analytics.SendSafeEvent([] { throw Error("on a worker"); }); }).join();
  machine.mainThread.Drain();
  EXPECT_EQ(logged, 2);
  const auto tells = [](const char* text) {
    return testing::AllOf(HasSubstr(R"(firebase LogException {"message":"analytics event: )"),
                          HasSubstr(text), HasSubstr("analytics_tests"),
                          HasSubstr(R"("comment":"logged")"));
  };
  EXPECT_THAT(Sent(), ElementsAre(tells("the object is gone"), tells("on a worker")));
  EXPECT_EQ(crashlytics.reports.size(), 2u);

  // A listener that fails while it is told of a failure. The count goes from 2 to 4, for "once
  // more" and for "while telling", but only the first becomes an event, so a report about
  // reporting does not start the next.
  const Subscription broken = analytics.OnException.Subscribe(
      [](const std::exception_ptr&) { throw Error("while telling"); });
  analytics.SendSafeEvent([] { throw Error("once more"); });
  EXPECT_EQ(logged, 4);
  EXPECT_THAT(Sent(), ElementsAre(tells("once more")));
}

// Firebase is not made ready here, so what Login sends there plays no part. Singular's listeners
// hear a name only, Facebook's also get the parameters, and Login does not go to Facebook.
TEST_F(AnalyticsManagerTest, ServicesThatAreMadeLaterListen) {
  std::vector<std::string> heard;
  Subscriptions subscriptions;
  subscriptions += analytics.OnSingularEvent.Subscribe(
      [&](const std::string& name) { heard.push_back("singular " + name); });
  subscriptions += analytics.OnFacebookEvent.Subscribe(
      [&](const std::string& name, const AnalyticsParameters& parameters) {
        heard.push_back("facebook " + name + " " + std::to_string(parameters.size()));
      });
  analytics.SendEvent("bare", Sinks::Singular | Sinks::Facebook);
  SessionEvents::Login(analytics);
  EXPECT_THAT(heard, ElementsAre("singular bare", "facebook bare 0", "singular Login"));
}
