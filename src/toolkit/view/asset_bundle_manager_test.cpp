/*
 * Runs the bundle manager against a loopback server whose archives and manifest are built by the
 * fixture, with a cache folder and preferences that outlast a single manager. Each added bundle is
 * zipped, entered in the manifest with its hash and size, and served under /android/; tests then
 * alter the served or cached files to get missing, changed or damaged content. The server notes
 * the requested paths, which shows what came over the network and what from the cache. Loads move
 * on in Wait, which drains the workers and runs frames. The last test gives the unzipper cut and
 * altered archives.
 */
#include "toolkit/spare/asset_bundle_manager.h"

#include <gmock/gmock.h>
#include <minizip/zip.h>

#include <filesystem>
#include <fstream>
#include <mutex>

#include "base/json.h"
#include "base/log.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "toolkit/cryptographer.h"
#include "toolkit/spare/http.h"
#include "toolkit/testing/loopback_server.h"

using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

// The archive is written to a folder because zipOpen takes a path. Its list of files is written by
// zipClose, so the bytes can be read back only after that.
std::string Zip(const FilesByName& files) {
  const TemporaryFolder folder;
  zipFile archive = zipOpen(folder.Path("archive").c_str(), APPEND_STATUS_CREATE);
  for (const auto& [name, content] : files) {
    zipOpenNewFileInZip(archive, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED,
                        Z_DEFAULT_COMPRESSION);
    zipWriteInFileInZip(archive, content.data(), static_cast<unsigned>(content.size()));
    zipCloseFileInZip(archive);
  }
  zipClose(archive, nullptr);
  return folder.Read("archive");
}

