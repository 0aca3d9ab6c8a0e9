/*
 * Loads asset bundles by name, from the disk cache or the host, and gives all callers that ask for
 * the same bundle one shared operation. Initialize must come first: it starts the manifest, whose
 * hashes and dependencies each later load waits for. Request looks for a known operation or starts
 * a LoadBundle coroutine; Fetch reads, downloads and checks on worker threads; Complete then moves
 * the operation from the ones in progress to the loaded or the failed ones. AssetBundleContent
 * sits on top and loads one season's bundle, with an event at the end.
 */
#include "toolkit/spare/asset_bundle_manager.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "base/json.h"
#include "base/log.h"
#include "base/task_runner.h"
#include "platform/storage/preferences.h"
#include "toolkit/cryptographer.h"
#include "toolkit/spare/http.h"

namespace {

constexpr char kPlatform[] = "android";
constexpr char kManifestName[] = "android";
constexpr char kManifestVersionKey[] = "manifestVersion";
constexpr char kManifestFile[] = "assetbundlemanifest";
constexpr char kLastManifest[] = "last";  // its version in the cache
constexpr char kFileScheme[] = "file://";
// Ten minutes and 64 MiB. The size also holds for bundles read from a local folder.
constexpr HttpLimits kLimits{.seconds = 600, .bytes = 64u << 20};
// 256 MiB, handed to Unzip separately because the limit above counts packed bytes only.
constexpr size_t kLongestUnpacked = 256u << 20;

AssetBundleLoadResult FailureOf(AssetBundleResultCode code, std::string error) {
  return {nullptr, static_cast<long>(code), std::move(error)};
}

// An HTTP status outside 200 to 299 is kept as the error code, so that CanRetry can recognise 408
// and 504. Without such a status the failure counts as a network error.
AssetBundleLoadResult FailureOf(const HttpResponse& response) {
  const bool isAnswer = response.status != 0 && (response.status < 200 || response.status > 299);
  if (isAnswer) return {nullptr, response.status, response.error};
  return FailureOf(AssetBundleResultCode::NetworkError, response.error);
}

// Answers in the form of an HTTP response, so Fetch need not know whether the host is a folder. A
// missing file becomes a 404.
HttpResponse ReadLocalBundle(const std::string& path) {
  std::error_code error;
  const auto size = std::filesystem::file_size(path, error);
  std::ifstream file(path, std::ios::binary);
  if (error || !file) return {.status = 404, .error = "there is no file " + path};
  if (size > kLimits.bytes) return {.error = path + " is too long"};
  return {.status = 200, .body = std::string(std::istreambuf_iterator<char>(file), {})};
}

std::string Join(const std::string& folder, const std::string& name) {
  return folder.ends_with('/') ? folder + name : folder + '/' + name;
}

// The parsed manifest is dropped here, as this runs on a worker. The text goes on as the only file
// of a bundle, and LoadManifest parses it again for manifest_.
FilesByName OpenManifest(const std::string& text) {
  FromJson<AssetBundleManifest>(text);
  return {{kManifestFile, text}};
}

FilesByName OpenArchive(const std::string& archive, const std::string& hash) {
  // Checked before unpacking, and for cached archives too, so a damaged copy on the disk is
  // noticed.
  if (GetSHA256Hash(archive) != hash) throw FormatError("it is not what the manifest promises");
  return Unzip(archive, kLongestUnpacked);
}

struct Opened {
  std::shared_ptr<AssetBundle> bundle;  // none: not what it should be
  size_t bytes = 0;
};

// Turns an exception from `open` into an empty Opened, which Fetch takes as a reason to download
// or, after the download, as a failure. `bytes` is the size of the archive, not of the unpacked
// files.
template <class Opener>
Opened TryOpen(const std::string& name, const std::string& archive, const Opener& open) {
  try {
    return {std::make_shared<AssetBundle>(open(archive)), archive.size()};
  } catch (...) {
    LogException(std::current_exception(), "the asset bundle " + name + " is not used");
    return {};
  }
}

template <class Map>
std::string KeysOf(const Map& map) {
  std::string keys;
  for (const auto& [key, value] : map) keys += (keys.empty() ? "" : ", ") + key;
  return keys;
}

}  // namespace

bool AssetBundleLoadResult::CanRetry() const {
  // Timeouts, reported by the server (408) or a gateway (504), and network errors may pass; other
  // codes count as final.
  return errorCode == 408 || errorCode == 504 ||
         errorCode == static_cast<long>(AssetBundleResultCode::NetworkError);
}

