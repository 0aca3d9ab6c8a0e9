/*
 * Runs an app of the backend on a folder and guards its lifetime against the workers that answer
 * for it. Each answer begins with a visit, which is refused once the app is closed, and the
 * destructor waits for the visits under way. File names go through PathOf, which keeps them below
 * the folder. Reading and writing take no lock themselves, so a change based on what was read
 * needs one Lock around both.
 */
#include "platform/services/backend_app.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <fmt/core.h>

#include <chrono>
#include <condition_variable>
#include <filesystem>
#include <mutex>

#include "base/files.h"
#include "platform/services/install.h"
#include "platform/services/secrets.h"

namespace {
DateTime MachineClock() {
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  // A tick is 100 nanoseconds, so one second gives 10,000,000.
  const int64_t ticks = std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100;
  return (FromUnixTimestamp(0) + TimeSpan::FromTicks(ticks)).WithKind(DateTimeKind::Utc);
}

bool LeavesItsFolder(const std::string& name) {
  // Normalised first: "a/../../b" becomes "../b" and is caught, while "a/../b" is just "b".
  const std::filesystem::path path = std::filesystem::path(name).lexically_normal();
  // The empty name is tested first, as its path has no first part to look at. An absolute path
  // would replace the folder when joined to it.
  return name.empty() || name.find('\0') != std::string::npos || path.is_absolute() ||
         *path.begin() == "..";
}
}  // namespace

// Shared by the app and its jobs, so a job that starts after the app is gone can still ask, and be
// refused, without touching the app.
class BackendApp::Visitors {
 public:
  bool TryEnter() {
    const std::lock_guard guard(lock_);
    if (isClosed_) return false;
    ++inside_;
    return true;
  }
  void Leave() {
    const std::lock_guard guard(lock_);
    --inside_;
    left_.notify_all();
  }
  void Close() {
    std::unique_lock guard(lock_);
    // Closing comes before waiting: nobody new gets in, so the count can only fall.
    isClosed_ = true;
    left_.wait(guard, [this] { return inside_ == 0; });
  }

 private:
  std::mutex lock_;
  std::condition_variable left_;
  int inside_ = 0;
  bool isClosed_ = false;
};

BackendApp::Visit::Visit(std::shared_ptr<Visitors> visitors) : visitors_(std::move(visitors)) {
  if (!visitors_->TryEnter()) throw BackendError(kNetworkRequestFailed, "the backend is closed");
}

BackendApp::Visit::~Visit() { visitors_->Leave(); }

BackendApp::BackendApp(std::string projectId, std::string folder, ITaskRunner& workers)
    : clock(MachineClock),
      makeId(RandomSecret),
      projectId_(std::move(projectId)),
      folder_(std::move(folder)),
      workers_(workers),
      visitors_(std::make_shared<Visitors>()),
      services_("BackendApp") {
  std::filesystem::create_directories(folder_);
  services_.AddExisting(*this);
  InstallLocalServices(services_);
}

// Waits before any member is destroyed. An answer must not destroy its own app, or it would wait
// for itself.
BackendApp::~BackendApp() { visitors_->Close(); }

void BackendApp::CheckNetwork() const {
  if (isOffline) throw BackendError(kNetworkRequestFailed, "there is no connection");
  if (isFailing) throw BackendError(kNetworkRequestFailed, "the backend does not answer");
}

std::string BackendApp::PathOf(const std::string& name) const {
  if (LeavesItsFolder(name)) throw ArgumentError("not a name of the backend: " + name);
  return (std::filesystem::path(folder_) / name).lexically_normal().string();
}

std::string BackendApp::NameIn(const std::string& folder, const std::string& path) {
  // Tests the path alone, because "../x" would leave this folder and yet stay within the app's.
  if (LeavesItsFolder(path)) throw ArgumentError("not a name in " + folder + ": " + path);
  return folder + "/" + path;
}

std::optional<std::string> BackendApp::Read(const std::string& name) const {
  const std::string path = PathOf(name);
  // A missing file and a folder both give nothing.
  return std::filesystem::is_regular_file(path) ? ReadFile(path) : std::nullopt;
}

void BackendApp::Write(const std::string& name, const std::string& text) const {
  static std::atomic<unsigned> files = 0;  // workers may write one name at the same time
  const std::string path = PathOf(name);
  std::filesystem::create_directories(std::filesystem::path(path).parent_path());
  // The process id keeps processes apart, and the counter the workers of one process.
  ReplaceFile(path, text, fmt::format(".{}-{}.tmp", getpid(), ++files));
}

bool BackendApp::Remove(const std::string& name) const {
  return std::filesystem::remove(PathOf(name));
}

BackendApp::Lock::Lock(const BackendApp& app)
    : file_(open((app.folder_ + "/.lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600)) {
  if (file_ < 0) throw Error("cannot lock " + app.folder_);
  // Waits until the holder is done. Each Lock opens the file anew, so it also shuts out other
  // threads of this process, and a second one in the same thread would wait forever.
  if (flock(file_, LOCK_EX) == 0) return;
  // The destructor does not run when the constructor throws.
  close(file_);
  throw Error("cannot lock " + app.folder_);
}

BackendApp::Lock::~Lock() { close(file_); }
