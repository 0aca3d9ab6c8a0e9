/*
 * Gives the steps lookups and loops over a parsed save that put up with missing parts. Session and
 * FirstMap resolve a path below a fixed root, and their null result can go straight into the
 * loops, which then do nothing. All of them hand out pointers or references into the save itself,
 * so what a callback changes is changed in the save.
 */
#include "persistence/migrations/steps.h"

namespace old_save {

JsonValue* Session(JsonValue& save, std::string_view path) {
  JsonValue* session = save.Find(kSession);
  return session ? session->Find(path) : nullptr;
}

JsonValue* FirstMap(JsonValue& save, std::string_view path) {
  JsonValue* map = save.Find(kFirstMap);
  return map ? map->Find(path) : nullptr;
}

// A null member counts as 0 too, so callers cannot tell it from a stored 0.
int NumberIn(const JsonValue& record, std::string_view member) {
  const JsonValue* number = record.Find(member);
  return number && !number->IsNull() ? number->As<int>() : 0;
}

bool IsSet(const JsonValue& record, std::string_view member) {
  const JsonValue* flag = record.Find(member);
  return flag && *flag == JsonValue(true);
}

void ForEachEntry(JsonValue* place,
                  const std::function<void(const std::string& key, JsonValue&)>& act) {
  JsonValue::Object* object = place ? place->AsObject() : nullptr;
  if (!object) return;
  for (auto& [key, value] : *object) {
    // "$type" names the type of the object and is not one of its entries.
    if (key != "$type") act(key, value);
  }
}

void ForEachIn(JsonValue* place, const std::function<void(JsonValue&)>& act) {
  JsonValue::List* list = place ? place->AsList() : nullptr;
  if (!list) return;
  for (JsonValue& each : *list) act(each);
}

void ForEachItemOnBoard(JsonValue* boardData, const std::function<void(JsonValue&)>& act) {
  if (!boardData) return;
  ForEachIn(boardData->Find("entries"), [&](JsonValue& row) {
    ForEachIn(&row, [&](JsonValue& entry) {
      JsonValue* item = entry.Find("item");
      if (item && item->AsObject()) act(*item);
    });
  });
}

}  // namespace old_save
