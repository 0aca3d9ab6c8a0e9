/*
 * Registers the save states feature in two steps: the models for a map, then the window's
 * controller and view. The model gets its cloud folders as functions, not as pointers.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "devtools/save_states/developer_cloud_persistence.h"
#include "devtools/save_states/save_states_ui_controller.h"
#include "devtools/save_states/view/save_states_view.h"
#include "online/user.h"

namespace {

void InstallSaveStates(Scope& models) {
  models.AddMadeBy<DeveloperFolders>([](Scope& scope) {
    const auto& user = scope.Get<User>();
    // Each function asks the user again when called, so folders that appear after this point are
    // found. Both hold a reference to the user, who must outlive them.
    return std::unique_ptr<DeveloperFolders>(
        new DeveloperFolders{.own = [&user] { return user.DeveloperCloudPersistence(); },
                             .shared = [&user] { return user.DevGlobalCloudPersistence(); }});
  });
  models.Add<SaveStatesManagerModel>();
}

void InstallSaveStatesWindow(Scope& map) {
  map.Add<SaveStatesUIController>();
  map.Add<SaveStatesView>();
  map.Get<Starts>().Add<SaveStatesUIController>(
      [](Scope& scope) { static_cast<void>(scope.Get<SaveStatesView>()); });
}

}  // namespace

Feature SaveStatesDoor() {
  return {.mapModels = InstallSaveStates, .mapUiControllers = InstallSaveStatesWindow};
}
