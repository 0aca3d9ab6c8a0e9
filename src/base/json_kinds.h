#pragma once

#include <concepts>
#include <span>
#include <string_view>

#include "base/enum_names.h"
#include "base/one_of.h"

class RecordDescription;
template <class T>
const RecordDescription& RecordDescriptionOf();

// One kind of record in a family, and the name by which JSON knows it.
struct JsonKind {
  template <class Base, std::derived_from<Base> T>
  static constexpr JsonKind Of(std::string_view name, long long number = -1) {
    return {name, number, &RecordDescriptionOf<T>,
            [](void* oneOf) -> void* {
              auto& place = *static_cast<OneOf<Base>*>(oneOf);
              place = OneOf<Base>(T{});
              return place.template As<T>();
            },
            [](const void* oneOf) -> const void* {
              return static_cast<const OneOf<Base>*>(oneOf)->template As<T>();
            }};
  }
  // For families whose kinds are an enum: known by its name, and by its number when read.
  template <class Base, std::derived_from<Base> T, NamedEnum E>
  static constexpr JsonKind Of(E kind) {
    return Of<Base, T>(NameOf(kind), static_cast<long long>(kind));
  }

  std::string_view name;
  long long number;
  const RecordDescription& (*record)();
  void* (*make)(void* oneOf);             // puts an empty record of this kind there
  const void* (*get)(const void* oneOf);  // null when another kind is there
};

// In "$type" members the name is followed by the module that defines the type.
inline constexpr char kJsonTypeModule[] = ", Duskward";

// All kinds of a family that JSON may name; nothing else is ever created from a text. The header of
// the family declares `const JsonKinds& KindsOf(const Reward*);` and one .cpp holds the table:
//   const JsonKinds& KindsOf(const Reward*) {
//     static constexpr JsonKind kinds[] = {JsonKind::Of<Reward, CoinReward>("CoinReward"),
//                                          JsonKind::Of<Reward, ItemReward>("ItemReward")};
//     static constexpr JsonKinds table = {kinds};
//     return table;
//   }
struct JsonKinds {
  std::span<const JsonKind> kinds;
  // The member that holds the name: "$type" in saves; settings say "type" or "subType". A record
  // that lists this member itself reads and writes it like any other.
  std::string_view member = "$type";
  // Decides about a name that is not in the table, or "" when there is none: returns the kind to
  // read instead, such as an invalid-settings record, or throws. Without it the name is an error.
  const JsonKind& (*otherwise)(std::string_view name) = nullptr;
};
