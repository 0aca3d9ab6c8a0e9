#pragma once

#include <memory>

#include "devtools/save_states/save_states_section_manager_model.h"
#include "devtools/save_states/save_states_store.h"

class Device;
class ISaveReloader;
class IPersistence;

// What the log says of one store's snapshots. {0} is the name, {1} the error.
struct SaveStatesTexts {
  const char* saved = "";
  const char* deleted = "";
  const char* copied = "";
  const char* loaded = "";
  const char* pageUpdated = "";
  const char* saveFailed = "";
  const char* importFailed = "";
  const char* listingFailed = "";  // none: it fails
};

// Names of snapshots become names of files and paths of the storage.
void CheckSaveStateName(const std::string& name);  // throws an InvalidOperationError

// Whole saves under names, in one of the places for them. Everything may be called again before it
// is done; each failure throws.
class SaveStatesModel {
 public:
  struct Entry {
    std::string name;
    std::optional<GameSaveFile> save;  // none: it can only be deleted
  };

  SaveStatesModel(SaveStatesSectionType section, std::unique_ptr<ISaveStatesStore> store,
                  const SaveStatesTexts& texts, SaveStatesSectionManagerModel& pager,
                  IPersistence& persistence, ISaveReloader& reload, Device& device);

  const std::vector<std::string>& SaveNames() const { return names_; }  // of all pages
  const std::vector<Entry>& SaveFiles() const { return entries_; }      // of the current one
  int LastSavedPage() const { return lastSavedPage_; }

  Task<> SaveState(std::string name);  // the running game
  Task<> SaveStateFromJson(std::string name, std::string json);
  Task<> CopySaveFileToClipboard(std::string name);
  Task<> LoadState(std::string name);  // in place of the running game, which is kept nowhere
  Task<> DeleteState(std::string name);
  Task<> GetOrCreateSaveFiles();  // lists what has changed

 private:
  bool IsLocal() const { return section_ == SaveStatesSectionType::LocalSaves; }
  void CheckThatNotActive(const std::string& name) const;
  void CheckNewName(const std::string& name) const;
  Task<GameSaveFile> ReadImport(std::string name, std::string json);
  Task<GameSaveFile> Find(std::string name);
  Task<> FlushGame();
  Task<bool> ListNames();
  Task<> ReadPage();

  const SaveStatesSectionType section_;
  const std::unique_ptr<ISaveStatesStore> store_;
  const SaveStatesTexts texts_;
  SaveStatesSectionManagerModel& pager_;
  IPersistence& persistence_;
  ISaveReloader& reload_;
  Device& device_;

  std::vector<std::string> names_;
  std::vector<Entry> entries_;
  int lastSavedPage_ = 1;
  bool refreshNeeded_ = true;
  Subscription pages_;
};
