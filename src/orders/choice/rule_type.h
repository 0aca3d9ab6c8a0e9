/*
 * Wraps an enum of rule kinds so that settings can give it by exact name or by number, and writes
 * it back as a name.
 */
#pragma once

#include <string>

#include "base/enum_names.h"
#include "base/error.h"
#include "base/json_text.h"
#include "base/parse.h"

// What a rule does. Unlike other names in settings, this one has to be spelt exactly.
template <NamedEnum Type>
struct RuleType {
  RuleType(Type type = {}) : type(type) {}
  operator Type() const { return type; }

  Type type;
};
template <NamedEnum Type>
struct JsonText<RuleType<Type>> {
  static constexpr bool readsNumbers = true;
  static std::string Write(RuleType<Type> value) { return std::string(NameOf(value.type)); }
  static RuleType<Type> Read(std::string_view text) {
    // For text that is no whole number this stays empty and equals no value, so only the name can
    // match.
    const auto number = ParseWhole<int>(text);
    for (const EnumName& each : EnumNames<Type>::all) {
      if (each.name == text || each.value == number) return static_cast<Type>(each.value);
    }
    // An unknown number and an unknown name raise different errors.
    if (number) throw ArgumentError("type");
    throw InvalidOperationError("Invalid step type. Type: " + std::string(text));
  }
};
