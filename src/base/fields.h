#pragma once

#include <cstddef>
#include <utility>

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

// A setting says what the game could not live with: a rival who moves every 0 seconds, a million
// slots that are made one by one.
//   Field{"updateRate", &RivalSettings::updateRate, AtLeast(1)}
//   Field{"startingSlots", &StorageSettings::startingSlots, AtLeast(0), kMostPieces}
// Zeros are never written, so what is missing is judged like the zero that it reads as. Built-in
// settings that break a rule are named in the log, and remote ones refused; saves may.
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
// Neither missing nor null: for the few lists and numbers without which there is nothing to play.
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

// What Fields() makes. A std::tuple would do the same, and take most of the time in which a record
// is compiled.
template <size_t I, class F>
struct FieldAtPlace {
  F field;
};
template <class Places, class... F>
struct PlacedFields;
template <size_t... I, class... F>
struct PlacedFields<std::index_sequence<I...>, F...> : FieldAtPlace<I, F>... {
  template <class Visit>
  constexpr void ForEach(const Visit& visit) const {
    (visit(FieldAtPlace<I, F>::field), ...);
  }
};
template <class... F>
struct FieldList : PlacedFields<std::make_index_sequence<sizeof...(F)>, F...> {
  static constexpr size_t kSize = sizeof...(F);
};

template <size_t I, class F>
constexpr const F& FieldIn(const FieldAtPlace<I, F>& list) {
  return list.field;
}

template <class... A, size_t... I, class... B, size_t... J>
constexpr FieldList<A..., B...> Join(const FieldList<A...>& a, std::index_sequence<I...>,
                                     const FieldList<B...>& b, std::index_sequence<J...>) {
  return {{{FieldIn<I>(a)}..., {FieldIn<J>(b)}...}};
}
template <class... A, class... B>
constexpr auto operator+(const FieldList<A...>& a, const FieldList<B...>& b) {
  return Join(a, std::make_index_sequence<sizeof...(A)>(), b,
              std::make_index_sequence<sizeof...(B)>());
}

template <class... Record, class... Value>
constexpr auto Fields(Field<Record, Value>... fields) {
  return FieldList<Field<Record, Value>...>{{{fields}...}};
}
template <class... F>
constexpr FieldList<F...> Fields(FieldList<F...> fields) {
  return fields;
}
template <class... Part>
  requires(sizeof...(Part) > 1)
constexpr auto Fields(Part... parts) {
  return (Fields(parts) + ...);
}

template <class T>
concept HasFields = requires { T::fields; };
