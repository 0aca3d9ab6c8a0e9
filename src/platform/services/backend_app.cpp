#include "platform/services/backend_app.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iterator>

BackendApp::BackendApp(std::string projectId, std::string folder, ITaskRunner& workers)
    : projectId_(std::move(projectId)), folder_(std::move(folder)), workers_(workers) {
  std::filesystem::create_directories(folder_);
}

void BackendApp::CheckNetwork() const {
  if (isOffline) throw BackendError(kNetworkRequestFailed, "there is no connection");
  if (isFailing) throw BackendError(kNetworkRequestFailed, "the backend does not answer");
}

std::string BackendApp::PathOf(const std::string& name) const {
  const std::filesystem::path path = std::filesystem::path(name).lexically_normal();
  if (name.empty() || path.is_absolute() || *path.begin() == "..") {
    throw ArgumentError("not a name of the backend: " + name);
  }
  return (std::filesystem::path(folder_) / path).string();
}

std::optional<std::string> BackendApp::Read(const std::string& name) const {
  std::ifstream file(PathOf(name), std::ios::binary);
  if (!file) return {};
  return std::string(std::istreambuf_iterator<char>(file), {});
}

void BackendApp::Write(const std::string& name, const std::string& text) const {
  const std::string path = PathOf(name);
  std::filesystem::create_directories(std::filesystem::path(path).parent_path());
  const std::string temporary = path + "." + std::to_string(getpid()) + ".tmp";
  std::ofstream file(temporary, std::ios::binary);
  file << text;
  file.close();
  if (!file) throw Error("cannot write " + temporary);
  std::filesystem::rename(temporary, path);
}

bool BackendApp::Remove(const std::string& name) const {
  return std::filesystem::remove(PathOf(name));
}

BackendApp::Lock::Lock(const BackendApp& app)
    : file_(open((app.folder_ + "/.lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600)) {
  if (file_ < 0 || flock(file_, LOCK_EX) != 0) throw Error("cannot lock " + app.folder_);
}

BackendApp::Lock::~Lock() {
  if (file_ >= 0) close(file_);
}
