/*
 * Stores the models of saves as JSON under a path prefix, one prefix for each developer and one
 * shared by all. Contents go through the storage handler, while the lists of names come from
 * remote functions. The shared folder inherits the reading and replaces upload and deletion with a
 * refusal.
 */
#include "devtools/save_states/developer_cloud_persistence.h"

#include "base/log.h"
#include "base/scope.h"
#include "online/cloud/cloud_storage_handler.h"
#include "online/cloud/save_text.h"
#include "online/game_remote_functions.h"
#include "online/user.h"

Task<> CloudSaveFolder::UploadCloudSave(GameSaveFile save, std::string name) {
  // Only the model is written. DownloadSaveFile gets the metadata from the storage's own record of
  // the file.
  co_await storage_.UploadJson(path_ + name, ToJson(save.model));
}

Task<> CloudSaveFolder::DeleteCloudSave(std::string name) { return storage_.Delete(path_ + name); }

Task<std::string> CloudSaveFolder::DownloadJson(std::string name) {
  return storage_.DownloadFile(path_ + name);
}

Task<GameSaveFile> CloudSaveFolder::DownloadSaveFile(std::string name) {
  const std::string json = co_await storage_.DownloadFile(path_ + name);
  GameSaveLoadResult result = co_await ReadSaveAsync(persistence_, json);
  // This has to come before the metadata is set, since that line dereferences the save.
  if (!result.saveFile || result.isWiped) {
    throw InvalidOperationError("the save state " + name + " is too old");
  }
  result.saveFile->metadata = MetadataOf(co_await storage_.DownloadJsonMetadata(path_ + name));
  co_return *std::move(result.saveFile);
}

// The prefix ends in a slash because names are appended as they are: the id "abc" and the name
// "boss" give "dev/cloudSaves/abc/boss".
DeveloperCloudPersistence::DeveloperCloudPersistence(const std::string& firebaseId,
                                                     GameRemoteFunctions& remoteFunctions,
                                                     ICloudStorageHandler& storage,
                                                     IPersistence& persistence)
    : CloudSaveFolder("dev/cloudSaves/" + firebaseId + "/", storage, persistence),
      firebaseId_(firebaseId),
      remoteFunctions_(remoteFunctions) {}

Task<std::vector<std::string>> DeveloperCloudPersistence::FetchSaveFiles() {
  return remoteFunctions_.GetSaveFiles(firebaseId_);
}

DevGlobalCloudPersistence::DevGlobalCloudPersistence(GameRemoteFunctions& remoteFunctions,
                                                     ICloudStorageHandler& storage,
                                                     IPersistence& persistence)
    : CloudSaveFolder("dev/globalSaves/", storage, persistence),
      remoteFunctions_(remoteFunctions) {}

// As this does not return, the two overrides below need no Task to hand back; they throw at the
// call itself, not when awaited.
[[noreturn]] static void RefuseToWrite() {
  LogError("[SaveStates::Shared] Error: Unnauthorized operation");
  throw InvalidOperationError("The shared folder is only read");
}

Task<> DevGlobalCloudPersistence::UploadCloudSave(GameSaveFile, std::string) { RefuseToWrite(); }
Task<> DevGlobalCloudPersistence::DeleteCloudSave(std::string) { RefuseToWrite(); }

Task<std::vector<std::string>> DevGlobalCloudPersistence::FetchSaveFiles() {
  return remoteFunctions_.GetPublicSaveFiles();
}

// Both folders keep references to these services, which therefore have to outlive them.
void AddDeveloperFolders(Scope& services, const std::string& firebaseId, UserCloudSaves& saves) {
  auto& functions = services.Get<GameRemoteFunctions>();
  auto& storage = services.Get<ICloudStorageHandler>();
  auto& persistence = services.Get<IPersistence>();
  saves.developer =
      std::make_shared<DeveloperCloudPersistence>(firebaseId, functions, storage, persistence);
  saves.devGlobal = std::make_shared<DevGlobalCloudPersistence>(functions, storage, persistence);
}
