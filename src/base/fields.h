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

// Where zero would be a gift, a setting says what it has to be at least. A misspelt price reads as
// zero, and is found by this:
//   Field{"price", &TipJarSettings::price, AtLeast(1)}
// It holds for the numbers in the field: a number's own, those of a list, the amount of a reward.
// Built-in settings that have less are named in the log, and remote ones refused; saves may have
// it.
struct AtLeast {
  constexpr explicit AtLeast(double value) : value(static_cast<float>(value)) {}
  float value;
};

template <class Record, class Value>
struct Field {
  const char* name;
  Value Record::*member;
  AtLeast least = AtLeast(-__builtin_inf());
};

template <class Record, class Value>
Field(const char*, Value Record::*) -> Field<Record, Value>;
template <class Record, class Value>
Field(const char*, Value Record::*, AtLeast) -> Field<Record, Value>;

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
