#pragma once

#include "devtools/save_states/cloud_save_states.h"

class GameRemoteFunctions;
class ICloudStorageHandler;
class Scope;
struct UserCloudSaves;

// Snapshots below one path of the storage: only the save itself, as in the player's own copy.
class CloudSaveFolder : public IDeveloperSaves {
 public:
  CloudSaveFolder(std::string path, ICloudStorageHandler& storage, IPersistence& persistence)
      : path_(std::move(path)), storage_(storage), persistence_(persistence) {}

  Task<> UploadCloudSave(GameSaveFile save, std::string name) override;
  Task<> DeleteCloudSave(std::string name) override;
  Task<std::string> DownloadJson(std::string name) override;
  Task<GameSaveFile> DownloadSaveFile(std::string name) override;

 private:
  const std::string path_;
  ICloudStorageHandler& storage_;
  IPersistence& persistence_;
};

// The folder of the developer who is signed in.
class DeveloperCloudPersistence : public CloudSaveFolder {
 public:
  DeveloperCloudPersistence(const std::string& firebaseId, GameRemoteFunctions& remoteFunctions,
                            ICloudStorageHandler& storage, IPersistence& persistence);
  Task<std::vector<std::string>> FetchSaveFiles() override;

 private:
  const std::string firebaseId_;
  GameRemoteFunctions& remoteFunctions_;
};

// The folder of all developers, which the game only reads.
class DevGlobalCloudPersistence : public CloudSaveFolder {
 public:
  DevGlobalCloudPersistence(GameRemoteFunctions& remoteFunctions, ICloudStorageHandler& storage,
                            IPersistence& persistence);
  Task<> UploadCloudSave(GameSaveFile save, std::string name) override;
  Task<> DeleteCloudSave(std::string name) override;
  Task<std::vector<std::string>> FetchSaveFiles() override;

 private:
  GameRemoteFunctions& remoteFunctions_;
};

// Once somebody has signed in.
void AddDeveloperFolders(Scope& services, const std::string& firebaseId, UserCloudSaves& saves);
