/*
 * Turns JSON texts into compressed files and back, between the callers' plain paths and the
 * storage below. Each operation passes its path through FileAt, and packing and unpacking run on
 * workers, so the calling thread only waits for the result. Errors are not caught here and reach
 * the caller.
 */
#include "online/cloud/cloud_storage_handler.h"

#include "base/parse.h"
#include "base/task_runner.h"
#include "online/cloud/firebase_cloud_storage.h"
#include "toolkit/compression.h"

// A path that names nothing stays one, so that it is refused.
static std::string FileAt(const std::string& path) {
  // user/u1/CloudSave_u1 becomes user/u1/CloudSave_u1.json.gzip. A blank path must not get the
  // ending, or it would pass the storage's check for empty paths.
  return Trim(path).empty() ? "" : path + ".json.gzip";
}

StorageContent CloudStorageHandler::GenerateMetadata(CustomMetadata customMetadata) {
  return {"application/octet-stream", "utf-8", "en", std::move(customMetadata)};
}

Task<> CloudStorageHandler::Delete(std::string path) { return storage_.DeleteAsync(FileAt(path)); }

Task<std::string> CloudStorageHandler::DownloadFile(std::string path) {
  std::string bytes = co_await storage_.GetBytesAsync(FileAt(path));
  co_return co_await workers_.Run([bytes = std::move(bytes)] { return Decompress(bytes); });
}

Task<StorageMetadata> CloudStorageHandler::DownloadJsonMetadata(std::string path) {
  return storage_.GetMetadataAsync(FileAt(path));
}

Task<> CloudStorageHandler::UpdateMetadata(std::string path, CustomMetadata customMetadata) {
  co_await storage_.UpdateMetadataAsync(FileAt(path), GenerateMetadata(std::move(customMetadata)));
}

Task<StorageMetadata> CloudStorageHandler::UploadJson(std::string path, std::string json,
                                                      CustomMetadata customMetadata,
                                                      std::optional<SeenFile> replaces) {
  std::string bytes = co_await workers_.Run([json = std::move(json)] { return Compress(json); });
  co_return co_await storage_.PutBytesAsync(FileAt(path), std::move(bytes),
                                            GenerateMetadata(std::move(customMetadata)),
                                            std::move(replaces));
}

Task<> CloudStorageHandler::Copy(std::string path, std::string destination) {
  // The bytes are never unpacked, so a damaged file can be copied too. Custom metadata of the
  // source is not carried over.
  std::string bytes = co_await storage_.GetBytesAsync(FileAt(path));
  co_await storage_.PutBytesAsync(FileAt(destination), std::move(bytes), GenerateMetadata({}), {});
}
