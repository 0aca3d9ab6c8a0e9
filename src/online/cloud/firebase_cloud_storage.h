#pragma once

#include <optional>
#include <string>

#include "platform/services/firebase_module.h"
#include "platform/services/storage_service.h"

// The backend's files. Whatever goes wrong is a BackendError with one of the storage's codes, but
// for a path that is empty: that is an ArgumentError.
class FirebaseCloudStorage : public IFirebaseModule {
 public:
  void Initialize(BackendApp& app) override;

  Task<> DeleteAsync(std::string path);
  Task<std::string> GetBytesAsync(std::string path);
  Task<StorageMetadata> GetMetadataAsync(std::string path);
  Task<StorageMetadata> PutBytesAsync(std::string path, std::string bytes, StorageContent content,
                                      std::optional<SeenFile> replaces);
  Task<StorageMetadata> UpdateMetadataAsync(std::string path, StorageContent content);

 private:
  IStorageService& ServiceFor(const std::string& path) const;

  IStorageService* service_ = nullptr;
};
