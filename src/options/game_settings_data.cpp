/*
 * Collects the settings under their field names, in the order of the field list, and hands
 * persistence one JSON object.
 */
#include "options/game_settings_data.h"

#include "base/json_value.h"
#include "persistence/persistence.h"

void UpdateSettings(IPersistence& persistence, const GameSettingsData& data) {
  JsonValue::Object all;
  GameSettingsData::fields.ForEach(
      [&](const auto& field) { all.Add(field.name, JsonValue::Of(data.*field.member)); });
  persistence.UpdateSettings(JsonValue(std::move(all)));
}
