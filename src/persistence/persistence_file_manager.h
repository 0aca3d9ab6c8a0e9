#pragma once

#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "base/error.h"
#include "base/event.h"

class MainThread;

// A file is there, but it cannot be read now. It may well be whole, so nothing may replace it.
class FileAccessError : public Error {
 public:
  using Error::Error;
};

// Another game is running with the same saves.
class FolderInUseError : public InvalidOperationError {
 public:
  using InvalidOperationError::InvalidOperationError;
};

// The files of the save folder, one operation at a time. Names are relative to the folder and may
// name folders in it. The operations wait for the disk: call them on a worker.
class PersistenceFileManager {
 public:
  // A file is written under its name with this ending and then takes its place.
  static constexpr char kTemporaryEnding[] = ".tmp";

  PersistenceFileManager(std::string directory, MainThread& mainThread);
  ~PersistenceFileManager();
  PersistenceFileManager(const PersistenceFileManager&) = delete;

  // Makes the folder and keeps other games out of it. Throws a FolderInUseError when one is there
  // already, and another error when nothing can be written there. May be tried again.
  void Initialize();
  const std::string& DefaultDirectory() const { return directory_; }

  bool Exists(const std::string& name) const;

  // None: there is no such file. A name that ends in ".gzip" is decompressed. Throws a
  // FileAccessError, or a FormatError for damaged data.
  std::optional<std::string> Read(const std::string& name);

  // Whatever happens meanwhile, the file holds the old text or the new one. False, and logged: it
  // holds the old one.
  bool WriteAllText(const std::string& name, std::string_view text);

  void Copy(const std::string& name, const std::string& destination, bool overwrite);
  void Move(const std::string& name, const std::string& destination);  // which is replaced
  void Delete(const std::string& name);                                // what is not there is fine

  // Puts in place what was written, but did not get there any more.
  void RecoverFromTemporaryFile(const std::string& name);

  Event<> OnDiskFull;     // once in the life of this object
  Event<> OnWriteFailed;  // for any other reason; once until a write succeeds again

 private:
  std::string GetFullPath(const std::string& name) const;
  void ShowDiskFullWarning();
  void RaiseSoon(Event<> PersistenceFileManager::*event);

  const std::string directory_;
  MainThread& mainThread_;
  std::timed_mutex lock_;  // of all files
  int folder_ = -1;        // open and locked against other games
  bool sentDiskFullNotificationOnce_ = false;
  bool isFailing_ = false;
  std::shared_ptr<PersistenceFileManager*> self_;  // for calls that arrive after its end
};
