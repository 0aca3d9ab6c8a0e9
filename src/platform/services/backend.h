/*
 * Tells whether the backend can be used and hands out its apps, here with an implementation that
 * works in a folder. DefaultApp is GetApp with the stored options, so asking for the same project
 * id either way gives the same app.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "platform/services/backend_app.h"

// Whether this machine can use the backend at all.
enum class DependencyStatus {
  // LocalBackend answers with this one, UnavilableMissing when there is no folder, or
  // UnavailablePermission when it may not be read, written and entered.
  Available,
  UnavailableDisabled,
  UnavailableInvalid,
  UnavilableMissing,
  UnavailablePermission,
  UnavailableUpdaterequired,
  UnavailableUpdating,
  UnavailableOther
};
template <>
struct EnumNames<DependencyStatus> {
  static constexpr EnumName all[] = {
      {"Available", DependencyStatus::Available},
      {"UnavailableDisabled", DependencyStatus::UnavailableDisabled},
      {"UnavailableInvalid", DependencyStatus::UnavailableInvalid},
      {"UnavilableMissing", DependencyStatus::UnavilableMissing},
      {"UnavailablePermission", DependencyStatus::UnavailablePermission},
      {"UnavailableUpdaterequired", DependencyStatus::UnavailableUpdaterequired},
      {"UnavailableUpdating", DependencyStatus::UnavailableUpdating},
      {"UnavailableOther", DependencyStatus::UnavailableOther}};
};

struct BackendOptions {
  std::string projectId;
  std::string folder;
};

// Gives the apps of the backend. They live as long as it does.
class IBackend {
 public:
  virtual ~IBackend() = default;
  virtual Task<DependencyStatus> CheckAndFixDependencies() = 0;
  virtual BackendApp& DefaultApp() = 0;
  virtual BackendApp& GetApp(const BackendOptions& options) = 0;  // one for each project id
};

class LocalBackend : public IBackend {
 public:
  LocalBackend(BackendOptions options, ITaskRunner& workers)
      : options_(std::move(options)), workers_(workers) {}

  Task<DependencyStatus> CheckAndFixDependencies() override;
  BackendApp& DefaultApp() override { return GetApp(options_); }
  BackendApp& GetApp(const BackendOptions& options) override;

 private:
  BackendOptions options_;
  // Only a reference, so the runner has to outlive the backend and its apps.
  ITaskRunner& workers_;
  // Held by pointer, so the references given out stay valid when the vector grows.
  std::vector<std::unique_ptr<BackendApp>> apps_;
};
