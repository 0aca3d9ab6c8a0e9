/*
 * Puts the configuration services into a scope. SettingsBindings has to be there before
 * AddSettings, which gets it to bind the record.
 */
#include "config/add_settings.h"

#include "config/game_session_settings.h"
#include "config/remote_config_cache.h"
#include "toolkit/remote_settings_utils.h"

void InstallConfig(Scope& app) {
  app.Add<SettingsBindings>();
  app.Add<RemoteSettingsUtils>();
  app.Add<RemoteSettings>();
  app.Add<GameRemoteConfigCacheManager>()
      .As<IGameRemoteConfigCacheManager>()
      .As<IRemoteConfigCacheManager>();
  AddSettings<RemoteGameSessionSettings>(app);
}
