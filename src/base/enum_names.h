#pragma once

#include <string>
#include <string_view>

// An enum whose names leave the program (in settings, saves or logs) lists them beside itself:
//   enum class MapId { Map0, Map1 };
//   template <> struct EnumNames<MapId> {
//     static constexpr EnumName all[] = {{"Map0", MapId::Map0}, {"Map1", MapId::Map1}};
//   };
template <class E>
struct EnumNames;

struct EnumName {
  template <class E>
  constexpr EnumName(std::string_view name, E value)
      : name(name), value(static_cast<long long>(value)) {}

  std::string_view name;
  long long value;
};

template <class E>
concept NamedEnum = requires { EnumNames<E>::all; };

// The name of a value; "" when it has none.
template <NamedEnum E>
constexpr std::string_view NameOf(E value) {
  for (const EnumName& each : EnumNames<E>::all) {
    if (each.value == static_cast<long long>(value)) return each.name;
  }
  return {};
}
