/*
 * Builds the three sections of save states: local files, the developer's own folder and the shared
 * one. All are the same SaveStatesModel and differ in their section type, store and log texts.
 * They share one pager, and each reacts only to page changes of its own section.
 */
#include "devtools/save_states/save_states_manager_model.h"

#include "devtools/save_states/local_save_states.h"

namespace {

// With no listingFailed text, a failed listing of local files is thrown on to the caller.
constexpr SaveStatesTexts kLocalTexts = {
    .saved = "{} saved successfully as a local save.",
    .deleted = "{} deleted successfully",
    .copied = "Save file {} copied to clipboard!",
    .loaded = "Loaded SaveState {} locally",
    .pageUpdated = "Local page updated.",
    .saveFailed = "[Local:SaveState] {}could not be saved successfully! Exception: {}",
    .importFailed = "[Local:SaveStateFromJSon] {}  could not be saved successfully! Exception: {}",
};

// Texts left out stay empty and log nothing, so saving, deleting and copying succeed silently
// here. Because listingFailed is set, a failed listing is logged and not thrown.
constexpr SaveStatesTexts kCloudTexts = {
    .loaded = "Loaded SaveState {} from a cloud save",
    .pageUpdated = "Cloud page updated.",
    .saveFailed = "[CloudPrivate:SaveState] {} could not be saved successfully! Exception: {}",
    .importFailed = "[CloudPrivate:SaveStateFromJson] {} not be saved successfully! Exception: {}",
    .listingFailed = "Error while fetching Private Cloud Saves! ",
};

constexpr SaveStatesTexts kGlobalTexts = {
    .saved = "{} saved successfully as a global cloud save.",
    .loaded = "Loaded SaveState {} from a global save",
    .pageUpdated = "Global page updated.",
    .saveFailed = "[CloudGlobal:SaveState] {} could not be saved successfully! Exception: {}",
    .importFailed =
        "[CloudGlobal:SaveStateFromJson] {} could not be saved successfully! Exception: {}",
    .listingFailed = "Error while fetching Global Cloud Saves! ",
};

}  // namespace

// The models subscribe to pager_ while they are built, so it has to stay declared before them in
// the class; it is then also destroyed after them.
SaveStatesManagerModel::SaveStatesManagerModel(const DeveloperFolders& folders,
                                               IPersistence& persistence,
                                               PersistenceFileManager& files, ITaskRunner& workers,
                                               ISaveReloader& reload, Device& device)
    : local_(SaveStatesSectionType::LocalSaves,
             std::make_unique<LocalSaveStates>(persistence, files, workers), kLocalTexts, pager_,
             persistence, reload, device),
      cloud_(SaveStatesSectionType::CloudSaves,
             std::make_unique<CloudSaveStates>(folders.own, persistence), kCloudTexts, pager_,
             persistence, reload, device),
      global_(SaveStatesSectionType::GlobalSaves,
              std::make_unique<CloudSaveStates>(folders.shared, persistence), kGlobalTexts, pager_,
              persistence, reload, device) {}
