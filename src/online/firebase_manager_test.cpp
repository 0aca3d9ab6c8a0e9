/*
 * Tests the start of the backend client against a local backend, and beside it the messaging,
 * crash report and user property classes. Modules, analytics and the result event write into one
 * shared list, so a single comparison checks both what happened and in which order. The fixture's
 * Start() builds a manager, starts it and lets time pass until the check is over. Tests that need
 * other modules build their own manager or use a class directly.
 */
#include "online/firebase_manager.h"

#include <gmock/gmock.h>

#include <thread>

#include "base/log.h"
#include "base/testing/temporary_folder.h"
#include "online/firebase_analytics.h"
#include "online/firebase_crashlytics.h"
#include "online/firebase_messaging.h"
#include "online/testing/test_device.h"
#include "platform/services/crash_reports.h"
#include "platform/services/messaging_service.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Writes its name and its app's project into the shared list when initialised. It also has
// LoadRemoteConfig(), so it can be passed to WithRemoteConfig().
class NamedModule : public IFirebaseModule {
 public:
  NamedModule(std::vector<std::string>& order, std::string name, bool isBroken = false)
      : order_(order), name_(std::move(name)), isBroken_(isBroken) {}
  void Initialize(BackendApp& app) override {
    // Noted before the throw, so a broken module shows up in the list too.
    order_.push_back(name_ + " of " + app.ProjectId());
    if (isBroken_) throw Error("it will not start");
  }
  void LoadRemoteConfig() { order_.push_back("load " + name_); }

 private:
  std::vector<std::string>& order_;
  std::string name_;
  bool isBroken_;
};

class FirebaseManagerTest : public testing::Test {
 protected:
  // Else a quick worker has checked the backend before the call returns.
  FirebaseManagerTest() { time.mainThread.doesWorkersJobs = true; }

  void Start(bool isBroken = false) {
    // The same list that the analytics write to, which is what makes the order across modules,
    // analytics and event visible.
    auto& order = reports.list;
    manager = FirebaseManager::Builder(backend, reports, connection, prefs)
                  .WithModule(std::make_unique<NamedModule>(order, "one"))
                  .WithAnalytics(reports)
                  .WithModule(std::make_unique<NamedModule>(order, "two", isBroken))
                  .WithRemoteConfig(std::make_unique<NamedModule>(order, "config"))
                  .WithCustomStagingApp({"staging", folder.Path("staging")})
                  .Build();
    // Subscribed before Initialize(), since the event is raised once and a late subscriber would
    // miss it.
    result = manager->OnFirebaseDependenciesResult.Subscribe(
        [&](DependencyStatus status) { order.push_back("result " + std::string(NameOf(status))); });
    manager->Initialize();
    // The check is still waiting for a worker here; time.Pass() lets it finish.
    EXPECT_TRUE(manager->IsCheckingDependencies());
    time.Pass();
    EXPECT_FALSE(manager->IsCheckingDependencies());
    EXPECT_TRUE(manager->HasCheckedDependencies());
  }

  // The order of the members matters: the backend is built from the folder and the workers, and
  // the subscription goes before the manager whose event it belongs to.
  const TemporaryFolder folder;
  TestTime time;
  Preferences store;
  PlayerPrefs prefs{store};
  ReportList reports;
  TestConnection connection;
  LocalBackend backend{{"production", folder.Path("production")}, time.workers};
  std::unique_ptr<IFirebaseManager> manager;
  Subscription result;
};

}  // namespace

// Three modules start first, then the result is announced, and only then do the after-start
// actions run: collection, then config.
TEST_F(FirebaseManagerTest, StartsTheModulesInOrderThenTellsThenLoads) {
  Start();
  EXPECT_THAT(reports.list,
              ElementsAre("one of production", "two of production", "config of production",
                          "result Available", "collection on", "load config"));
  EXPECT_TRUE(manager->Available());
  EXPECT_THROW(manager->Auth(), InvalidOperationError);  // was never added
}

// Module two throws, so config is never initialised. The result is still announced, but neither
// collection nor config loading follows.
TEST_F(FirebaseManagerTest, AnnouncesThatAModuleFailed) {
  Start(true);
  EXPECT_THAT(reports.list,
              ElementsAre("one of production", "two of production", "result UnavailableInvalid"));
}

TEST_F(FirebaseManagerTest, AnnouncesThatThereIsNoBackend) {
  // A plain file in place of the project's folder makes the check fail before any module is
  // touched.
  folder.Write("production", "a file where the folder should be");
  Start();
  // The analytics hear of the failure before the subscribers do.
  EXPECT_THAT(reports.list,
              ElementsAre("module fail UnavilableMissing", "result UnavilableMissing"));
}

TEST_F(FirebaseManagerTest, DevelopersMayPlayOnTheStagingBackend) {
  // Has to be the same key that the manager reads, and has to be set before the start.
  prefs.SetInt("UseFirebaseDevelopmentInstance", 1);
  Start();
  EXPECT_EQ(reports.list.front(), "one of staging");
}

