#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/date_time.h"
#include "base/fields.h"
#include "base/ordered_map.h"
#include "base/task.h"

class BackendApp;

// What a file says about its content.
struct StorageContent {
  std::string contentType = {};
  std::string contentEncoding = {};
  std::string contentLanguage = {};
  OrderedMap<std::string, std::string> customMetadata = {};

  bool operator==(const StorageContent&) const = default;
  static constexpr auto fields = Fields(Field{"contentType", &StorageContent::contentType},
                                        Field{"contentEncoding", &StorageContent::contentEncoding},
                                        Field{"contentLanguage", &StorageContent::contentLanguage},
                                        Field{"customMetadata", &StorageContent::customMetadata});
};

struct StorageMetadata {
  std::string name = {};
  DateTime creationTime = {};
  DateTime updateTime = {};
  StorageContent content = {};

  bool operator==(const StorageMetadata&) const = default;
  static constexpr auto fields = Fields(Field{"name", &StorageMetadata::name},
                                        Field{"creationTime", &StorageMetadata::creationTime},
                                        Field{"updateTime", &StorageMetadata::updateTime},
                                        Field{"content", &StorageMetadata::content});
};

// How a writer says which file he has seen; of none he has seen nothing.
struct SeenFile {
  std::string name = {};
  DateTime updateTime = {};
};

// Codes of the storage's BackendErrors; the network has its own.
inline constexpr int kStorageUnknown = -13000;
inline constexpr int kStorageObjectNotFound = -13010;
inline constexpr int kStorageNotAuthorized = -13021;
inline constexpr int kStorageRetryLimitExceeded = -13030;
inline constexpr int kStorageOtherFile = -13412;  // there is another file than the writer has seen

// Files by path.
class IStorageService {
 public:
  virtual ~IStorageService() = default;
  // With `replaces` only the file that the writer has seen gives way; where there is none, he may
  // always write.
  virtual Task<StorageMetadata> Put(std::string path, std::string bytes, StorageContent content,
                                    std::optional<SeenFile> replaces = {}) = 0;
  virtual Task<std::string> GetBytes(std::string path) = 0;
  virtual Task<StorageMetadata> GetMetadata(std::string path) = 0;
  virtual Task<StorageMetadata> UpdateMetadata(std::string path, StorageContent content) = 0;
  virtual Task<> Delete(std::string path) = 0;
};

// Below storage/; what the files say about themselves is kept apart, in storage-metadata/.
class LocalStorage : public IStorageService {
 public:
  explicit LocalStorage(BackendApp& app) : app_(app) {}
  Task<StorageMetadata> Put(std::string path, std::string bytes, StorageContent content,
                            std::optional<SeenFile> replaces) override;
  Task<std::string> GetBytes(std::string path) override;
  Task<StorageMetadata> GetMetadata(std::string path) override;
  Task<StorageMetadata> UpdateMetadata(std::string path, StorageContent content) override;
  Task<> Delete(std::string path) override;

 private:
  BackendApp& app_;
};

// The paths of all files below a folder of the storage, sorted. For workers.
std::vector<std::string> ListStorage(const BackendApp& app, const std::string& folder);
