#pragma once

#include <optional>
#include <string>

#include "platform/services/storage_service.h"

class FirebaseCloudStorage;
class ITaskRunner;

// Keeps JSON texts in the cloud, compressed, under their path and ".json.gzip". Only here anybody
// knows of bytes and endings. Main thread only; the work is done by workers. What goes wrong is
// thrown as a BackendError with one of the storage's codes, a damaged file as a FormatError.
class ICloudStorageHandler {
 public:
  using CustomMetadata = OrderedMap<std::string, std::string>;

  virtual ~ICloudStorageHandler() = default;
  virtual Task<> Delete(std::string path) = 0;
  virtual Task<std::string> DownloadFile(std::string path) = 0;
  virtual Task<StorageMetadata> DownloadJsonMetadata(std::string path) = 0;
  virtual Task<> UpdateMetadata(std::string path, CustomMetadata customMetadata) = 0;
  // With `replaces` only the file that was seen gives way: see IStorageService.
  virtual Task<StorageMetadata> UploadJson(std::string path, std::string json,
                                           CustomMetadata customMetadata = {},
                                           std::optional<SeenFile> replaces = {}) = 0;
  // As it is, also when it is damaged.
  virtual Task<> Copy(std::string path, std::string destination) = 0;
};

class CloudStorageHandler : public ICloudStorageHandler {
 public:
  CloudStorageHandler(FirebaseCloudStorage& storage, ITaskRunner& workers)
      : storage_(storage), workers_(workers) {}

  Task<> Delete(std::string path) override;
  Task<std::string> DownloadFile(std::string path) override;
  Task<StorageMetadata> DownloadJsonMetadata(std::string path) override;
  Task<> UpdateMetadata(std::string path, CustomMetadata customMetadata) override;
  Task<StorageMetadata> UploadJson(std::string path, std::string json,
                                   CustomMetadata customMetadata,
                                   std::optional<SeenFile> replaces) override;
  Task<> Copy(std::string path, std::string destination) override;

  static StorageContent GenerateMetadata(CustomMetadata customMetadata);

 private:
  FirebaseCloudStorage& storage_;
  ITaskRunner& workers_;
};
