#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/event.h"
#include "base/ordered_map.h"
#include "base/task.h"

class BackendApp;
class ITaskRunner;

// Why a fetch failed: the code of its BackendError, when it is not one of the network.
enum class FetchFailureReason { Invalid = 0, Throttled = 1, Error = 2 };
template <>
struct EnumNames<FetchFailureReason> {
  static constexpr EnumName all[] = {{"Invalid", FetchFailureReason::Invalid},
                                     {"Throttled", FetchFailureReason::Throttled},
                                     {"Error", FetchFailureReason::Error}};
};

enum class LastFetchStatus { Success = 0, Failure = 1, Pending = 2 };

enum class ValueSource { StaticValue = 0, RemoteValue = 1, DefaultValue = 2 };

struct RemoteConfigValue {
  std::string text;
  ValueSource source = ValueSource::StaticValue;  // static: the key has no value
};

// Texts under keys that the backend gives to every game. What is fetched becomes current only when
// it is activated.
class IFirebaseRemoteConfig {
 public:
  virtual ~IFirebaseRemoteConfig() = default;
  virtual void Initialize(BackendApp& app) = 0;
  virtual bool Available() const = 0;  // initialised

  virtual Task<> FetchAsync() = 0;  // always asks the server; fails with a BackendError
  virtual LastFetchStatus Info() const = 0;
  virtual Task<> ActivateAsync() = 0;  // the last fetched values, also those of an earlier run

  virtual RemoteConfigValue GetValue(const std::string& key) const = 0;
  virtual std::vector<std::string> Keys() const = 0;

  Event<int> OnConfigUpdateListener;  // the server has new values; an error code, or 0
};

// Reads "config.json" in the backend's folder: each key with its record.
class FirebaseRemoteConfigWrapper final : public IFirebaseRemoteConfig {
 public:
  // What was fetched last is kept in the file; without one it is forgotten with the program.
  explicit FirebaseRemoteConfigWrapper(ITaskRunner& workers, std::string cacheFile = "")
      : workers_(workers), cacheFile_(std::move(cacheFile)) {}

  void Initialize(BackendApp& app) override { app_ = &app; }
  bool Available() const override { return app_ != nullptr; }
  Task<> FetchAsync() override;
  LastFetchStatus Info() const override { return status_; }
  Task<> ActivateAsync() override;
  RemoteConfigValue GetValue(const std::string& key) const override;
  std::vector<std::string> Keys() const override;

 private:
  using Values = OrderedMap<std::string, std::string>;

  BackendApp& App() const;

  ITaskRunner& workers_;
  const std::string cacheFile_;
  BackendApp* app_ = nullptr;
  LastFetchStatus status_ = LastFetchStatus::Pending;
  std::shared_ptr<const Values> fetched_;
  std::shared_ptr<const Values> active_ = std::make_shared<Values>();
};
