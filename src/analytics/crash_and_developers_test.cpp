/*
 * Checks two things that watch from the side: the handler that turns logged exceptions into
 * analytics events, and the model that finds developers in a list. The first test logs from the
 * main thread and from workers and reads the events that arrive. The second changes the player and
 * the list through SignedInPlayer and FixedSettings and follows the answer.
 */
#include <gmock/gmock.h>

#include <thread>

#include "analytics/analytics_crash_handler.h"
#include "analytics/developer_user_detection_model.h"
#include "analytics/testing/analytics_machine.h"
#include "analytics/testing/test_crashlytics.h"
#include "base/error.h"
#include "base/testing/temporary_folder.h"
#include "config/testing/fixed_settings.h"
#include "online/firebase_auth_handler.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct SignedInPlayer : IFirebaseAuth {
  std::string id;
  const std::string& FirebaseId() const override { return id; }
  AuthState State() const override { return AuthState::Connected; }
  std::optional<BackendUser> SignedInUser() const override { return {}; }
  Task<bool> SignInAsync(ISocialAuthProvider&) override { return Finished(true); }
  Task<> SignOut() override { return Finished(); }
  Task<bool> LinkCredentials(AuthCredential, CredentialPromise, CredentialPromise) override {
    return Finished(false);
  }
  Task<> UnlinkProvider(std::string) override { return Finished(); }
  Task<std::vector<std::string>> GetConnectedProviders(std::string) override {
    return Finished(std::vector<std::string>());
  }

  void SignIn(std::string player) {
    // The id is set before the event is raised, because listeners read FirebaseId while they
    // handle it.
    id = std::move(player);
    OnAuthStateChange.Raise(AuthState::Connected);
  }
};

void LogFailure(const char* text) { LogException(std::make_exception_ptr(Error(text)), "merge"); }

}  // namespace

TEST(CrashHandler, TellsEachExceptionOnce) {
  const TemporaryFolder folder;
  AnalyticsMachine machine(folder.Path());
  machine.firebase.modules.push_back(std::make_unique<TestCrashlytics>());
  machine.firebase.FinishCheck(DependencyStatus::Available);
  {
    const AnalyticsCrashHandler handler(machine.analytics);
    // An error without an exception must not become an event.
    LogError("nothing was thrown");
    // The same failure three times over gives a single event; a different text gives another.
    for (int i = 0; i < 3; ++i) LogFailure("at one place");
    LogFailure("at another place");
    for (const char* text : {"foreign", "foreign", "strange"}) {
      std::thread([&] {
        LogException(std::make_exception_ptr(std::runtime_error(text)), "a worker");
      }).join();
    }
    // What the workers reported reaches the events when the main thread's queue is drained.
    // Joining each worker at once keeps the order fixed.
    machine.mainThread.Drain();
    EXPECT_THAT(machine.services.events,
                ElementsAre(HasSubstr("merge: at one place"), HasSubstr("merge: at another place"),
                            HasSubstr("a worker: foreign"), HasSubstr("a worker: strange")));
    EXPECT_THAT(machine.services.events[0],
                testing::AllOf(HasSubstr(R"("comment":"Possible uncaught LogException!")"),
                               HasSubstr("analytics_tests")));

    for (int i = 0; i < 300; ++i) {
      LogException(std::make_exception_ptr(std::runtime_error(std::to_string(i))), "without end");
    }
    // There is an upper limit for one handler: four events from before and 196 of these 300 make
    // 200.
    EXPECT_EQ(machine.services.events.size(), 200u);
  }
  LogFailure("nobody listens");
  EXPECT_EQ(machine.services.events.size(), 200u);
}

TEST(DeveloperDetection, LooksForThePlayerInTheList) {
  SignedInPlayer player;
  // The list holds an empty id on purpose. A player who has not signed in has one too and must
  // still not count as a developer.
  FixedSettings<DeveloperSettings> settings{DeveloperSettings{{"", "dev"}}};
  DeveloperUserDetectionModel detection(player, settings);
  int refreshes = 0;
  // Subscribed after construction, so the evaluation in the constructor is not among the four
  // refreshes: two sign-ins and two changes of the list.
  const Subscription counting = detection.OnSettingsRefresh.Subscribe([&] { ++refreshes; });
  EXPECT_FALSE(detection.IsDeveloper());

  player.SignIn("player");
  EXPECT_FALSE(detection.IsDeveloper());
  settings.Set({{"player"}});
  EXPECT_TRUE(detection.IsDeveloper());
  settings.Set({{"dev"}});
  EXPECT_FALSE(detection.IsDeveloper());
  player.SignIn("dev");
  EXPECT_TRUE(detection.IsDeveloper());
  EXPECT_EQ(refreshes, 4);
}
