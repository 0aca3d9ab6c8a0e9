#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/ordered_map.h"
#include "base/task.h"
#include "platform/services/remote_config.h"

class IApplicationPauseNotifier;
class ITaskRunner;
class Preferences;
struct SemanticVersion;

// Stands before the server's settings. New ones are on probation until a map has stood with them
// for a minute. When two starts in a row have failed before that, the last good ones hold until the
// server has others; after an update of the game the built-in ones.
class SettingsProbation final : public IFirebaseRemoteConfig {
 public:
  SettingsProbation(std::unique_ptr<IFirebaseRemoteConfig> server, const std::string& file,
                    const SemanticVersion& version, IApplicationPauseNotifier& pauses,
                    ITaskRunner& workers);
  ~SettingsProbation() override;

  void HandleMapBuilt();
  void HandleFailedStart();
  void HandleUpdateAsked();  // the game stands still with them, as it should

  void Initialize(BackendApp& app) override { server_->Initialize(app); }
  bool Available() const override { return server_->Available(); }
  Task<> FetchAsync() override { return server_->FetchAsync(); }
  LastFetchStatus Info() const override { return server_->Info(); }
  Task<> ActivateAsync() override;
  RemoteConfigValue GetValue(const std::string& key) const override;
  std::vector<std::string> Keys() const override;

 private:
  using Texts = OrderedMap<std::string, std::string>;  // by their keys

  static constexpr int kMostFailures = 2;
  static constexpr double kProbation = 60;  // seconds

  void HandlePause(bool isPaused);
  void HoldLastGood();
  void EndProbation();
  void AwaitProof();  // anew
  Task<> Prove();
  Task<> WriteNotes();

  const std::unique_ptr<IFirebaseRemoteConfig> server_;
  // There a start has failed from its beginning, until it has not: a dead game writes nothing.
  const std::shared_ptr<Preferences> notes_;
  ITaskRunner& workers_;

  std::string current_;  // digest of what the server wants
  Texts active_;         // what holds
  bool isOnProbation_ = false;
  int failures_ = 0;  // of what is on probation, before this start
  bool isMapBuilt_ = false;
  bool isPaused_ = false;
  Task<> proof_;
  Task<> writing_;
  Subscriptions subscriptions_;
};
