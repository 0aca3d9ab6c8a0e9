#include "options/game_settings_data.h"

#include "base/json_value.h"
#include "persistence/persistence.h"

void UpdateSettings(IPersistence& persistence, const GameSettingsData& data) {
  JsonValue::Object all;
  const auto add = [&](const auto& field) {
    all.Add(field.name, JsonValue::Of(data.*field.member));
  };
  std::apply([&](const auto&... field) { (add(field), ...); }, GameSettingsData::fields);
  persistence.UpdateSettings(JsonValue(std::move(all)));
}
