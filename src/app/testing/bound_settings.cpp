/*
 * Starts a new player's game and asks its bindings which record reads each setting. Single
 * settings come first, then the families, whose members are found by the prefix of their assets.
 * Both go through one function that drops what is bound to the plain JSON record.
 */
#include "app/testing/bound_settings.h"

#include "app/testing/test_game.h"
#include "config/remote_settings.h"
#include "config/settings_bindings.h"
#include "config/settings_table.h"
#include "toolkit/remote_settings_utils.h"

std::vector<BoundSetting> BoundSettings() {
  TestGame game;
  game.BeginAsStranger();
  game.Start();
  const auto& bindings = game.Get<SettingsBindings>();
  const auto& provider = game.Get<IRemoteConfigProvider>();
  std::vector<BoundSetting> all;
  const auto add = [&](SettingsBindings::Factory factory, std::string key, std::string asset,
                       std::string text) {
    const RemoteRecord& record = factory(provider, key)->Record();
    if (&record == &kRemoteRecord<JsonValue>) return;
    all.push_back({std::move(key), std::move(asset), std::move(text), &record});
  };
  const auto texts = *game.Get<RemoteSettingsUtils>().LoadAllRemoteSettings();
  // Bindings are found by position, so the counter has to move with every row, even one that is
  // dropped.
  for (int row = 0; const SettingsRow& each : SettingsRows()) {
    const std::string* text = texts.Find(each.asset);
    add(bindings.Of(row++), std::string(each.key), std::string(each.asset),
        text ? *text : std::string(each.builtIn));
  }
  // The enumerators of SettingsFamily must stand in the order of these rows.
  for (int i = 0; const SettingsFamilyRow& row : SettingsFamilyRows()) {
    const auto family = static_cast<SettingsFamily>(i++);
    for (const auto& [id, text] :
         game.Get<RemoteSettings>().GetAllLocalSettingsWithPrefix(row.asset)) {
      add(bindings.Of(family), fmt::format("{}{}", row.key, id), fmt::format("{}{}", row.asset, id),
          text);
    }
  }
  return all;
}
