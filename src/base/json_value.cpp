/*
 * Gives JsonValue its navigation and fills it from parsed nodes. Both forms of Find share one walk
 * along the path, which ends in null at the first step that does not fit.
 */
#include "base/json_value.h"

#include <charconv>

#include "base/json_document.h"

const JsonValue* JsonValue::Find(std::string_view path) const {
  const JsonValue* place = this;
  while (place && !path.empty()) {
    if (path.front() == '[') {
      size_t index = 0;
      const auto [end, error] = std::from_chars(path.data() + 1, path.data() + path.size(), index);
      // The end is compared before it is dereferenced, since "levels[0" stops right after the
      // digits.
      if (error != std::errc() || end == path.data() + path.size() || *end != ']') return nullptr;
      path.remove_prefix(end + 1 - path.data());
      const List* list = place->AsList();
      place = list && index < list->size() ? &(*list)[index] : nullptr;
    } else {
      const std::string_view member = path.substr(0, path.find_first_of(".["));
      path.remove_prefix(member.size());
      const Object* object = place->AsObject();
      place = object ? object->Find(member) : nullptr;
    }
    if (path.starts_with('.')) path.remove_prefix(1);
  }
  return place;
}

JsonValue* JsonValue::Find(std::string_view path) {
  return const_cast<JsonValue*>(std::as_const(*this).Find(path));
}

JsonValue& JsonValue::operator[](std::string_view member) {
  // Whatever stood here, be it a text or a list, is discarded for an empty object.
  if (!AsObject()) content = Object();
  return (*AsObject())[member];
}

void ReadJsonValue(const JsonNode& node, JsonValue& value) {
  switch (node.kind) {
    case JsonNode::Null:
      value.content = std::monostate();
      break;
    case JsonNode::Bool:
      value.content = node.IsTrue();
      break;
    case JsonNode::Number:
      // Keeps the digits as text, so 1.10 does not become 1.1.
      value.content = JsonValue::Number{std::string(node.Content())};
      break;
    case JsonNode::Text:
      value.content = std::string(node.Content());
      break;
    case JsonNode::List: {
      auto& list = value.content.emplace<JsonValue::List>();
      list.reserve(node.Count());
      for (const JsonNode& each : JsonChildren(node)) ReadJsonValue(each, list.emplace_back());
      break;
    }
    case JsonNode::Object: {
      auto& object = value.content.emplace<JsonValue::Object>();
      // A repeated name reaches the same entry again, so the last value wins.
      for (const JsonNode& each : JsonChildren(node)) ReadJsonValue(each, object[each.Name()]);
      break;
    }
  }
}