// Damaged account data does not count as a failed module: the error goes to the analytics, the
// backend stays available and the player stays disconnected.
TEST_F(FirebaseManagerTest, DamagedAccountsAreReportedAndNobodySignsIn) {
  // Written before the manager exists, so that the auth module finds the damaged file when it
  // starts.
  backend.DefaultApp().Write("accounts.json", "{ half a");
  DeviceAccount account(prefs);
  DateTimeProvider clock;
  manager = FirebaseManager::Builder(backend, reports, connection, prefs)
                .WithAuth(account, clock)
                .Build();
  manager->Initialize();
  time.Pass();
  EXPECT_THAT(reports.list, ElementsAre("error 1"));
  EXPECT_TRUE(manager->Available());
  EXPECT_EQ(manager->Auth().State(), AuthState::Disconnected);
}

TEST_F(FirebaseManagerTest, OpenedNotificationsAreReportedByTheirId) {
  BackendApp& app = backend.DefaultApp();
  FirebaseMessaging messaging(reports, true);
  // The first call fetches the service, the second subscribes to it. The other way round the
  // second would throw.
  messaging.Initialize(app);
  messaging.Initialize();
  auto& service = app.Get<IMessagingService>();
  // Of these three only 42 counts: 41 was received but not opened, and 43 is marked as local, in
  // whatever case the word is written.
  service.OnMessageReceived.Raise({{{"id", "41"}}, false});
  service.OnMessageReceived.Raise({{{"id", "42"}}, true});
  service.OnMessageReceived.Raise({{{"id", "43"}, {"isLocal", "True"}}, true});
  std::vector<std::string> errors;
  // Listens only from here on, so the list holds nothing but the complaint about the message
  // without an id.
  const LogListener log([&](const LogEntry& entry) { errors.push_back(entry.text); });
  service.OnMessageReceived.Raise({{}, true});
  EXPECT_THAT(reports.list, ElementsAre("opened 42"));
  EXPECT_THAT(errors, ElementsAre("Push notification opened but no ID was found."));
}

// What was told early arrives at Initialize, the user first and then the metadata in order. What
// comes later is passed on at once.
TEST_F(FirebaseManagerTest, CrashReportsTellWhatHappenedBeforeTheyWereReady) {
  class Reports : public ICrashReports {
   public:
    std::vector<std::string> list;
    void SetUserId(const std::string& id) override { list.push_back("user " + id); }
    void SetCustomKey(const std::string& key, const std::string& value) override {
      list.push_back(key + "=" + value);
    }
    void Log(const std::string& line) override { list.push_back(line); }
    void LogException(const std::exception_ptr& error) override { list.push_back(Describe(error)); }
  } crashes;
  BackendApp& app = backend.DefaultApp();
  // Registered before Initialize(), which asks the app for this interface.
  app.Services().AddExisting(crashes).As<ICrashReports>();

  FirebaseCrashlytics crashlytics;
  crashlytics.AddMetadata("a", "1");
  crashlytics.AddMetadata("b", "2");
  crashlytics.SetUserId("7");
  // Missing from the expected list, because exceptions are not kept for later.
  crashlytics.LogException(std::make_exception_ptr(Error("too early")));
  crashlytics.Initialize(app);
  crashlytics.AddMetadata("c", "3");
  // Log lines from other threads must arrive too. The join makes sure that this one has been
  // written before the list is compared.
  std::thread([] { LogWarning("it creaks"); }).join();
  // Goes through the game's log, whose exception entries the listener skips, so it must not appear
  // in the list.
  LogException(std::make_exception_ptr(Error("is sent another way")), "test");
  crashlytics.LogException(std::make_exception_ptr(Error("it broke")));
  EXPECT_THAT(crashes.list,
              ElementsAre("user 7", "a=1", "b=2", "c=3", "Warning: it creaks", "it broke"));
}

TEST(UserProperties, AreSentWhenTheyChange) {
  ReportList service;
  FirebaseUserPropertyManager properties(service);
  // Created without a value, so nothing is sent until SetValue().
  auto& sessions = properties.GetOrCreate<int32_t>("total_sessions");
  sessions.SetValue(1);
  // The same value again, which must not be sent twice.
  sessions.SetValue(1);
  // An initial value counts as a change and is sent at once.
  properties.GetOrCreate<float>("revenue", 1.5f);
  auto& days = properties.GetOrCreate<std::string>("most_active_days", "Monday");
  // An emptied text is sent as (none).
  days.SetValue("");
  EXPECT_THAT(service.list, ElementsAre("total_sessions=1", "revenue=1.5",
                                        "most_active_days=Monday", "most_active_days=(none)"));

  // A known key gives back the same property and ignores the new initial value: it stays 1 and
  // does not become 5.
  EXPECT_EQ(&properties.GetOrCreate<int32_t>("total_sessions", 5), &sessions);
  EXPECT_EQ(std::get<int32_t>(properties.Properties().At("total_sessions")->ValueObject()), 1);
  try {
    // The key belongs to an int32_t, so asking for an int64_t has to throw, although both are
    // integers.
    properties.GetOrCreate<int64_t>("total_sessions");
    ADD_FAILURE();
  } catch (const InvalidOperationError& error) {
    EXPECT_THAT(error.what(), HasSubstr("key total_sessions already in use as int."));
  }
}
