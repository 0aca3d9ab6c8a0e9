#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/json.h"
#include "base/ordered_map.h"

// Any JSON, carried through unchanged: members keep their order and numbers their digits. It can be
// a member of a record, and it is what old saves are rewritten on:
//   auto save = FromJson<JsonValue>(text);
//   if (const JsonValue* level = save.Find("model.player.level")) total += level->As<int>();
//   save["model"]["version"] = "1.2.0";
//   text = ToJson(save);
struct JsonValue {
  struct Number {
    std::string digits;
    bool operator==(const Number&) const = default;
  };
  using List = std::vector<JsonValue>;
  using Object = OrderedMap<std::string, JsonValue>;

  JsonValue() = default;  // null
  JsonValue(bool value) : content(value) {}
  template <class T>
    requires(std::integral<T> || std::floating_point<T>)
  JsonValue(T value) : content(Number{ToJson(value)}) {}
  JsonValue(std::string value) : content(std::move(value)) {}
  JsonValue(const char* value) : content(std::string(value)) {}
  JsonValue(List value) : content(std::move(value)) {}
  JsonValue(Object value) : content(std::move(value)) {}

  // From any record and into it; throws JsonError when it does not fit.
  template <class T>
  static JsonValue Of(const T& value) {
    return FromJson<JsonValue>(ToJson(value));
  }
  template <class T>
  T As() const {
    return FromJson<T>(ToJson(*this));
  }

  bool IsNull() const { return content.index() == 0; }
  Object* AsObject() { return std::get_if<Object>(&content); }  // null when it is something else
  const Object* AsObject() const { return std::get_if<Object>(&content); }
  List* AsList() { return std::get_if<List>(&content); }
  const List* AsList() const { return std::get_if<List>(&content); }
  const std::string* AsText() const { return std::get_if<std::string>(&content); }

  // "model.costs[0].amount"; null when there is no such place.
  const JsonValue* Find(std::string_view path) const;
  JsonValue* Find(std::string_view path);

  // The member of that name. What is missing is made; what is no object becomes one.
  JsonValue& operator[](std::string_view member);

  bool operator==(const JsonValue&) const = default;

  std::variant<std::monostate, bool, Number, std::string, List, Object> content;
};

template <>
struct DescriptionFor<JsonValue> final : TypeDescription {
  constexpr DescriptionFor() : TypeDescription(ValueKind::Json) {}
  bool IsZero(const void* value) const override {
    return static_cast<const JsonValue*>(value)->IsNull();
  }
  void SetZero(void* value) const override { *static_cast<JsonValue*>(value) = {}; }
};

struct JsonNode;
void ReadJsonValue(const JsonNode& node, JsonValue& value);