// The state of one load, shared by the manager's maps, its coroutine and the callers. Callers see
// it through the read-only interface, while the manager writes the public fields.
class AssetBundleManager::Operation : public IAssetBundleLoadOperation {
 public:
  // One download; others that depend on it look at it too.
  struct Transfer : HttpProgress {
    // Set after success and failure alike: it tells that nothing more will come, not that the
    // bundle is usable.
    bool isOver = false;
  };

  explicit Operation(std::string name) : name_(std::move(name)) {}

  const AssetBundleLoadResult& Result() const override { return result; }
  bool IsDone() const override { return isDone; }
  const std::string& BundleName() const override { return name_; }
  const std::string& BundleUrl() const override { return url; }
  size_t LoadedBytes() const override { return Sum(&Transfer::loadedBytes); }
  size_t TotalBytes() const override { return Sum(&Transfer::totalBytes); }

  bool AreTransfersOver() const {
    return std::ranges::all_of(transfers, [](const auto& transfer) { return transfer->isOver; });
  }

  std::string url;
  AssetBundleLoadResult result;
  bool isDone = false;
  const std::shared_ptr<Transfer> own = std::make_shared<Transfer>();
  // Starts with the bundle's own download; LoadBundle adds the manifest's and those of the
  // dependencies. Progress is the sum: 30 of 100 bytes here and 50 of 50 in a dependency show as
  // 80 of 150.
  std::vector<std::shared_ptr<const Transfer>> transfers{own};

 private:
  size_t Sum(std::atomic<size_t> HttpProgress::*bytes) const {
    size_t sum = 0;
    for (const auto& transfer : transfers) sum += (*transfer).*bytes;
    return sum;
  }

  const std::string name_;
};

AssetBundleManager::AssetBundleManager(const Http& http, ITaskRunner& workers,
                                       Preferences& preferences, RoutineScheduler& routines,
                                       AssetBundleSettings settings)
    : http_(http),
      workers_(workers),
      preferences_(preferences),
      defaultHost_(std::move(settings.defaultHost)),
      cache_(std::move(settings.cacheFolder)),
      runner_(routines, "asset bundles") {}

AssetBundleManager::~AssetBundleManager() = default;

void AssetBundleManager::Initialize(const std::optional<std::string>& customHost) {
  // Only the first call has an effect. Later ones, even with another host, at most log why the
  // manifest failed.
  if (manifestOperation_) {
    if (manifestOperation_->result.Failed()) LogError("{}", manifestOperation_->result.error);
    return;
  }
  const std::string host = customHost.value_or(defaultHost_);
  const bool isFolder = customHost && host.starts_with(kFileScheme);
  // A custom folder is used as it stands, any other host gets the platform added. As the manifest
  // is itself called "android", it is fetched from "host/android/android".
  hostDirectory_ = isFolder ? host : Join(host, kPlatform);
  manifestOperation_ = Start(kManifestName);
  runner_.StartCoroutine(LoadManifest(manifestOperation_));
}

std::shared_ptr<IAssetBundleLoadOperation> AssetBundleManager::LoadAssetBundle(
    const std::string& assetBundleName) {
  return Request(assetBundleName);
}

// Null means refused: no Initialize yet, a name that is not allowed, or a bundle that failed
// before. Otherwise the caller gets an operation, which may be done already.
AssetBundleManager::SharedOperation AssetBundleManager::Request(const std::string& name) {
  if (!manifestOperation_) {
    LogError("Asset bundle manager not initialized");
    return nullptr;
  }
  if (!IsAssetBundleName(name)) {
    LogError("No asset bundle may be called \"{}\"", name);
    return nullptr;
  }
  if (const auto failed = failedOperations_.find(name); failed != failedOperations_.end()) {
    LogError("Failed to GetLoadedAssetBundle. Reason: {}", failed->second->result.error);
    return nullptr;
  }
  if (const auto loaded = loadedAssetBundles_.find(name); loaded != loadedAssetBundles_.end()) {
    // An unloaded bundle leaves its operation in the map, so it is taken out here and loaded
    // afresh below. Callers that still hold the old operation keep it.
    if (loaded->second->result.bundle->IsLoaded()) return loaded->second;
    loadedAssetBundles_.erase(loaded);
    LogCache();
  }
  const auto inProgress = inProgressOperations_.find(name);
  // Joining the running load prevents a second download, and it ends the recursion when bundles
  // depend on each other in a circle.
  if (inProgress != inProgressOperations_.end()) return inProgress->second;

  // This failure is the manifest's, so it is returned as done but not entered among the failed
  // bundles.
  if (manifestOperation_->result.Failed()) {
    auto failure = std::make_shared<Operation>(name);
    failure->result = manifestOperation_->result;
    failure->isDone = true;
    return failure;
  }
  const SharedOperation operation = Start(name);
  runner_.StartCoroutine(LoadBundle(operation));
  return operation;
}

