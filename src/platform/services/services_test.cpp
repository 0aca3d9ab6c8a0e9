/*
 * Tests accounts, storage, functions, documents, crash reports and the life of the backend against
 * real files in a temporary folder. A test starts requests through the services that the fixture's
 * BackendApp hands out, lets the workers finish, and then compares the answer or the error code.
 * The fixture is built anew for each test, so no test sees another's files.
 */
#include <gmock/gmock.h>

#include <thread>

#include "base/testing/temporary_folder.h"
#include "platform/services/auth_service.h"
#include "platform/services/crash_reports.h"
#include "platform/services/documents_service.h"
#include "platform/services/functions_service.h"
#include "platform/services/platform_games.h"
#include "platform/services/storage_service.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

class ServicesTest : public testing::Test {
 protected:
  // Lets the work finish before it takes the answer. An error of the request comes out of Get as
  // an exception.
  template <class T>
  T Wait(const Task<T>& task) {
    workers.WaitUntilIdle();
    return task.Get();
  }
  // Gives 0 when the request succeeds. Whatever is not a BackendError passes through, which is why
  // the tests of bad names use EXPECT_THROW.
  template <class T>
  int CodeOf(const Task<T>& task) {
    try {
      Wait(task);
    } catch (const BackendError& error) {
      return error.code;
    }
    return 0;
  }

  // Members go in reverse order: the app first, then the workers it uses, and the folder last.
  const TemporaryFolder folder;
  FrameClock clock;
  MainThread mainThread{clock};
  TaskRunner workers{mainThread, 3};
  BackendApp app{"test", folder.Path(), workers};
};

}  // namespace

TEST_F(ServicesTest, AccountsRefuseWithTheCodesThatCallersTestFor) {
  auto& accounts = app.Get<IAuthService>();
  Wait(accounts.CreateUser("a@x.invalid", "first secret"));
  EXPECT_EQ(CodeOf(accounts.CreateUser("a@x.invalid", "another")), kEmailAlreadyInUse);
  EXPECT_EQ(CodeOf(accounts.SignIn({kEmailProvider, "a@x.invalid", "another"})), kWrongPassword);
  EXPECT_EQ(CodeOf(accounts.SignIn({kEmailProvider, "b@x.invalid", "another"})), kUserNotFound);
  EXPECT_FALSE(accounts.CurrentUser());
  // A password kept as plain text would show up here, since "first secret" contains the word.
  EXPECT_THAT(app.Read("accounts.json").value(), Not(HasSubstr("secret")));

  // Fetches a new code at each call, because a code serves only once.
  const auto code = [&] { return Wait(app.Get<IPlatformGames>().RequestServerSideAccess()); };
  const auto signInFirst = [&] {
    return Wait(accounts.SignIn({kEmailProvider, "a@x.invalid", "first secret"}));
  };
  const std::string first = signInFirst().userId;
  const AuthCredential player{kGameServicesProvider, "", code()};
  Wait(accounts.Link(player));
  EXPECT_THAT(accounts.CurrentUser()->providers,
              ElementsAre(kEmailProvider, kGameServicesProvider));
  EXPECT_EQ(CodeOf(accounts.Link(player)), kInvalidCredential);  // a code is good for one use
  // The code is new here, so the refusal comes from the provider that the account already has.
  EXPECT_EQ(CodeOf(accounts.Link({kGameServicesProvider, "", code()})), kProviderAlreadyLinked);
  EXPECT_EQ(Wait(accounts.SignIn({kGameServicesProvider, "", code()})).userId, first);

  Wait(accounts.CreateUser("b@x.invalid", "second"));
  Wait(accounts.SignIn({kEmailProvider, "b@x.invalid", "second"}));
  // The second account is signed in now, but the game player already belongs to the first.
  EXPECT_EQ(CodeOf(accounts.Link({kGameServicesProvider, "", code()})), kCredentialAlreadyInUse);
  EXPECT_EQ(CodeOf(accounts.UpdateLogin("a@x.invalid", "stolen")), kEmailAlreadyInUse);
  EXPECT_EQ(signInFirst().userId, first);
}

TEST_F(ServicesTest, DevicesThatWriteAtTheSameTimeLoseNothing) {
  BackendApp other("test", folder.Path(), workers);
  std::vector<Task<>> tasks;
  for (int i = 0; i < 10; ++i) {
    BackendApp& device = i % 2 ? app : other;
    tasks.push_back(device.Get<IAuthService>().CreateUser(std::to_string(i) + "@x.invalid", "s"));
  }
  for (const Task<>& task : tasks) Wait(task);
  for (int i = 0; i < 10; ++i) {
    // All ten sign in through one app, so the five accounts that the other one wrote must be in
    // the shared file too. A writer that put back an old copy would lose some.
    Wait(app.Get<IAuthService>().SignIn({kEmailProvider, std::to_string(i) + "@x.invalid", "s"}));
  }
}

