#pragma once

#include <string>
#include <vector>

#include "base/json_value.h"
#include "base/task.h"
#include "platform/services/firebase_module.h"

class IFunctionsService;

class IFirebaseFunctions {
 public:
  virtual ~IFirebaseFunctions() = default;
  virtual Task<JsonValue> CallAsync(std::string name, JsonValue data = {}) = 0;
};

// A client of the backend's functions. It is given them as soon as they can be called.
class IRemoteFunctions {
 public:
  virtual ~IRemoteFunctions() = default;
  virtual void Initialize(IFirebaseFunctions& functions) = 0;
};

class FirebaseFunctions : public IFirebaseFunctions, public IFirebaseModule {
 public:
  void Initialize(BackendApp& app) override;
  void SetupRemoteFunctions(IRemoteFunctions& client);
  Task<JsonValue> CallAsync(std::string name, JsonValue data) override;

 private:
  IFunctionsService* service_ = nullptr;
  std::vector<IRemoteFunctions*> pendingRemoteFunctions_;
};
