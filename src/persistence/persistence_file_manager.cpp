#include "persistence/persistence_file_manager.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <filesystem>
#include <system_error>

#include "base/log.h"
#include "base/main_thread.h"
#include "persistence/text_encoding.h"
#include "toolkit/compression.h"

namespace {
constexpr auto kLongestWaitToRead = std::chrono::seconds(3);

[[noreturn]] void ThrowSystemError(const std::string& path) {
  throw std::system_error(errno, std::generic_category(), path);
}

class SaveFolderFile {
 public:
  SaveFolderFile(const std::string& path, int flags)
      : path_(path), number_(open(path.c_str(), flags | O_CLOEXEC, 0600)) {
    if (number_ < 0) ThrowSystemError(path_);
  }
  ~SaveFolderFile() { close(number_); }
  SaveFolderFile(const SaveFolderFile&) = delete;

  std::string ReadAll() {
    std::string bytes;
    size_t length = 0;
    for (ssize_t count = 1; count > 0; length += count) {
      bytes.resize(std::max<size_t>(length * 2, 64 << 10));
      count = read(number_, bytes.data() + length, bytes.size() - length);
      if (count < 0) ThrowSystemError(path_);
    }
    bytes.resize(length);
    return bytes;
  }
  void Write(std::string_view text) {
    while (!text.empty()) {
      const ssize_t count = write(number_, text.data(), text.size());
      if (count < 0 && errno == EINTR) continue;
      if (count < 0) ThrowSystemError(path_);
      text.remove_prefix(count);
    }
  }
  void Sync() {
    if (fsync(number_) != 0) ThrowSystemError(path_);
  }

 private:
  const std::string path_;
  const int number_;
};

// A file that was renamed or removed may come back after a power cut until its folder is synced.
void SyncFolderOf(const std::string& path) {
  SaveFolderFile(std::filesystem::path(path).parent_path(), O_RDONLY | O_DIRECTORY).Sync();
}

void MoveInPlace(const std::string& temp, const std::string& path) {
  if (rename(temp.c_str(), path.c_str()) != 0) ThrowSystemError(path);
  SyncFolderOf(path);
}

void ReplaceSafely(const std::string& path, std::string_view text) {
  const std::string temp = path + PersistenceFileManager::kTempEnding;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path());
  try {
    SaveFolderFile file(temp, O_WRONLY | O_CREAT | O_TRUNC);
    file.Write(text);
    file.Sync();
  } catch (...) {
    unlink(temp.c_str());  // half a file only takes room
    throw;
  }
  MoveInPlace(temp, path);
}

bool IsDiskFull(const std::system_error& error) {
  return error.code() == std::errc::no_space_on_device || error.code().value() == EDQUOT;
}
}  // namespace

PersistenceFileManager::PersistenceFileManager(std::string directory, MainThread& mainThread)
    : directory_(std::move(directory)),
      mainThread_(mainThread),
      self_(std::make_shared<PersistenceFileManager*>(this)) {}

PersistenceFileManager::~PersistenceFileManager() {
  if (folder_ >= 0) close(folder_);
}

void PersistenceFileManager::Initialize() {
  std::filesystem::create_directories(directory_);
  folder_ = open(directory_.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder_ < 0) ThrowSystemError(directory_);
  if (flock(folder_, LOCK_EX | LOCK_NB) == 0) return;
  if (errno == EWOULDBLOCK) {
    throw InvalidOperationError("another game is already running with the saves in " + directory_);
  }
  LogWarning("The saves in {} cannot be locked against a second game", directory_);
}

std::string PersistenceFileManager::GetFullPath(const std::string& name) const {
  return std::filesystem::path(directory_) / name;
}

bool PersistenceFileManager::Exists(const std::string& name) const {
  std::error_code unknown;
  return std::filesystem::exists(GetFullPath(name), unknown);
}

std::optional<std::string> PersistenceFileManager::Read(const std::string& name) {
  const std::unique_lock guard(lock_, kLongestWaitToRead);
  if (!guard) throw FileAccessError(name + " cannot be read: the save folder is busy");
  std::string bytes;
  try {
    bytes = SaveFolderFile(GetFullPath(name), O_RDONLY).ReadAll();
  } catch (const std::system_error& error) {
    if (error.code() == std::errc::no_such_file_or_directory) return std::nullopt;
    throw FileAccessError(std::string("a file cannot be read: ") + error.what());
  }
  if (name.ends_with(".gzip")) bytes = Decompress(bytes);
  return DecodeFileText(std::move(bytes));
}

bool PersistenceFileManager::WriteAllText(const std::string& name, std::string_view text) {
  const std::lock_guard guard(lock_);
  try {
    ReplaceSafely(GetFullPath(name), text);
    return true;
  } catch (const std::system_error& error) {
    if (IsDiskFull(error)) ShowDiskFullWarning();
    LogError("{}{}",
             IsDiskFull(error) ? "Disk full. Error: " : "A save was not written: ", error.what());
    return false;
  }
}

void PersistenceFileManager::Copy(const std::string& name, const std::string& destination,
                                  bool overwrite) {
  const std::lock_guard guard(lock_);
  if (!overwrite && Exists(destination)) throw ArgumentError(destination + " exists already");
  ReplaceSafely(GetFullPath(destination), SaveFolderFile(GetFullPath(name), O_RDONLY).ReadAll());
}

void PersistenceFileManager::Delete(const std::string& name) {
  const std::lock_guard guard(lock_);
  const std::string path = GetFullPath(name);
  if (std::filesystem::remove(path)) SyncFolderOf(path);
}

void PersistenceFileManager::RecoverFromTempFile(const std::string& name) {
  const std::lock_guard guard(lock_);
  MoveInPlace(GetFullPath(name) + kTempEnding, GetFullPath(name));
  LogInfo("Recovered game save from tmp file!");
}

void PersistenceFileManager::ShowDiskFullWarning() {
  if (std::exchange(sentDiskFullNotificationOnce_, true)) {
    LogWarning("Disk full warning popup already showed to user");
    return;
  }
  LogInfo("Showing disk full warning Popup");
  mainThread_.Schedule([self = std::weak_ptr(self_)] {
    if (const auto manager = self.lock()) (*manager)->OnDiskFull.Raise();
  });
}