TEST_F(ServicesTest, KeepsFilesWithWhatTheySayAboutThemselves) {
  auto& storage = app.Get<IStorageService>();
  app.clock = [] { return DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind::Utc); };
  // The length 6 is given because the bytes begin with a zero, at which a plain C string would
  // end.
  Wait(storage.Put("user/7/save.json.gzip", std::string("\0bytes", 6), {"binary", "", "en", {}}));
  app.clock = [] { return DateTime(2030, 1, 2, 0, 0, 0, DateTimeKind::Utc); };
  Wait(storage.UpdateMetadata("user/7/save.json.gzip", {"binary", "", "en", {{"level", "5"}}}));
  const StorageMetadata metadata = Wait(storage.GetMetadata("user/7/save.json.gzip"));
  EXPECT_EQ(metadata.creationTime.Day(), 1);
  EXPECT_EQ(metadata.updateTime.Day(), 2);
  EXPECT_EQ(metadata.content.customMetadata.At("level"), "5");
  EXPECT_EQ(Wait(storage.GetBytes("user/7/save.json.gzip")), std::string("\0bytes", 6));

  Wait(storage.Put("dev/cloudSaves/7/Late.json.gzip", "x", {}));
  JsonValue user;
  user["firebase_user_id"] = "7";
  auto& functions = app.Get<IFunctionsService>();
  // Only the path below dev/cloudSaves/7 comes back, not user/7/save.json.gzip, which still
  // exists.
  EXPECT_EQ(Wait(functions.Call("listFilesAtPath", user)),
            JsonValue("dev/cloudSaves/7/Late.json.gzip"));
  EXPECT_EQ(Wait(functions.Call("listFilesAtPath", "")), JsonValue(""));
  EXPECT_EQ(CodeOf(functions.Call("dropEverything", {})), kNotFound);

  Wait(storage.Delete("user/7/save.json.gzip"));
  EXPECT_EQ(CodeOf(storage.GetBytes("user/7/save.json.gzip")), kStorageObjectNotFound);
}

TEST_F(ServicesTest, NamesNeverLeaveTheirFolder) {
  // Makes a real accounts.json, so that a name that climbs out of the storage would find
  // something.
  Wait(app.Get<IAuthService>().CreateUser("a@x.invalid", "s"));
  auto& storage = app.Get<IStorageService>();
  // The second name enters one folder and leaves two, so it ends outside; the last has a zero byte
  // in its middle.
  const std::vector<std::string> names = {
      "../accounts.json", "a/../../accounts.json", "/etc/passwd", "", "..", std::string("a\0b", 3)};
  for (const std::string& name : names) {
    EXPECT_THROW(Wait(storage.GetBytes(name)), ArgumentError) << name;
    EXPECT_THROW(Wait(storage.Put(name, "x", {})), ArgumentError) << name;
  }
  JsonValue user;
  user["firebase_user_id"] = "../../..";
  EXPECT_THROW(Wait(app.Get<IFunctionsService>().Call("listFilesAtPath", user)), ArgumentError);
  auto& documents = app.Get<IDocumentsService>();
  EXPECT_THROW(Wait(documents.Get("rewards", "../other/1")), ArgumentError);
  EXPECT_THROW(Wait(documents.Get("..", "accounts")), ArgumentError);
}

TEST_F(ServicesTest, DocumentsTellMissingOnesFromAMissingNetwork) {
  app.Write("documents/remoteReward/7.json", R"({"rewards":"[]"})");
  auto& documents = app.Get<IDocumentsService>();
  EXPECT_EQ(*Wait(documents.Get("remoteReward", "7"))->Find("rewards"), JsonValue("[]"));
  // Offline is an error with a code, while a missing document is an empty answer without one.
  app.isOffline = true;
  EXPECT_EQ(CodeOf(documents.Get("remoteReward", "7")), kUnavailable);
  app.isOffline = false;
  Wait(documents.Delete("remoteReward", "7"));
  EXPECT_FALSE(Wait(documents.Get("remoteReward", "7")));
}

TEST_F(ServicesTest, ReportsWhatWentWrongWithWhatLedThere) {
  auto& reports = app.Get<ICrashReports>();
  reports.SetUserId("player");
  reports.SetCustomKey("game_version", "1.30.0");
  std::thread([&] { reports.Log("Warning: it creaks"); }).join();
  reports.LogException(std::make_exception_ptr(Error("it broke")));
  workers.WaitUntilIdle();
  const std::string text = app.Read("crash-reports.json").value();
  for (const char* part : {"player", "1.30.0", "it creaks", "it broke"}) {
    EXPECT_THAT(text, HasSubstr(part));
  }
}

// A request may be waiting, queued or running when the game ends.
TEST_F(ServicesTest, NoAnswerReadsABackendThatIsGone) {
  auto gone = std::make_unique<BackendApp>("gone", folder.Path("gone"), workers);
  gone->Write("file", "text");
  std::atomic<int> started = 0;
  std::vector<Task<std::string>> requests;
  for (int i = 0; i < 20; ++i) {
    // The last ten requests get a delay, so that some are still waiting when the backend goes.
    if (i == 10) gone->delay = 1;
    requests.push_back(gone->Request([app = gone.get(), &started] {
      ++started;
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
      return *app->Read("file");
    }));
  }
  while (started == 0) std::this_thread::yield();
  // Destroying the app has to wait for the functions that are running, as they read it after their
  // sleep.
  gone = nullptr;
  const int startedBefore = started;
  clock.Advance(1);
  workers.WaitUntilIdle();
  EXPECT_EQ(started, startedBefore);
  int refused = 0;
  for (const auto& request : requests) refused += CodeOf(request) == kNetworkRequestFailed;
  // Had 3 started, the other 17 must all fail with kNetworkRequestFailed.
  EXPECT_EQ(refused, 20 - startedBefore);
}
