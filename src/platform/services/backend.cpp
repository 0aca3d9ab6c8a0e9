/*
 * Tests on a worker whether the backend's folder can be used, and makes the app of a project id
 * when it is first asked for.
 */
#include "platform/services/backend.h"

#include <unistd.h>

#include <filesystem>

Task<DependencyStatus> LocalBackend::CheckAndFixDependencies() {
  return workers_.Run([folder = options_.folder] {
    std::error_code problem;
    // The error is not looked at, because the next line tests what counts: whether the folder is
    // there.
    std::filesystem::create_directories(folder, problem);
    if (!std::filesystem::is_directory(folder, problem)) return DependencyStatus::UnavilableMissing;
    const bool isUsable = access(folder.c_str(), R_OK | W_OK | X_OK) == 0;
    return isUsable ? DependencyStatus::Available : DependencyStatus::UnavailablePermission;
  });
}

BackendApp& LocalBackend::GetApp(const BackendOptions& options) {
  for (const auto& app : apps_) {
    // The id alone decides; for a known one the folder in the options is ignored.
    if (app->ProjectId() == options.projectId) return *app;
  }
  apps_.push_back(std::make_unique<BackendApp>(options.projectId, options.folder, workers_));
  return *apps_.back();
}
