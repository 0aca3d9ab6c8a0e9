#pragma once

#include <functional>
#include <string_view>

#include "base/json_value.h"
#include "persistence/migrations/migrations.h"

// The whole file, "model" and "metadata".
using MigrationStep = void (*)(JsonValue& save, const MigrationSources& sources);

void Migrate_0_23_0(JsonValue& save, const MigrationSources&);
void Migrate_0_28_0(JsonValue& save, const MigrationSources&);
void Migrate_1_4_0(JsonValue& save, const MigrationSources&);
void Migrate_1_5_0(JsonValue& save, const MigrationSources&);
void Migrate_1_8_0(JsonValue& save, const MigrationSources&);
void Migrate_1_12_1(JsonValue& save, const MigrationSources&);
void Migrate_1_13_0(JsonValue& save, const MigrationSources&);
void Migrate_1_15_0(JsonValue& save, const MigrationSources&);
void Migrate_1_16_2(JsonValue& save, const MigrationSources&);
void Migrate_1_17_0(JsonValue& save, const MigrationSources&);
void Migrate_1_18_0(JsonValue& save, const MigrationSources&);
void Migrate_1_28_0(JsonValue& save, const MigrationSources&);
void Migrate_1_30_0(JsonValue& save, const MigrationSources&);

// What several steps need.
namespace old_save {

inline constexpr std::string_view kSession = "model.gameSessionData";
inline constexpr std::string_view kFirstMap = "model.gameContextsData.map0";

JsonValue* Session(JsonValue& save, std::string_view path);  // null: it is not there
JsonValue* FirstMap(JsonValue& save, std::string_view path);

int NumberIn(const JsonValue& record, std::string_view member);  // 0: it is not there
bool IsSet(const JsonValue& record, std::string_view member);

// Nothing when `place` is null, or something else.
void ForEachEntry(JsonValue* place,
                  const std::function<void(const std::string& key, JsonValue&)>& act);
void ForEachIn(JsonValue* place, const std::function<void(JsonValue&)>& act);

// Every item on a board and in a storage; not what these carry.
void ForEachItemOnBoard(JsonValue* boardData, const std::function<void(JsonValue&)>& act);

}  // namespace old_save
