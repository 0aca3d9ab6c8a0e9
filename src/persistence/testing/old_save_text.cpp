/*
 * Turns the JSON of a save into the shape it had in an older version. TurnBackSave parses the
 * text, sets the version, drops the history, lets each helper undo one change of layout, and
 * writes the text again.
 */
#include "persistence/testing/old_save_text.h"

#include "base/json_value.h"

namespace {

constexpr const char* kMap = "model.gameContextsData.map0";

JsonValue* FindInMap(JsonValue& save, const std::string& path) {
  return save.Find(kMap + ("." + path));
}

void MoveBoardBack(JsonValue& save) {
  JsonValue& map = *save.Find(kMap);
  const JsonValue* board = map.Find("indexedBoardContextDatas.0");
  if (!board) return;
  // A copy, because the loop below adds entries to the very map that holds the board.
  const JsonValue::Object records = *board->AsObject();
  for (const auto& [name, record] : records) map[name] = record;
  map.AsObject()->Remove("indexedBoardContextDatas");
}

// The open orders stood in sections of their own.
void MoveOrdersBack(JsonValue& save) {
  JsonValue* pool = FindInMap(save, "orderManagerData.activeOrders.orderPool");
  if (!pool || !pool->AsList()) return;
  JsonValue& sections = (*save.Find(kMap))["orderDifficultySectionManagerData"];
  sections["difficultySections"]["easy"]["activeOrderSlots"] = *pool;
  *pool = JsonValue::List();
}

// Looks had plain numbers.
void RenameLooks(JsonValue& save) {
  JsonValue* looks = save.Find("model.gameSessionData.actManagerData.selectedRestorationOption");
  if (!looks || !looks->AsObject()) return;
  // Keeps the last two digits: 203 becomes 3.
  for (auto& [quest, look] : *looks->AsObject()) look = look.As<int>() % 100;
}

}  // namespace

std::string TurnBackSave(const std::string& json, const SemanticVersion& version) {
  auto save = FromJson<JsonValue>(json);
  save["model"]["version"] = version.ToString();
  save["model"].AsObject()->Remove("versionHistory");
  // The newest change is undone first. For 0.22.0 all three steps run, for 1.10.0 just the first.
  // MoveOrdersBack looks directly under the map, where MoveBoardBack has by then put the board's
  // records.
  if (version < SemanticVersion(1, 30, 0)) MoveBoardBack(save);
  if (version < SemanticVersion(1, 8, 0)) MoveOrdersBack(save);
  if (version < SemanticVersion(0, 23, 0)) RenameLooks(save);
  return ToJson(save);
}
