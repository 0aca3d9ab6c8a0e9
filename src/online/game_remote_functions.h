#pragma once

#include <string>
#include <vector>

#include "online/firebase_functions.h"
#include "online/network_time.h"

// The functions that this game has on the backend.
class GameRemoteFunctions : public IRemoteFunctions, public INetworkTimeProvider {
 public:
  void Initialize(IFirebaseFunctions& functions) override { functions_ = &functions; }
  Task<DateTime> GetNetworkTimeUtcAsync() override;
  bool CanBeAsked() const override { return functions_ != nullptr; }

  // Names of the developers' snapshots, without folder and ending.
  Task<std::vector<std::string>> GetSaveFiles(std::string firebaseId);
  Task<std::vector<std::string>> GetPublicSaveFiles();
  static std::vector<std::string> FilterFileName(std::string_view rawData);

 private:
  Task<JsonValue> Call(std::string name, JsonValue data);

  IFirebaseFunctions* functions_ = nullptr;
};
