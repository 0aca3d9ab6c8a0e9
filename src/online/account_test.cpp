/*
 * Runs whole simulated devices against a backend kept in a temporary folder and checks which
 * account they end up with. A test builds a device, may swap services or settings, calls Start and
 * then moves the time with Pass so that pending tasks go on. Destroying a device and building it
 * again on the same data folder plays a restart of the application. BreakingAccounts and
 * RefusingPlatform replace the backend's services where a test needs failures at a chosen point.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "online/remote_date_time_provider.h"
#include "online/spare/social_achievement_reporter.h"
#include "online/testing/test_device.h"
#include "platform/services/local_accounts.h"
#include "platform/services/platform_games.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// Each data folder stands for a separate device, while the "backend" folder is common to the
// devices of a test, so an account made on one can be reached from another.
class AccountTest : public testing::Test {
 protected:
  // Returns the device before Start, which leaves the test room to replace services first.
  std::unique_ptr<TestDevice> Device(const std::string& dataFolder, bool isSocial = false,
                                     CloudSavesFactory cloudSaves = {}) {
    auto device = std::make_unique<TestDevice>(root.Path(dataFolder), root.Path("backend"),
                                               std::move(cloudSaves));
    if (isSocial) device->settings.Set({.socialLoginEnabled = true});
    return device;
  }

  // A member of the fixture, so it outlives the devices, which are locals of the test bodies.
  // GoogleTest builds a new fixture for each test, so no accounts carry over.
  const TemporaryFolder root;
};

// Accounts on a network that breaks down at one request, or from then on.
class BreakingAccounts : public IAuthService {
 public:
  // Passes the wrapped service's state changes on, since listeners subscribe to this object and
  // would otherwise hear nothing.
  explicit BreakingAccounts(IAuthService& accounts) : accounts_(accounts) {
    subscriptions_ += accounts.OnStateChanged.Subscribe([this] { OnStateChanged.Raise(); });
  }
  // How many counted requests still succeed before one fails: with 2, two pass and the third
  // throws. CreateUser, SignIn and UpdateLogin count; the others are passed on without counting.
  int requestsUntilBreak = -1;  // none breaks
  bool staysBroken = false;
  // When not zero, Link fails with this code, independently of the counter.
  int linkRefusal = 0;

  Task<> CreateUser(std::string email, std::string password) override {
    Break();
    return accounts_.CreateUser(email, password);
  }
  Task<BackendUser> SignIn(AuthCredential credential) override {
    Break();
    return accounts_.SignIn(credential);
  }
  Task<BackendUser> SignInWithCustomToken(std::string token) override {
    return accounts_.SignInWithCustomToken(token);
  }
  void SignOut() override { accounts_.SignOut(); }
  Task<std::vector<std::string>> ProvidersOf(std::string email) override {
    return accounts_.ProvidersOf(email);
  }
  const std::optional<BackendUser>& CurrentUser() const override { return accounts_.CurrentUser(); }
  Task<> Link(AuthCredential credential) override {
    if (linkRefusal) throw AccountLinkError(linkRefusal, "refused");
    return accounts_.Link(credential);
  }
  Task<> Unlink(std::string provider) override { return accounts_.Unlink(provider); }
  Task<> UpdateLogin(std::string email, std::string password) override {
    Break();
    return accounts_.UpdateLogin(email, password);
  }

 private:
  // Called before a request is passed on, so a broken request leaves the wrapped accounts
  // untouched.
  void Break() {
    if (requestsUntilBreak < 0) return;
    if (requestsUntilBreak > 0) {
      --requestsUntilBreak;
      return;
    }
    // Back to -1, the failure happens once. Left at 0, it hits each later counted request until
    // the test resets the counter.
    if (!staysBroken) requestsUntilBreak = -1;
    throw BackendError(kNetworkRequestFailed, "broken");
  }

  IAuthService& accounts_;
  Subscriptions subscriptions_;
};

// A platform on which nobody gets signed in: the attempt is either canceled or, with isBroken,
// ends in an exception.
class RefusingPlatform : public IPlatformGames {
 public:
  bool isBroken = false;
  bool IsAuthenticated() const override { return false; }
  Task<SignInStatus> Authenticate() override {
    if (isBroken) throw Error("broken");
    return Finished(SignInStatus::Canceled);
  }
  Task<SignInStatus> ManuallyAuthenticate() override { return Authenticate(); }
  Task<std::string> RequestServerSideAccess() override { return Finished(std::string()); }
  Task<bool> ReportProgress(std::string, double) override { return Finished(false); }
};

}  // namespace

// Before Start the device goes by an id of its own, and once connected by the account's. The
// restart checks that both come back from the data folder, and a second folder must lead to a
// different account.
TEST_F(AccountTest, AFreshDataFolderSignsInAndComesBackToItsAccount) {
  auto device = Device("a");
  const std::string deviceId = device->Account().UserId();
  EXPECT_FALSE(deviceId.empty());
  device->Start();
  const std::string id = device->Account().FirebaseId();
  EXPECT_THAT(device->states, ElementsAre("Connecting ", "Connected " + id));
  EXPECT_EQ(device->Account().UserId(), id);

  // The old device has to be gone before the new one opens the folder. A plain assignment would
  // build the new one first.
  device = nullptr;
  device = Device("a");
  EXPECT_EQ(device->Account().UserId(), deviceId);
  device->Start();
  EXPECT_EQ(device->Account().FirebaseId(), id);

  auto wiped = Device("b");
  wiped->Start();
  EXPECT_NE(wiped->Account().FirebaseId(), id);
  EXPECT_FALSE(wiped->Account().FirebaseId().empty());
}

// The second device gets an account of its own before social login is switched on, so linking
// meets a credential that already belongs to the first device's account and has to move.
TEST_F(AccountTest, LinkingMovesTheDeviceToThePlayersAccount) {
  auto first = Device("a", true);
  first->Start();
  const std::string id = first->Account().FirebaseId();

  auto second = Device("b");
  second->Start();
  const std::string own = second->Account().FirebaseId();
  EXPECT_NE(own, id);
  second->settings.Set({.socialLoginEnabled = true});
  second->time.Pass();
  // The move is announced as one further Connected with the new id, without a Connecting in
  // between.
  EXPECT_THAT(second->states, ElementsAre("Connecting ", "Connected " + own, "Connected " + id));
  // The former account is still stored, under the address that RetireAccount gave it.
  EXPECT_THAT(*second->backend.DefaultApp().Read("accounts.json"), HasSubstr("\"removed_"));

  // Restarted without social login, so the device's credential alone must lead to the shared
  // account.
  second = nullptr;
  second = Device("b");
  second->Start();
  EXPECT_EQ(second->Account().FirebaseId(), id);  // now by the device's own credential

  // The first device goes on, and finds back although its address has gone with the account.
  EXPECT_EQ(first->Account().FirebaseId(), id);
  const auto platforms = first->AuthHandler().FirebaseConnectedPlatforms();
  first->time.Pass();
  EXPECT_THAT(platforms.Get(), ElementsAre(AuthPlatform::Anonym, AuthPlatform::PlayGames));
  first = nullptr;
  first = Device("a", true);
  first->Start();
  EXPECT_EQ(first->Account().FirebaseId(), id);
}

// Wherever the move breaks off, the device keeps its account or comes to the player's in the end.
TEST_F(AccountTest, ABrokenMoveLosesNoAccount) {
  auto owner = Device("owner", true);
  owner->Start();
  const std::string id = owner->Account().FirebaseId();
  // The pairs cover each breaking point twice: i / 2 requests pass, and an odd i keeps the network
  // broken. For i = 5, two requests pass and the third and later ones fail. TakeOverAccount makes
  // five counted requests for a device with an account of its own, and i / 2 runs from 0 to 4.
  for (int i = 0; i < 10; ++i) {
    SCOPED_TRACE(i);
    const std::string folder = "broken" + std::to_string(i);
    auto device = Device(folder);
    BackendApp& app = device->backend.DefaultApp();
    BreakingAccounts accounts(app.Get<LocalAccounts>());
    // Registered before Start, so that the device's sign-in goes through the breaking wrapper.
    app.Services().AddExisting(accounts).As<IAuthService>();
    device->Start();
    const std::string own = device->Account().FirebaseId();

    accounts.requestsUntilBreak = i / 2;
    accounts.staysBroken = i % 2;
    const Task<bool> login = device->AuthHandler().LoginSocial(AuthPlatform::PlayGames, true);
    device->time.Pass(5);
    EXPECT_TRUE(login.Failure());
    // The network is whole again, and the device has to reconnect by itself within the time passed
    // below.
    accounts.requestsUntilBreak = -1;
    device->time.Pass(60);
    EXPECT_EQ(device->Account().FirebaseAuthState(), AuthState::Connected);
    EXPECT_EQ(device->states.back(), "Connected " + device->Account().FirebaseId());

    const bool wasShort = !accounts.staysBroken;
    device = nullptr;
    // After a single failure the device must still own its account, so it restarts without social
    // login. After a lasting one the account may be left under its retired address, as the way
    // back needs the network too; then social login has to bring the device to the owner's
    // account.
    device = Device(folder, !wasShort);
    device->Start();
    EXPECT_EQ(device->Account().FirebaseId(), wasShort ? own : id);
  }
}

// A try is noted by the time at which the state turns to Connecting, cut to whole seconds.
TEST_F(AccountTest, AFailingBackendIsTriedAgainWithGrowingPauses) {
  auto device = Device("a");
  device->backend.DefaultApp().isFailing = true;
  std::vector<int> tries;
  const Subscription states =
      device->Manager().Auth().OnAuthStateChange.Subscribe([&](AuthState s) {
        if (s == AuthState::Connecting)
          tries.push_back(static_cast<int>(device->time.clock.RealTime()));
      });
  device->Start();
  device->time.Pass(200);
  // The pauses between tries are 0, 1, 2, 4, 8, 16, 32, 60 and 60: they double from 1 and stop at
  // 60 where 64 would follow.
  EXPECT_THAT(tries, ElementsAre(0, 0, 1, 3, 7, 15, 31, 63, 123, 183));

  device->backend.DefaultApp().isFailing = false;
  // As long as the longest pause, so one more try surely falls within it: the last was at 183, the
  // next is due at 243, and this runs to 260.
  device->time.Pass(60);
  EXPECT_EQ(device->Account().FirebaseAuthState(), AuthState::Connected);
}

// The clock's synchronisation is started offline as well, to see that it recovers along with the
// account.
TEST_F(AccountTest, ADeviceThatStartsOfflineRecoversWhenTheNetworkReturns) {
  auto device = Device("a", true);
  device->connection.Set(false);
  device->backend.DefaultApp().isOffline = true;
  device->Start();
  auto& clock = device->app.Get<IRemoteDateTimeProvider>();
  const Task<> sync = clock.Synchronize();
  device->time.Pass(100);
  EXPECT_EQ(device->Account().FirebaseAuthState(), AuthState::Disconnected);
  EXPECT_EQ(clock.Status(), SyncStatus::Failure);

  // The backend comes back before the connection is announced, so whatever reacts to the
  // announcement finds it working.
  device->backend.DefaultApp().isOffline = false;
  device->connection.Set(true);
  device->time.Pass(2);
  EXPECT_EQ(device->Account().FirebaseAuthState(), AuthState::Connected);
  EXPECT_EQ(clock.Status(), SyncStatus::Success);
  const auto platforms = device->AuthHandler().FirebaseConnectedPlatforms();
  device->time.Pass();
  EXPECT_THAT(platforms.Get(), ElementsAre(AuthPlatform::Anonym, AuthPlatform::PlayGames));
}

// A canceled and a throwing platform must look the same to the caller: the login gives false
// instead of failing, and the anonymous connection stays up.
TEST_F(AccountTest, ARefusedPlatformLeavesThePlayerWhereHeWas) {
  auto device = Device("a");
  RefusingPlatform refusing;
  device->backend.DefaultApp().Services().AddExisting(refusing).As<IPlatformGames>();
  device->Start();
  for (const bool isBroken : {false, true}) {
    refusing.isBroken = isBroken;
    const Task<bool> login = device->AuthHandler().LoginSocial(AuthPlatform::PlayGames, true);
    device->time.Pass();
    EXPECT_FALSE(login.Get());
    EXPECT_EQ(device->Platform().Platform(), AuthPlatform::Anonym);
    EXPECT_EQ(device->Platform().State(), AuthState::Connected);
    EXPECT_EQ(device->Account().FirebaseAuthState(), AuthState::Connected);
  }
}

// Reports are refused before the platform login and while the backend is offline.
TEST_F(AccountTest, AchievementsAreNotedWhileThePlayerIsSignedInOnThePlatform) {
  auto device = Device("a");
  device->Start();
  const SocialAchievementReporter reporter(device->Platform(), device->Manager());
  const auto reports = [&](double percent) {
    const Task<bool> report = reporter.ReportAchievementProgress("first_tea", percent);
    device->time.Pass();
    return report.Get();
  };
  EXPECT_FALSE(reports(10));

  const Task<bool> login = device->AuthHandler().LoginSocial(AuthPlatform::PlayGames, true);
  device->time.Pass();
  EXPECT_TRUE(login.Get());
  EXPECT_TRUE(reports(60));
  EXPECT_TRUE(reports(40));  // from a device that knows less
  // The stored progress is the highest reported: 60 stays although 40 came later and was accepted.
  EXPECT_EQ(FromJson<JsonValue>(device->backend.DefaultApp().Read("achievements.json").value()),
            JsonValue(JsonValue::Object{{"first_tea", 60.0}}));
  device->backend.DefaultApp().isOffline = true;
  EXPECT_FALSE(reports(100));
}

// The code set here is none of those that LeadsToAnotherAccount accepts, so LinkCredentials
// rethrows it instead of moving to another account.
TEST_F(AccountTest, LinkErrorsOfOtherKindsReachTheCaller) {
  auto device = Device("a");
  BackendApp& app = device->backend.DefaultApp();
  BreakingAccounts accounts(app.Get<LocalAccounts>());
  app.Services().AddExisting(accounts).As<IAuthService>();
  device->Start();
  accounts.linkRefusal = 12;
  const Task<bool> login = device->AuthHandler().LoginSocial(AuthPlatform::PlayGames, true);
  device->time.Pass();
  EXPECT_THROW(login.Get(), AccountLinkError);
}

// The test holds the answers back itself, which lets it check that Connected waits for them and
// for which user they were asked.
TEST_F(AccountTest, CloudSavesAreReadyBeforeThePlayerIsAnnounced) {
  std::vector<std::string> asked;
  std::vector<TaskSource<UserCloudSaves>> answers;
  auto device = Device("a", false, [&](std::string id) {
    asked.push_back(id);
    return answers.emplace_back().GetTask();
  });
  device->Start();
  ASSERT_EQ(asked.size(), 1u);
  EXPECT_THAT(device->states, ElementsAre("Connecting "));

  // The player is dropped and back before the first answer: only the newest one counts.
  const Task<> signOut = device->Manager().Auth().SignOut();
  device->time.Pass(2);
  // This answer belongs to the request from before the sign-out, so it must not announce anybody.
  answers[0].SetResult();
  ASSERT_EQ(asked.size(), 2u);
  EXPECT_THAT(device->states, ElementsAre("Connecting "));
  answers[1].SetResult();
  EXPECT_THAT(device->states, ElementsAre("Connecting ", "Connected " + asked[1]));
}

// The screen that asked may be closed before the answer comes, at any moment.
TEST_F(AccountTest, ALoginGoesOnWhenNobodyWaitsForIt) {
  auto owner = Device("owner", true);
  owner->Start();
  auto device = Device("a");
  device->Start();
  // Slows the backend's answers, so that the login is still under way when its task is dropped.
  device->backend.DefaultApp().delay = 1;
  Task<bool> login = device->AuthHandler().LoginSocial(AuthPlatform::PlayGames, true);
  device->time.Pass(0.5);
  // Lets go of the test's handle; the work has to finish without it.
  login = {};
  device->time.Pass(20);
  EXPECT_EQ(device->Platform().State(), AuthState::Connected);
  EXPECT_EQ(device->states.back(), "Connected " + owner->Account().FirebaseId());
}

// The start signs in on the platform by itself, while the player taps the same in the settings.
TEST_F(AccountTest, TwoMovesAtOnceLeadToThePlayersAccount) {
  auto owner = Device("owner", true);
  owner->Start();
  const std::string id = owner->Account().FirebaseId();
  // Two distances between the logins, so that the second one meets the first at different stages
  // of its work.
  for (const double pause : {2.5, 6.5}) {
    SCOPED_TRACE(pause);
    // The text differs for each pause, such as "device2.500000", which gives each round a device
    // without an account yet.
    const std::string folder = "device" + std::to_string(pause);
    auto device = Device(folder);
    device->Start();
    device->backend.DefaultApp().delay = 1;
    const auto login = [&] {
      return device->AuthHandler().LoginSocial(AuthPlatform::PlayGames, true);
    };
    const Task<bool> first = login();
    device->time.Pass(pause);
    const Task<bool> second = login();
    device->time.Pass(40);
    EXPECT_FALSE(first.Failure());
    EXPECT_FALSE(second.Failure());
    EXPECT_EQ(device->Account().FirebaseId(), id);

    // Without social login the restart shows that the device's own credential was moved to the
    // owner's account.
    device = nullptr;
    device = Device(folder);
    device->Start();
    EXPECT_EQ(device->Account().FirebaseId(), id);
  }
}
