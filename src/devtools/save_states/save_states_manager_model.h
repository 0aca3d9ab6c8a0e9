#pragma once

#include "devtools/save_states/cloud_save_states.h"
#include "devtools/save_states/save_states_model.h"

class ITaskRunner;
class PersistenceFileManager;

// The folders of whoever is signed in.
struct DeveloperFolders {
  CloudSaveStates::Folder own;
  CloudSaveStates::Folder shared;
};

// The snapshots of a map: on this device, in the developer's folder and in the one of all, behind
// one pager.
class SaveStatesManagerModel {
 public:
  SaveStatesManagerModel(const DeveloperFolders& folders, IPersistence& persistence,
                         PersistenceFileManager& files, ITaskRunner& workers, ISaveReloader& reload,
                         Device& device);

  SaveStatesSectionManagerModel& SectionManagerModel() { return pager_; }
  SaveStatesModel& LocalSaveStatesModel() { return local_; }
  SaveStatesModel& CloudSaveStatesModel() { return cloud_; }
  SaveStatesModel& GlobalSaveStatesModel() { return global_; }

 private:
  SaveStatesSectionManagerModel pager_;
  SaveStatesModel local_;
  SaveStatesModel cloud_;
  SaveStatesModel global_;
};
