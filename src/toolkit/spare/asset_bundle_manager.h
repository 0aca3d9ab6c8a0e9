#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/coroutine_runner.h"
#include "base/task.h"
#include "toolkit/spare/asset_bundle.h"

class Http;
struct HttpProgress;
struct HttpResponse;
class ITaskRunner;
class Preferences;

enum class AssetBundleResultCode { NetworkError = -2, Unknown = -1, Success = 0 };

struct AssetBundleLoadResult {
  std::shared_ptr<AssetBundle> bundle;
  long errorCode = 0;  // an AssetBundleResultCode, or what the host answered
  std::string error;

  bool Failed() const { return errorCode != 0; }
  bool CanRetry() const;
};

// A routine may wait for it: co_await *operation.
class IAssetBundleLoadOperation : public Wait {
 public:
  virtual const AssetBundleLoadResult& Result() const = 0;
  virtual bool IsDone() const = 0;
  virtual const std::string& BundleName() const = 0;
  virtual const std::string& BundleUrl() const = 0;  // empty before the manifest is there
  virtual size_t LoadedBytes() const = 0;            // with those of its dependencies
  virtual size_t TotalBytes() const = 0;

  bool Begin(const FrameClock&) override { return !IsDone(); }
  bool IsOver(const FrameClock&) override { return IsDone(); }
};

struct AssetBundleSettings {
  std::string defaultHost;
  std::string cacheFolder;  // empty: nothing is kept
};

// Fetches bundles and what they depend on from a host. Nothing is used that differs from the host's
// manifest, the last one of which is kept for starts without network. A bundle that failed is not
// tried again before the next start of the game.
class AssetBundleManager {
 public:
  AssetBundleManager(const Http& http, ITaskRunner& workers, Preferences& preferences,
                     RoutineScheduler& routines, AssetBundleSettings settings);
  ~AssetBundleManager();

  // Fetches the manifest. A host that begins with "file://" is a folder of this machine.
  void Initialize(const std::optional<std::string>& customHost = {});

  // Null: refused, or failed before; logged.
  std::shared_ptr<IAssetBundleLoadOperation> LoadAssetBundle(const std::string& assetBundleName);

  bool cacheLogEnabled = false;

 private:
  class Operation;
  using SharedOperation = std::shared_ptr<Operation>;
  using Operations = std::map<std::string, SharedOperation>;
  // Runs on a worker and throws when the archive is not what it should be.
  using Opener = std::function<FilesByName(const std::string& archive)>;

  SharedOperation Request(const std::string& name);
  SharedOperation Start(const std::string& name);
  Routine LoadManifest(SharedOperation operation);
  Routine LoadBundle(SharedOperation operation);
  Task<AssetBundleLoadResult> Fetch(SharedOperation operation, std::string version,
                                    bool mayBeCached, Opener open);
  Task<HttpResponse> Download(std::string url, std::shared_ptr<HttpProgress> progress) const;
  void Complete(const SharedOperation& operation);
  void LogCache() const;  // after each change of the tables

  const Http& http_;
  ITaskRunner& workers_;
  Preferences& preferences_;
  const std::string defaultHost_;
  const AssetBundleCache cache_;

  std::string hostDirectory_;
  SharedOperation manifestOperation_;  // null: not initialised
  AssetBundleManifest manifest_;
  Operations loadedAssetBundles_;
  Operations inProgressOperations_;
  Operations failedOperations_;
  std::map<std::string, std::vector<std::string>> dependenciesMap_;
  CoroutineRunner runner_;
};

// The bundle of one season, for a view.
class AssetBundleContent {
 public:
  AssetBundleContent(AssetBundleManager& manager, ICoroutineRunner& runner,
                     const std::string& name);

  void Load();  // once
  bool Loaded() const;
  std::shared_ptr<AssetBundle> Bundle() const;
  const std::shared_ptr<IAssetBundleLoadOperation>& LoadOperation() const { return operation_; }
  const std::string& BundleRoot() const { return bundleRoot_; }  // the folder of its files in it

  Event<> OnLoadComplete;

 private:
  Routine Run();

  AssetBundleManager& manager_;
  const std::string bundleName_;
  const std::string bundleRoot_;
  std::shared_ptr<IAssetBundleLoadOperation> operation_;
  UniqueCoroutine loading_;
};
