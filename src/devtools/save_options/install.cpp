/*
 * Builds the debug rows for saves, accounts, the cloud and analytics, in two stages.
 * ShowSaveFileRows works on the services, before a map is needed, and AddSaveRows adds the other
 * groups for each map. Work that has to wait is written as a task, which Run hands to DebugTasks
 * with a few words that say what it is. The CloudChoice lives in the application scope, so the
 * entered id outlasts a map.
 */
#include <cstdlib>

#include "analytics/analytics.h"
#include "base/feature.h"
#include "base/log.h"
#include "board/input/item_selection_model.h"
#include "config/remote_config_provider.h"
#include "devtools/backend_options/remote_config_origin.h"
#include "devtools/debug_tasks.h"
#include "devtools/map_options.h"
#include "devtools/save_options/cloud_downloads.h"
#include "devtools/save_states/save_states_ui_controller.h"
#include "features/prompts/incentive_model.h"
#include "features/surveys/user_feedback_model.h"
#include "online/cloud/cloud_persistence.h"
#include "online/device_platform_auth_handler.h"
#include "online/firebase_analytics.h"
#include "online/firebase_manager.h"
#include "online/firebase_messaging.h"
#include "online/ntp_client.h"
#include "online/user.h"
#include "online/user_auth_handler.h"
#include "persistence/game_reload.h"
#include "persistence/persistence.h"
#include "persistence/persistence_file_manager.h"
#include "platform/engine/shell/device.h"
#include "toolkit/player_prefs.h"

namespace {

// DebugTasks takes over the task, so a button's callback can return while the work goes on.
void Run(Scope& scope, auto task, const char* what) {
  scope.Get<DebugTasks>().Run(std::move(task), what);
}

void PrintSelectedItemId(Scope& map) {
  const BoardEntryModel* entry = map.Get<ItemSelectionModel>().SelectedEntry();
  // With no selection, or with a selected cell that holds no item, an empty line is logged.
  const bool isItem = entry && entry->HasItem();
  LogInfo("{}", isItem ? std::to_string(entry->Item()->Id()) : "");
}

Task<> LogServerDate(INetworkTimeProvider& servers) {
  const DateTime time = co_await servers.GetNetworkTimeUtcAsync();
  LogInfo("{}", time.ToString());
}

// The save itself goes with the reload: until then the game stands on it.
Task<> ClearSave(std::shared_ptr<CloudPersistence> cloud, IGameReload& reload) {
  // The cloud's cache is wiped before the reload, so that the new start does not find the old save
  // there. If the wipe throws, the reload does not happen. The pointer is held by value to last
  // through the wait, and is null when there is no cloud to clear.
  if (cloud) co_await cloud->WipeCache();
  reload.ReloadWithNewSave({});
}

// A stuck start may not have come to the player's account yet.
std::shared_ptr<CloudPersistence> OpenCloudSave(Scope& services) {
  // IsMade is asked first, so that clearing a save does not itself bring the User into being. A
  // null result lets ClearSave go on with the reload alone.
  return services.IsMade(KeyOf<User>()) ? services.Get<User>().CloudPersistence() : nullptr;
}

void CopySave(Scope& services) {
  const GameSaveFile* save = services.Get<IPersistence>().SaveFile();
  if (!save) return LogWarning("There is no save yet");
  services.Get<Device>().SetClipboardText(save->ToText());
}

// They help where a save cannot be played, so they need no map.
class SaveFileRows {
 public:
  // Rows is static because it runs while hold_ is still being made. The hold then keeps the rows
  // in the panel as long as this object lives.
  SaveFileRows(Scope& services, IDebugOptionRegistry& panel) : hold_(panel.Add(Rows(services))) {}

 private:
  static DebugOptions Rows(Scope& services);

