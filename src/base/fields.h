#pragma once

#include <tuple>

// A record lists its fields once, and everything that reads, writes or shows it goes by that list:
//   struct QuestCost {
//     CurrencyType currency = {};
//     int amount = {};
//
//     bool operator==(const QuestCost&) const = default;
//     static constexpr auto fields = Fields(Field{"type", &QuestCost::currency},
//                                           Field{"amount", &QuestCost::amount});
//   };
// A record that extends another one begins with the other's list: Fields(Reward::fields, Field{…}).
// `void OnDeserialized()`, if a record has it, runs each time it has been read from a text.
template <class Record, class Value>
struct Field {
  const char* name;
  Value Record::*member;
};

template <class Record, class Value>
Field(const char*, Value Record::*) -> Field<Record, Value>;

template <class Record, class Value>
constexpr auto FieldsIn(Field<Record, Value> field) {
  return std::tuple(field);
}
template <class... F>
constexpr auto FieldsIn(std::tuple<F...> fields) {
  return fields;
}

template <class... Parts>
constexpr auto Fields(Parts... parts) {
  return std::tuple_cat(FieldsIn(parts)...);
}
// The usual case, without the long way of tuple_cat.
template <class... Record, class... Value>
  requires(sizeof...(Record) > 0)
constexpr auto Fields(Field<Record, Value>... fields) {
  return std::tuple<Field<Record, Value>...>(fields...);
}

template <class T>
concept HasFields = requires { T::fields; };
