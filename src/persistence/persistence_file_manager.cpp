/*
 * Reads, replaces, copies, moves and deletes whole files in one save folder, with a mutex around
 * each of these steps. Initialize comes first: it makes the folder and locks it against a second
 * game. A read that fails throws, while a write that fails with a system error answers false and
 * has an event raised later on the main thread.
 */
#include "persistence/persistence_file_manager.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <filesystem>
#include <system_error>

#include "base/files.h"
#include "base/log.h"
#include "base/main_thread.h"
#include "persistence/text_encoding.h"
#include "toolkit/compression.h"

namespace {
constexpr auto kLongestWaitToRead = std::chrono::seconds(3);

// Reads errno, so it must come right after the call that failed.
[[noreturn]] void ThrowSystemError(const std::string& path) {
  throw std::system_error(errno, std::generic_category(), path);
}

// A used-up quota counts as a full disk. It is compared by its number because std::errc has no
// name for it.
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
  if (access(directory_.c_str(), W_OK) != 0) ThrowSystemError(directory_);
  if (folder_ >= 0) close(folder_);  // from a try that failed
  // The lock lasts as long as this descriptor is open. O_CLOEXEC keeps it from programs the game
  // starts, which could otherwise hold the lock after the game has ended.
  folder_ = open(directory_.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder_ < 0) ThrowSystemError(directory_);
  if (flock(folder_, LOCK_EX | LOCK_NB) == 0) return;
  // Only a lock held by somebody else stops the game; on other errors, such as a file system
  // without locks, it goes on unlocked.
  if (errno == EWOULDBLOCK) {
    throw FolderInUseError("another game is already running with the saves in " + directory_);
  }
  LogWarning("The saves in {} cannot be locked against a second game", directory_);
}

std::string PersistenceFileManager::GetFullPath(const std::string& name) const {
  return std::filesystem::path(directory_) / name;
}

// Takes no lock, so Copy can call it while holding one. An error while looking counts as not
// there.
bool PersistenceFileManager::Exists(const std::string& name) const {
  std::error_code unknown;
  return std::filesystem::exists(GetFullPath(name), unknown);
}

// Waiting too long and system errors become FileAccessError, which makes Persistence fail the
// load. Errors from unpacking or decoding pass as they are, and it takes them for damage and tries
// the next file.
std::optional<std::string> PersistenceFileManager::Read(const std::string& name) {
  const std::unique_lock guard(lock_, kLongestWaitToRead);
  if (!guard) throw FileAccessError(name + " cannot be read: the save folder is busy");
  std::optional<std::string> bytes;
  try {
    bytes = ReadFile(GetFullPath(name));
  } catch (const std::system_error& error) {
    throw FileAccessError(std::string("a file cannot be read: ") + error.what());
  }
  if (!bytes) return std::nullopt;
  if (name.ends_with(".gzip")) bytes = Decompress(*bytes);
  return DecodeFileText(*std::move(bytes));
}

// OnWriteFailed is raised once for a row of failures, and a success arms it again: fail, fail,
// success, fail raises it twice. A full disk has its own event and leaves isFailing_ alone.
bool PersistenceFileManager::WriteAllText(const std::string& name, std::string_view text) {
  const std::lock_guard guard(lock_);
  try {
    std::filesystem::create_directories(std::filesystem::path(GetFullPath(name)).parent_path());
    ReplaceFile(GetFullPath(name), text, kTemporaryEnding);
    isFailing_ = false;
    return true;
  } catch (const std::system_error& error) {
    if (IsDiskFull(error)) {
      ShowDiskFullWarning();
    } else if (!std::exchange(isFailing_, true)) {
      RaiseSoon(&PersistenceFileManager::OnWriteFailed);
    }
    LogError("{}{}",
             IsDiskFull(error) ? "Disk full. Error: " : "A save was not written: ", error.what());
    return false;
  }
}

// Copies the raw bytes without decoding them. Unlike WriteAllText it lets errors through, so
// callers decide whether a missing copy matters.
void PersistenceFileManager::Copy(const std::string& name, const std::string& destination,
                                  bool overwrite) {
  const std::lock_guard guard(lock_);
  if (!overwrite && Exists(destination)) throw ArgumentError(destination + " exists already");
  const auto bytes = ReadFile(GetFullPath(name));
  if (!bytes) throw FileAccessError("there is no " + name);
  ReplaceFile(GetFullPath(destination), *bytes, kTemporaryEnding);
}

void PersistenceFileManager::Move(const std::string& name, const std::string& destination) {
  const std::lock_guard guard(lock_);
  MoveFile(GetFullPath(name), GetFullPath(destination));
}

void PersistenceFileManager::Delete(const std::string& name) {
  const std::lock_guard guard(lock_);
  const std::string path = GetFullPath(name);
  // A file that is not there is no error and needs no sync.
  if (std::filesystem::remove(path)) SyncFolderOf(path);
}

void PersistenceFileManager::RecoverFromTemporaryFile(const std::string& name) {
  const std::lock_guard guard(lock_);
  MoveFile(GetFullPath(name) + kTemporaryEnding, GetFullPath(name));
  LogInfo("Recovered game save from tmp file!");
}

// Raises OnDiskFull only the first time; unlike isFailing_, the flag is not reset by a write that
// succeeds.
void PersistenceFileManager::ShowDiskFullWarning() {
  if (std::exchange(sentDiskFullNotificationOnce_, true)) {
    LogWarning("Disk full warning popup already showed to user");
    return;
  }
  LogInfo("Showing disk full warning Popup");
  RaiseSoon(&PersistenceFileManager::OnDiskFull);
}

// Writes may run on a worker, so the event is passed to the main thread. The manager may be gone
// by then: self_ dies with it, lock() gives null and nothing is raised.
void PersistenceFileManager::RaiseSoon(Event<> PersistenceFileManager::*event) {
  mainThread_.Schedule([self = std::weak_ptr(self_), event] {
    if (const auto manager = self.lock()) ((*manager)->*event).Raise();
  });
}
