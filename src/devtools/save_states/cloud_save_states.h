#pragma once

#include <functional>
#include <memory>

#include "devtools/save_states/save_states_store.h"

class IPersistence;

// A folder of snapshots in the backend's storage, once a developer has signed in.
class IDeveloperSaves {
 public:
  virtual ~IDeveloperSaves() = default;
  virtual Task<> UploadCloudSave(GameSaveFile save, std::string name) = 0;
  virtual Task<> DeleteCloudSave(std::string name) = 0;
  virtual Task<std::vector<std::string>> FetchSaveFiles() = 0;
  virtual Task<std::string> DownloadJson(std::string name) = 0;
  virtual Task<GameSaveFile> DownloadSaveFile(std::string name) = 0;
};

class CloudSaveStates : public ISaveStatesStore {
 public:
  using Folder = std::function<std::shared_ptr<IDeveloperSaves>()>;  // null: not signed in

  CloudSaveStates(Folder folder, IPersistence& persistence)
      : folder_(std::move(folder)), persistence_(persistence) {}

  Task<std::vector<std::string>> List() override;
  Task<GameSaveFile> Read(std::string name) override;
  Task<> KeepRunningGame(std::string name) override;
  Task<> Write(std::string name, GameSaveFile save) override;
  Task<> Delete(std::string name) override;

 private:
  std::shared_ptr<IDeveloperSaves> OpenFolder() const;

  const Folder folder_;
  IPersistence& persistence_;
  std::vector<std::string> foreign_;  // told once, and never read again
};