class AssetBundles : public testing::Test {
 protected:
  // "season/winter" and "common" need each other, so following dependencies must end on a circle
  // too. "lost" is promised by the manifest but not served, and "changed" is served with other
  // bytes than those that were hashed.
  AssetBundles() {
    AddBundle("season/winter", {{"assets/snow.txt", "white"}}, {"common", "lost"});
    AddBundle("common", {{"common.txt", std::string(100'000, 'c')}}, {"season/winter"});
    AddBundle("lost", {}, {});
    files.erase("/android/lost");
    AddBundle("changed", {{"a", "b"}}, {});
    files["/android/changed"] = Zip({{"a", "c"}});
  }

  void AddBundle(const std::string& name, const FilesByName& content,
                 std::vector<std::string> dependencies) {
    const std::string archive = Zip(content);
    manifest.assetBundles[name] = {GetSHA256Hash(archive), archive.size(), std::move(dependencies)};
    // The server's handler takes the same lock, so a request meets either the old state or the new
    // archive together with the manifest that names it.
    const std::lock_guard guard(lock);
    files["/android/" + name] = archive;
    files["/android/android"] = ToJson(manifest);
  }
  // Each is a new start of the game; preferences and cache stay.
  std::unique_ptr<AssetBundleManager> StartGame(const std::string& host) {
    auto manager = std::make_unique<AssetBundleManager>(http, engine.workers, preferences,
                                                        engine.routines, settings());
    manager->Initialize(host);
    return manager;
  }
  AssetBundleSettings settings() const { return {"", folder.Path("cache")}; }
  const AssetBundleLoadResult& Wait(const std::shared_ptr<IAssetBundleLoadOperation>& operation) {
    // The limit makes a load that never ends fail the test instead of hanging it. The workers come
    // first in each round, so that the frame after them can take up what they finished.
    for (int i = 0; i < 100 && !operation->IsDone(); ++i) {
      engine.workers.WaitUntilIdle();
      engine.Frame();
    }
    EXPECT_TRUE(operation->IsDone());
    return operation->Result();
  }
  std::vector<std::string> TakeRequests() {
    const std::lock_guard guard(lock);
    // Leaves the list empty, so each check sees only the requests made since the one before.
    return std::exchange(requests, {});
  }

  const TemporaryFolder folder;
  AssetBundleManifest manifest;
  std::mutex lock;
  std::map<std::string, std::string> files;
  std::vector<std::string> requests;
  // Declared after the lock and the lists its handler uses, so it is destroyed before them.
  LoopbackServer server{[this](const std::string& path) -> LoopbackServer::Answer {
    const std::lock_guard guard(lock);
    requests.push_back(path);
    const auto file = files.find(path);
    if (file == files.end()) return {.status = 404};
    return {.body = file->second};
  }};
  Engine engine{{}};
  Http http{engine.workers};
  Preferences preferences;
  const std::string online = server.Url("/");
  const std::string offline = "http://127.0.0.1:1/";
};

}  // namespace

TEST_F(AssetBundles, ComeWithWhatTheyNeedAndAreKeptForStartsWithoutNetwork) {
  const auto first = StartGame(online);
  const auto operation = first->LoadAssetBundle("season/winter");  // before the manifest is there
  // Asking again while the load is under way gives the same operation, not a second download.
  EXPECT_EQ(first->LoadAssetBundle("season/winter"), operation);
  const AssetBundleLoadResult& result = Wait(operation);
  ASSERT_FALSE(result.Failed()) << result.error;  // "lost" is missing, and it does without
  EXPECT_EQ(*result.bundle->Find("assets/snow.txt"), "white");
  // The count takes in the dependencies, so it goes beyond the size of the bundle that was asked
  // for.
  EXPECT_GT(operation->LoadedBytes(), manifest.assetBundles.At("season/winter").size);
  EXPECT_THAT(TakeRequests(), UnorderedElementsAre("/android/android", "/android/season/winter",
                                                   "/android/common", "/android/lost"));
  // Needs no Wait: "common" was already loaded as a dependency, so its result is there at once.
  EXPECT_EQ(first->LoadAssetBundle("common")->Result().bundle->Names().size(), 1u);
  EXPECT_EQ(preferences.GetInt("manifestVersion"), 1);

  // After unloading, the bundle has to be loaded anew, and the empty list of requests shows that
  // this is done without the server.
  result.bundle->Unload();
  EXPECT_TRUE(Wait(first->LoadAssetBundle("season/winter")).bundle->Find("assets/snow.txt"));
  EXPECT_TRUE(TakeRequests().empty());

  // This start cannot reach its host and lives on the manifest and archives kept by the first one.
  // The address still names the host of this start, and the manifest version does not move.
  const auto second = StartGame(offline);
  const auto kept = second->LoadAssetBundle("season/winter");
  EXPECT_FALSE(Wait(kept).Failed());
  EXPECT_EQ(kept->BundleUrl(), offline + "android/season/winter");
  EXPECT_EQ(preferences.GetInt("manifestVersion"), 1);

  // A new version takes the place of the old one, a damaged one is fetched again.
  AddBundle("season/winter", {{"assets/snow.txt", "deep"}}, {});
  const auto third = StartGame(online);
  EXPECT_EQ(*Wait(third->LoadAssetBundle("season/winter")).bundle->Find("assets/snow.txt"), "deep");
  EXPECT_EQ(preferences.GetInt("manifestVersion"), 2);
  int versions = 0;
  for (const auto& entry : std::filesystem::directory_iterator(folder.Path("cache"))) {
    // In the cache the slash of a bundle name becomes a plus sign, and the @ ends the name.
    // Finding a single file shows that the winter archive of the first start was removed.
    if (!entry.path().filename().string().starts_with("season+winter@")) continue;
    ++versions;
    // Opening the stream empties the file before writing, so nothing of the archive is left and
    // the next start must notice it.
    std::ofstream(entry.path()) << "damaged";
  }
  EXPECT_EQ(versions, 1);
  const auto fourth = StartGame(online);
  EXPECT_FALSE(Wait(fourth->LoadAssetBundle("season/winter")).Failed());
}

TEST_F(AssetBundles, AFirstStartWithoutNetworkFailsForGood) {
  const auto manager = StartGame(offline);
  const auto early = manager->LoadAssetBundle("common");
  EXPECT_EQ(Wait(early).errorCode, -2);
  EXPECT_TRUE(early->Result().CanRetry());
  // A bundle whose load has failed gives null when asked for again, while a name not asked for
  // before gets an operation that is already finished with the same error.
  EXPECT_FALSE(manager->LoadAssetBundle("common"));
  const auto late = manager->LoadAssetBundle("season/winter");
  EXPECT_TRUE(late->IsDone());
  EXPECT_EQ(late->Result().errorCode, -2);
  // The host can be reached now, but a manager that has failed once sends no request when it is
  // initialized again.
  manager->Initialize(online);
  engine.Frame();
  EXPECT_TRUE(TakeRequests().empty());
}

TEST_F(AssetBundles, NothingIsUsedThatTheManifestDoesNotPromise) {
  AssetBundleManager unprepared(http, engine.workers, preferences, engine.routines, settings());
  EXPECT_FALSE(unprepared.LoadAssetBundle("common"));

  const auto manager = StartGame(online);
  // Names with empty parts, steps upwards, capitals, queries or escapes give null. A well-formed
  // name that the manifest lacks, like "unknown" below, gives an operation that fails with -1.
  for (const char* name : {"", "../common", "/common", "a//b", "Common", "common?x", "a%2e"}) {
    EXPECT_FALSE(manager->LoadAssetBundle(name)) << name;
  }
  std::vector<std::string> errors;
  const LogListener listener([&](const LogEntry& entry) {
    if (entry.text.starts_with("Failed")) errors.push_back(entry.text);
  });
  // As a dependency this bundle may be missing, but asked for by its own name it fails with the
  // status of the server.
  EXPECT_EQ(Wait(manager->LoadAssetBundle("lost")).errorCode, 404);
  EXPECT_FALSE(manager->LoadAssetBundle("lost"));
  EXPECT_THAT(errors,
              ElementsAre("Failed downloading bundle lost from " + server.Url("/android/lost") +
                              ": the server answered 404",
                          "Failed to GetLoadedAssetBundle. Reason: the server answered 404"));
  // The manifest holds the hash of the archive with "b" and the server sends the one with "c", so
  // the download succeeds but gives no bundle.
  EXPECT_EQ(Wait(manager->LoadAssetBundle("changed")).error, "Null asset bundle");
  EXPECT_EQ(Wait(manager->LoadAssetBundle("unknown")).errorCode, -1);

  // A page that answers in place of the host does not push the last manifest out.
  files["/android/android"] = "<html>Log in to this network</html>";
  const auto next = StartGame(online);
  EXPECT_FALSE(Wait(next->LoadAssetBundle("common")).Failed());
}

TEST_F(AssetBundles, ContentOfASeasonComesFromAFolderToo) {
  // The folder has the manifest and the bundles side by side, without the android/ part that the
  // addresses on the server have.
  for (const char* name : {"android", "common", "season/winter"}) {
    folder.Write(std::string("host/") + name, files[std::string("/android/") + name]);
  }
  const auto manager = StartGame("file://" + folder.Path("host"));
  CoroutineRunner runner(engine.routines, "test");
  AssetBundleContent winter(*manager, runner, "winter");
  int loaded = 0;
  const Subscription subscription = winter.OnLoadComplete.Subscribe([&] { ++loaded; });
  winter.Load();
  // The second call falls into the running load and must not lead to a second completion, which
  // the counter would show.
  winter.Load();
  EXPECT_FALSE(winter.Loaded());
  Wait(winter.LoadOperation());
  engine.Frame();
  EXPECT_EQ(loaded, 1);
  EXPECT_TRUE(winter.Bundle()->Find("assets/snow.txt"));
  EXPECT_TRUE(TakeRequests().empty());
}

TEST(Zip, RefusesDamagedAndUnsafeArchives) {
  const std::string sound = Zip({{"a/b.txt", std::string(1000, 'x')}, {"c", ""}});
  // The limit is for the unpacked bytes together: 1000 and an empty file just fit into 1000, and
  // 999 is one too few.
  EXPECT_EQ(Unzip(sound, 1000).at("a/b.txt").size(), 1000u);
  EXPECT_THROW(Unzip(sound, 999), FormatError);
  for (const char* name : {"../outside", "/etc/outside", "a/../../outside", "a\\b"}) {
    EXPECT_THROW(Unzip(Zip({{name, "x"}}), 1000), FormatError) << name;
  }
  EXPECT_THROW(Unzip("", 1000), FormatError);
  const size_t end = sound.size() - 22;  // where the list of files ends
  // Each of these pieces lacks the whole closing record, so not one of them may pass as a shorter
  // archive.
  for (size_t length = 0; length <= end; ++length) {
    EXPECT_THROW(Unzip(sound.substr(0, length), 1000), FormatError) << length;
  }
  for (size_t place = 0; place < sound.size(); ++place) {
    std::string damaged = sound;
    damaged[place] = static_cast<char>(damaged[place] ^ 0xFF);
    // Either outcome is fine for a flipped byte. What fails the test is another kind of exception
    // or a crash.
    try {
      Unzip(damaged, 1000);  // may be sound where the byte says nothing
    } catch (const FormatError&) {
    }
  }
}