  IDebugOptionRegistry::Hold hold_;
};

DebugOptions SaveFileRows::Rows(Scope& services) {
  DebugOptions rows("Utilities");
  rows.AddButton("SaveToClipboard", [&services] { CopySave(services); });
  rows.AddButton("ClearSave", [&services] {
    // The cloud save is looked up at the press and not when the row is made, since the user may
    // have arrived in between.
    Run(services, ClearSave(OpenCloudSave(services), services.Get<IGameReload>()),
        "clearing the save");
  });
  rows.AddButton("SaveGame", [&services] {
    Run(services, services.Get<IPersistence>().Flush(false), "saving the game");
  });
  // This ends the program at once, without running destructors, so nothing is saved on the way
  // out.
  rows.AddButton("ForceCrash", [] { std::abort(); });
  rows.AddButton("Reload", [&services] { services.Get<IGameReload>().Reload(); });
  rows.AddButton("ClearPlayerPrefs", [&services] { services.Get<IPlayerPrefs>().DeleteAll(); });
  return rows;
}

void ShowSaveFileRows(Scope& services) {
  services.Add<SaveFileRows>();
  // Asking for the object makes it, and its constructor puts the rows into the panel. No other
  // code here asks for it.
  static_cast<void>(services.Get<SaveFileRows>());
}

void AddAccountButtons(DebugOptions& rows, Scope& map) {
  rows.AddButton("DeviceLogin", [&map] {
    Run(map, map.Get<IUserAuthHandler>().PlatformAuth().SignIn(true), "the login");
  });
  rows.AddButton("DeviceLogout", [&map] {
    Run(map, map.Get<IUserAuthHandler>().PlatformAuth().SignOut(true), "the logout");
  });
  rows.AddButton("FetchRemoteConfig",
                 [&map] { map.Get<IRemoteConfigProvider>().LoadRemoteConfig(); });
  rows.AddButton("GetInstallationToken", [&map] {
    Run(map,
        CopyToken(map.Get<Device>(), map.Get<IFirebaseManager>().Installations().GetTokenAsync(),
                  "Installation"),
        "the installation token");
  });
}

void AddUtilities(Scope& map) {
  // The title is the same as in SaveFileRows, but this is a separate set that goes with the map,
  // while the other stays with the services.
  DebugOptions rows("Utilities");
  rows.AddButton("PrintSelectedItemId", [&map] { PrintSelectedItemId(map); });
  AddAccountButtons(rows, map);
  rows.AddButton("ForceNotificationPopupShow",
                 [&map] { map.Get<NotificationIncentiveModel>().ForceShow(); });
  rows.AddButton("ForceReviewPopupShow", [&map] { map.Get<ReviewIncentiveModel>().ForceShow(); });
  rows.AddButton("ForceUserFeedbackShow", [&map] { map.Get<UserFeedbackModel>().ForceShow(); });
  MapOptions::Of(map).Show(std::move(rows));

  DebugOptions clock("AntiCheat");
  clock.AddButton("LogServerDate", [&map] {
    Run(map, LogServerDate(map.Get<INetworkTimeProvider>()), "the time of the servers");
  });
  MapOptions::Of(map).Show(std::move(clock));
}

void LoadState(Scope& map, const std::string& name) {
  // The file name has the ending and the state's name has not: "SaveState01" is looked for as
  // "SaveState01.json", and LoadState gets "SaveState01".
  if (!map.Get<PersistenceFileManager>().Exists(name + ".json")) {
    LogError("The save state \"{}\" does not exist!", name);
    return;
  }
  map.Get<SaveStatesUIController>().Request(
      map.Get<SaveStatesManagerModel>().LocalSaveStatesModel().LoadState(name));
}

void AddSaves(Scope& map) {
  DebugOptions rows("Saves");
  for (const std::string number : {"01", "02"}) {
    // Both buttons of a pair use this name, so "LoadState01" loads what "SaveState01" has written.
    // The callbacks copy it, as it ends with each turn of the loop.
    const std::string name = "SaveState" + number;
    rows.AddButton(name, [&map, name] {
      map.Get<SaveStatesUIController>().Request(
          map.Get<SaveStatesManagerModel>().LocalSaveStatesModel().SaveState(name));
    });
    rows.AddButton("LoadState" + number, [&map, name] { LoadState(map, name); });
  }
  rows.AddButton("OpenSaveStatesUIView", [&map] { map.Get<SaveStatesUIController>().Open(); });
  MapOptions::Of(map).Show(std::move(rows));
}

struct CloudChoice {
  std::string customId = {};
  static constexpr auto fields = Fields(Field{"CustomId", &CloudChoice::customId});
};

void AddCloud(Scope& map) {
  DebugOptions rows("CloudSave");
  auto& choice = map.Get<CloudChoice>();
  rows.AddFields(choice);
  rows.AddButton("DownloadCustomSave",
                 [&] { map.Get<CloudDownloads>().DownloadCustomSave(choice.customId); });
  rows.AddButton("DownloadCloudSave", [&map] { map.Get<CloudDownloads>().DownloadCloudSave(); });
  MapOptions::Of(map).Show(std::move(rows));
}

void AddAnalytics(Scope& map) {
  DebugOptions rows("Analytics");
  rows.AddValue<bool>(
      "CanSendEvents", [&map] { return map.Get<IAnalyticsManager>().DebugCanSendEvents(); },
      [&map](bool canSend) { map.Get<IAnalyticsManager>().SetDebugCanSendEvents(canSend); });
  rows.AddButton("LogUserProperties",
                 [&map] { map.Get<FirebaseUserPropertyManager>().LogAllProperties(); });
  MapOptions::Of(map).Show(std::move(rows));
}

void AddSaveRows(Scope& map) {
  // The download buttons ask the map scope for this object. It owns the running download, which
  // therefore belongs to the map and not to the application.
  map.Add<CloudDownloads>();
  AddUtilities(map);
  AddCloud(map);
  AddSaves(map);
  AddAnalytics(map);
}

}  // namespace

Feature SaveOptionsDoor() {
  return {.application = [](Scope& application) { application.Add<CloudChoice>(); },
          .services = ShowSaveFileRows,
          .mapUiControllers = AddSaveRows};
}