// Enters the operation as in progress before its coroutine runs, so that requests made meanwhile
// find it. The coroutine has to end in Complete, which takes the entry out again.
AssetBundleManager::SharedOperation AssetBundleManager::Start(const std::string& name) {
  const auto operation = inProgressOperations_[name] = std::make_shared<Operation>(name);
  LogCache();
  return operation;
}

Routine AssetBundleManager::LoadManifest(SharedOperation operation) {
  int version = preferences_.GetInt(kManifestVersionKey) + 1;
  // The cache is not read at first, so that a newer manifest is noticed, but a good download is
  // still written to it as "last". With 4 stored, success stores 5; after a failure the number
  // goes back to 4 and the kept copy is tried.
  AssetBundleLoadResult result = co_await Fetch(operation, kLastManifest, false, &OpenManifest);
  if (result.Failed()) {  // no network, perhaps: the last one is still good
    --version;
    result = co_await Fetch(operation, kLastManifest, true, &OpenManifest);
  }
  if (!result.Failed()) {
    // Filled before Complete marks the operation as done, because the waiting LoadBundle
    // coroutines read manifest_ right after that.
    manifest_ = FromJson<AssetBundleManifest>(*result.bundle->Find(kManifestFile));
    preferences_.SetInt(kManifestVersionKey, version);
  }
  co_await NextFrame();  // never over inside the call that asked for it
  operation->result = std::move(result);
  Complete(operation);
}

Routine AssetBundleManager::LoadBundle(SharedOperation operation) {
  const std::string& name = operation->BundleName();
  if (!manifestOperation_->isDone) {
    // Added only while the manifest is still loading, so its bytes count for the bundles that
    // really wait for it.
    operation->transfers.push_back(manifestOperation_->own);
    co_await *manifestOperation_;
  }
  const AssetBundleInfo* info = manifest_.assetBundles.Find(name);
  if (manifestOperation_->result.Failed()) {
    operation->result = manifestOperation_->result;
  } else if (!info) {
    operation->result = FailureOf(AssetBundleResultCode::Unknown, "the manifest does not name it");
  } else {
    // The hash serves as the version in the cache: a changed bundle has another hash and so misses
    // the old copy.
    const auto fetched =
        Fetch(operation, info->hash, true,
              [hash = info->hash](const auto& archive) { return OpenArchive(archive, hash); });
    const std::vector<std::string>& dependencies = dependenciesMap_[name] =
        manifest_.AllDependencies(name);
    LogCache();
    // The list already holds indirect dependencies, so the progress covers them all. Each one
    // requested here runs through its own LoadBundle.
    for (const std::string& dependency : dependencies) {
      // One that failed before is done without.
      if (const auto other = Request(dependency)) operation->transfers.push_back(other->own);
    }
    operation->result = co_await fetched;
    // Waits for the transfers, not for the operations to be done. If a and b depend on each other,
    // each would otherwise wait for the other to complete, for ever. A dependency that fails ends
    // its transfer too and leaves this result as it is.
    co_await Until([&operation] { return operation->AreTransfersOver(); });
  }
  co_await NextFrame();
  Complete(operation);
}

