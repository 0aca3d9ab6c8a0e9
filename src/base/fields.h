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

// A setting says what would be a mistake in it: a price of zero is a gift, a million items never
// end.
//   Field{"price", &TipJarSettings::price, AtLeast(1), AtMost(kMostOfACurrency)}
//   Field{"spendsEnergy", &SourceSettings::spendsEnergy, Required()}
// Built-in settings that break a rule are named in the log, and remote ones refused; saves may.
struct FieldRules {
  float least = -__builtin_inff();
  float most = __builtin_inff();
  bool isRequired = false;

  constexpr bool HasLimits() const { return least > -__builtin_inff() || most < __builtin_inff(); }
};

// Both hold for the numbers in the field: a number's own, those of a list, the amount of a reward.
struct AtLeast {
  constexpr explicit AtLeast(double value) : value(static_cast<float>(value)) {}
  constexpr void AddTo(FieldRules& rules) const { rules.least = value; }
  float value;
};
struct AtMost {
  constexpr explicit AtMost(double value) : value(static_cast<float>(value)) {}
  constexpr void AddTo(FieldRules& rules) const { rules.most = value; }
  float value;
};
// Neither missing nor null: where "nothing" or "false" would be a gift, and for lists, which have
// no number while they are empty. A misspelt member is found by it.
struct Required {
  constexpr void AddTo(FieldRules& rules) const { rules.isRequired = true; }
};

template <class Record, class Value>
struct Field {
  template <class... Rule>
  constexpr Field(const char* name, Value Record::*member, Rule... rule)
      : name(name), member(member) {
    (rule.AddTo(rules), ...);
  }

  const char* name;
  Value Record::*member;
  FieldRules rules;
};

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
