#pragma once

#include <string>

#include "base/json_value.h"
#include "base/task.h"

class BackendApp;

// Functions that run on the backend. Failures are BackendErrors.
class IFunctionsService {
 public:
  virtual ~IFunctionsService() = default;
  virtual Task<JsonValue> Call(std::string name, JsonValue data) = 0;
};

class LocalFunctions : public IFunctionsService {
 public:
  explicit LocalFunctions(BackendApp& app) : app_(app) {}
  Task<JsonValue> Call(std::string name, JsonValue data) override;

 private:
  BackendApp& app_;
};