Task<AssetBundleLoadResult> AssetBundleManager::Fetch(SharedOperation operation,
                                                      std::string version, bool mayBeCached,
                                                      Opener open) {
  const std::string name = operation->BundleName();
  operation->url = Join(hostDirectory_, name);
  Opened opened;
  if (mayBeCached) {
    // The lambda takes copies of all it needs, so the worker does not touch the manager's members.
    opened = co_await workers_.Run([cache = cache_, name, version, open] {
      const auto kept = cache.Read(name, version);
      return kept ? TryOpen(name, *kept, open) : Opened();
    });
  }
  LogInfo("Loading \"{}\" from cache? {}{}", name, opened.bundle ? "True" : "False",
          version == kLastManifest ? "" : " hash:" + version);
  // Reached with nothing in the cache as well as with a kept copy that did not open, so a damaged
  // copy is replaced by a new download.
  if (!opened.bundle) {
    HttpResponse response = co_await Download(operation->url, operation->own);
    if (!response.IsSuccess()) {
      LogError("{}", response.error);
      // Needed on this path too: the bundle's own transfer is among those LoadBundle waits for,
      // and Complete comes only after that wait.
      operation->own->isOver = true;
      co_return FailureOf(response);
    }
    opened = co_await workers_.Run(
        [cache = cache_, name, version, open, archive = std::move(response.body)] {
          Opened fresh = TryOpen(name, archive, open);
          // Written only after it has opened, so an archive with the wrong hash does not get into
          // the cache.
          if (fresh.bundle) cache.Write(name, version, archive);
          return fresh;
        });
  }
  // Sets both counts to the archive's size, so a bundle from the cache, which had no download to
  // count, also shows as complete.
  operation->own->loadedBytes = opened.bytes;
  operation->own->totalBytes = opened.bytes;
  operation->own->isOver = true;
  if (!opened.bundle) co_return FailureOf(AssetBundleResultCode::Unknown, "Null asset bundle");
  co_return AssetBundleLoadResult{std::move(opened.bundle), 0, ""};
}

Task<HttpResponse> AssetBundleManager::Download(std::string url,
                                                std::shared_ptr<HttpProgress> progress) const {
  if (!url.starts_with(kFileScheme)) {
    return http_.Get(std::move(url), kLimits, std::move(progress));
  }
  // Cuts off the scheme, which leaves the plain path, and reads the file on a worker because it
  // may be large.
  return workers_.Run(
      [path = url.substr(std::string_view(kFileScheme).size())] { return ReadLocalBundle(path); });
}

// The result must be set before this. `name` refers into the operation, so the caller has to hold
// on to it while the map entry is erased.
void AssetBundleManager::Complete(const SharedOperation& operation) {
  const std::string& name = operation->BundleName();
  operation->own->isOver = true;
  operation->isDone = true;
  inProgressOperations_.erase(name);
  if (operation->result.Failed()) {
    LogError("Failed downloading bundle {} from {}: {}", name, operation->url,
             operation->result.error);
    LogInfo("{}", name);
    failedOperations_[name] = operation;
  } else {
    loadedAssetBundles_[name] = operation;
  }
  LogCache();
}

void AssetBundleManager::LogCache() const {
  if (!cacheLogEnabled) return;
  LogInfo(">loaded: {}", KeysOf(loadedAssetBundles_));
  LogInfo(">progress: {}", KeysOf(inProgressOperations_));
  LogInfo(">error: {}", KeysOf(failedOperations_));
  LogInfo(">dependencies: {}", KeysOf(dependenciesMap_));
  LogInfo(">----------------------------------");
}

// For "winter" the bundle is "season/winter" and the root is "assets/assetbundles/season/winter".
AssetBundleContent::AssetBundleContent(AssetBundleManager& manager, ICoroutineRunner& runner,
                                       const std::string& name)
    : manager_(manager),
      bundleName_("season/" + name),
      bundleRoot_("assets/assetbundles/season/" + name),
      loading_(runner) {}

void AssetBundleContent::Load() {
  // Once the manager has given an operation, further calls do nothing, even after a failure. If it
  // refused with null, the next call asks again.
  if (!operation_) loading_.Start(Run());
}

Routine AssetBundleContent::Run() {
  operation_ = manager_.LoadAssetBundle(bundleName_);
  // A refused request has nothing to wait for and goes straight to the error below, with code and
  // text left empty.
  if (operation_) co_await *operation_;
  if (Loaded()) {
    OnLoadComplete.Raise();
    co_return;
  }
  LogError("Failed loading AssetBundle content. ErrorCode: {} Error: {}",
           operation_ ? std::to_string(operation_->Result().errorCode) : "",
           operation_ ? operation_->Result().error : "");
}

bool AssetBundleContent::Loaded() const {
  return operation_ && operation_->IsDone() && !operation_->Result().Failed();
}

// May return the bundle while Loaded is still false, because LoadBundle stores the result before
// it waits for the transfers of the dependencies.
std::shared_ptr<AssetBundle> AssetBundleContent::Bundle() const {
  return operation_ ? operation_->Result().bundle : nullptr;
}
