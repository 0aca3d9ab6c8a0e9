#pragma once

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

// Files by path. Failures are BackendErrors: kNotFound for a missing file.
class IStorageService {
 public:
  virtual ~IStorageService() = default;
  virtual Task<StorageMetadata> Put(std::string path, std::string bytes,
                                    StorageContent content) = 0;
  virtual Task<std::string> GetBytes(std::string path) = 0;
  virtual Task<StorageMetadata> GetMetadata(std::string path) = 0;
  virtual Task<StorageMetadata> UpdateMetadata(std::string path, StorageContent content) = 0;
  virtual Task<> Delete(std::string path) = 0;
};

// Below storage/; what the files say about themselves is kept apart, in storage-metadata/.
class LocalStorage : public IStorageService {
 public:
  explicit LocalStorage(BackendApp& app) : app_(app) {}
  Task<StorageMetadata> Put(std::string path, std::string bytes, StorageContent content) override;
  Task<std::string> GetBytes(std::string path) override;
  Task<StorageMetadata> GetMetadata(std::string path) override;
  Task<StorageMetadata> UpdateMetadata(std::string path, StorageContent content) override;
  Task<> Delete(std::string path) override;

 private:
  BackendApp& app_;
};

// The paths of all files below a folder of the storage, sorted. For workers.
std::vector<std::string> ListStorage(const BackendApp& app, const std::string& folder);
