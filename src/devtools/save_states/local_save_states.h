#pragma once

#include <set>

#include "devtools/save_states/save_states_store.h"

class IPersistence;
class ITaskRunner;
class PersistenceFileManager;

// Files beside the save. Those of the running game are copies of its file, enciphered like it.
class LocalSaveStates : public ISaveStatesStore {
 public:
  LocalSaveStates(IPersistence& persistence, PersistenceFileManager& files, ITaskRunner& workers)
      : persistence_(persistence), files_(files), workers_(workers) {}

  Task<std::vector<std::string>> List() override;
  Task<GameSaveFile> Read(std::string name) override;
  Task<> KeepRunningGame(std::string name) override;
  Task<> Write(std::string name, GameSaveFile save) override;
  Task<> Delete(std::string name) override;

 private:
  IPersistence& persistence_;
  PersistenceFileManager& files_;
  ITaskRunner& workers_;
  std::set<std::string> foreign_;  // told once, and never listed again
};
