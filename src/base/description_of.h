/*
 * Gives each supported C++ type a constant object that can inspect, clear, fill and walk a value
 * through a void pointer, so its users need not know the type. The compiler picks a DescriptionFor
 * specialisation, kDescription holds its one instance, and DescriptionOf hands that out. Lists,
 * maps, optionals and records are built from the descriptions of their parts, so a whole tree
 * comes together at compile time. Nothing here checks the void pointers: each has to point to
 * exactly the type whose description is used.
 */
#pragma once

#include <array>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/fields.h"
#include "base/geometry.h"
#include "base/json_kinds.h"
#include "base/json_text.h"
#include "base/ordered_map.h"
#include "base/ordered_set.h"
#include "base/type_description.h"

// Which type has which description. A new shape of value is one more DescriptionFor.
template <class T>
struct DescriptionFor {
  // The condition depends on T, so it fails only when a type that fits no specialisation is really
  // used.
  static_assert(sizeof(T) == 0, "this type has no list of fields, no JsonText and no other shape");
};
// Inline, so that all source files share one object per type and its address can be kept;
// constexpr, so it is ready before any code runs.
template <class T>
inline constexpr DescriptionFor<T> kDescription{};

template <class T>
const TypeDescription& DescriptionOf() {
  return kDescription<T>;
}

template <class T, class Shape>
struct LeafDescription : Shape {
  using Shape::Shape;
  // T needs a default value and ==. Negative zero equals 0.0 and so counts as zero.
  bool IsZero(const void* value) const final { return *static_cast<const T*>(value) == T{}; }
  void SetZero(void* value) const final { *static_cast<T*>(value) = T{}; }
};

template <class T, class Shape>
struct ContainerDescription : Shape {
  using Shape::Shape;
  // An empty container does not count as zero, though SetZero leaves it empty.
  bool IsZero(const void*) const final { return false; }
  void SetZero(void* value) const final { static_cast<T*>(value)->clear(); }
  size_t Size(const void* value) const final { return static_cast<const T*>(value)->size(); }
};

template <class T>
constexpr std::span<const EnumName> EnumNamesOf() {
  if constexpr (NamedEnum<T>) return EnumNames<T>::all;
  return {};
}

template <class T>
concept HasJsonText = requires(const T& value) { JsonText<T>::Write(value); };

template <class T>
  requires(std::is_arithmetic_v<T> && sizeof(T) <= 8)
struct DescriptionFor<T> : LeafDescription<T, NumberDescription> {
  // bool is asked about first, since it is an integral type too and would end up as Integer.
  constexpr DescriptionFor()
      : LeafDescription<T, NumberDescription>(std::is_same_v<T, bool>       ? ValueKind::Bool
                                              : std::is_floating_point_v<T> ? ValueKind::Decimal
                                                                            : ValueKind::Integer,
                                              sizeof(T), std::is_signed_v<T>,
                                              std::span<const EnumName>()) {}
};

template <class T>
  requires std::is_enum_v<T>
struct DescriptionFor<T> : LeafDescription<T, NumberDescription> {
  // is_signed is false for an enum itself, so the underlying type is asked.
  constexpr DescriptionFor()
      : LeafDescription<T, NumberDescription>(ValueKind::Enum, sizeof(T),
                                              std::is_signed_v<std::underlying_type_t<T>>,
                                              EnumNamesOf<T>()) {}
};

template <>
struct DescriptionFor<std::string> final : TypeDescription {
  constexpr DescriptionFor() : TypeDescription(ValueKind::Text) {}
  bool IsZero(const void*) const override { return false; }
  void SetZero(void* value) const override { static_cast<std::string*>(value)->clear(); }
};

template <>
struct DescriptionFor<Vec2> : LeafDescription<Vec2, VectorDescription> {
  constexpr DescriptionFor() : LeafDescription("xy", std::array<unsigned char, 4>{0, 1}, false) {}
};
template <>
struct DescriptionFor<Vec2Int> : LeafDescription<Vec2Int, VectorDescription> {
  constexpr DescriptionFor() : LeafDescription("xy", std::array<unsigned char, 4>{0, 1}, true) {}
};
template <>
struct DescriptionFor<Vec3> : LeafDescription<Vec3, VectorDescription> {
  constexpr DescriptionFor()
      : LeafDescription("xyz", std::array<unsigned char, 4>{0, 1, 2}, false) {}
};
template <>
struct DescriptionFor<Vec4> : LeafDescription<Vec4, VectorDescription> {
  constexpr DescriptionFor()
      : LeafDescription("xyzw", std::array<unsigned char, 4>{0, 1, 2, 3}, false) {}
};
template <>
struct DescriptionFor<Color> : LeafDescription<Color, VectorDescription> {
  // Paired by position, the letters and numbers put a at index 3 and r, g, b at 0 to 2; the
  // vectors above count straight up from 0.
  constexpr DescriptionFor()
      : LeafDescription("argb", std::array<unsigned char, 4>{3, 0, 1, 2}, false) {}
};

template <class T>
constexpr bool ReadsNumbers() {
  if constexpr (requires { JsonText<T>::readsNumbers; }) return JsonText<T>::readsNumbers;
  return false;
}

// Numbers and enums are shut out so that one with a JsonText does not match two specialisations;
// it keeps its description as a number or enum.
template <HasJsonText T>
  requires(!std::is_arithmetic_v<T> && !std::is_enum_v<T>)
struct DescriptionFor<T> : LeafDescription<T, JsonTextDescription> {
  constexpr DescriptionFor() : LeafDescription<T, JsonTextDescription>(ReadsNumbers<T>()) {}
  std::string Write(const void* value) const final {
    return JsonText<T>::Write(*static_cast<const T*>(value));
  }
  // Text that makes JsonText throw leaves the old value in place, since the assignment comes after
  // Read returns.
  void Read(void* value, std::string_view text) const final {
    *static_cast<T*>(value) = JsonText<T>::Read(text);
  }
};

template <class T>
struct DescriptionFor<std::optional<T>> final : OptionalDescription {
  constexpr DescriptionFor() : OptionalDescription(kDescription<T>) {}
  // Only the missing value is zero: an optional that holds 0 is not.
  bool IsZero(const void* optional) const override { return !Get(optional); }
  void SetZero(void* optional) const override { static_cast<std::optional<T>*>(optional)->reset(); }
  const void* Get(const void* optional) const override {
    const auto& value = *static_cast<const std::optional<T>*>(optional);
    return value ? &*value : nullptr;
  }
  void* Make(void* optional) const override {
    return &static_cast<std::optional<T>*>(optional)->emplace();
  }
};

template <class T>
struct DescriptionFor<std::vector<T>> final
    : ContainerDescription<std::vector<T>, ListDescription> {
  constexpr DescriptionFor()
      : ContainerDescription<std::vector<T>, ListDescription>(kDescription<T>) {}
  void ForEach(const void* list, Lent<const void*> visit) const override {
    // In a vector<bool> the reference binds to a temporary copy, so visit must not keep the
    // address.
    for (const T& element : *static_cast<const std::vector<T>*>(list)) visit(&element);
  }
  // Drops the old elements first, so the list ends up with exactly count new ones. If read throws,
  // the old ones are gone and what was added so far stays.
  bool Fill(void* list, size_t count, Lent<void*> read) const override {
    auto& elements = *static_cast<std::vector<T>*>(list);
    elements.clear();
    elements.reserve(count);
    for (size_t i = 0; i < count; ++i) {
      if constexpr (std::is_same_v<T, bool>) {  // its elements have no address
        bool element = {};
        read(&element);
        elements.push_back(element);
      } else {
        read(&elements.emplace_back());
      }
    }
    return true;
  }
};

template <class T, size_t N>
struct DescriptionFor<std::array<T, N>> final : ListDescription {
  constexpr DescriptionFor() : ListDescription(kDescription<T>) {}
  bool IsZero(const void*) const override { return false; }
  void SetZero(void* list) const override {
    for (T& each : *static_cast<std::array<T, N>*>(list)) element.SetZero(&each);
  }
  size_t Size(const void*) const override { return N; }
  void ForEach(const void* list, Lent<const void*> visit) const override {
    for (const T& each : *static_cast<const std::array<T, N>*>(list)) visit(&each);
  }
  bool Fill(void* list, size_t count, Lent<void*> read) const override {
    // Refused before anything is touched. With fewer values the rest stay zero: two for an array
    // of four leave the last two cleared.
    if (count > N) return false;
    SetZero(list);
    for (size_t i = 0; i < count; ++i) read(&(*static_cast<std::array<T, N>*>(list))[i]);
    return true;
  }
};

template <class T>
struct DescriptionFor<OrderedSet<T>> final : ContainerDescription<OrderedSet<T>, ListDescription> {
  constexpr DescriptionFor()
      : ContainerDescription<OrderedSet<T>, ListDescription>(kDescription<T>) {}
  void ForEach(const void* set, Lent<const void*> visit) const override {
    for (const T& element : *static_cast<const OrderedSet<T>*>(set)) visit(&element);
  }
  bool Fill(void* set, size_t count, Lent<void*> read) const override {
    static_cast<OrderedSet<T>*>(set)->clear();
    for (size_t i = 0; i < count; ++i) {
      // Built outside the set, because Add needs the finished value, not one that changes once it
      // is in.
      T element = {};
      read(&element);
      static_cast<OrderedSet<T>*>(set)->Add(std::move(element));
    }
    return true;
  }
};

// bool is integral and has to be shut out by name; a floating-point key would need a JsonText to
// be accepted.
template <class K, class V>
  requires((std::is_integral_v<K> && !std::is_same_v<K, bool>) || std::is_enum_v<K> ||
           std::is_same_v<K, std::string> || HasJsonText<K>)
struct DescriptionFor<OrderedMap<K, V>> final
    : ContainerDescription<OrderedMap<K, V>, MapDescription> {
  constexpr DescriptionFor()
      : ContainerDescription<OrderedMap<K, V>, MapDescription>(kDescription<K>, kDescription<V>) {}
  void ForEach(const void* map, Lent<const void*, const void*> visit) const override {
    for (const auto& [key, value] : *static_cast<const OrderedMap<K, V>*>(map)) visit(&key, &value);
  }
  void* At(void* map, Lent<void*> readKey) const override {
    K key = {};
    readKey(&key);
    return &(*static_cast<OrderedMap<K, V>*>(map))[key];
  }
};

// A pointer to member carries its record and value types, so it cannot sit in a table shared by
// all records. Making the index a template argument gives each field a plain function with one
// common signature.
template <class T, size_t I>
void* FieldAt(void* record) {
  return &(static_cast<T*>(record)->*FieldIn<I>(T::fields).member);
}

template <class Record, class Value>
constexpr const TypeDescription* FieldTypeOf(const Field<Record, Value>&) {
  return &kDescription<Value>;
}

template <class Record, class Value>
constexpr const FieldRules& RulesOf(const Field<Record, Value>& field) {
  constexpr bool kHasNumbers =
      !std::is_enum_v<Value> && !std::is_same_v<Value, bool> && !std::is_same_v<Value, std::string>;
  // Runs while kFieldsOf is built at compile time, where reaching a throw is a compile error.
  // Limits on an enum, bool or string stop the build; a Vec3 or a list passes.
  if (!kHasNumbers && field.rules.HasLimits()) throw "only numbers have limits";
  return field.rules;
}

template <class T, size_t... I>
constexpr auto DescribeFields(std::index_sequence<I...>) {
  static_assert(sizeof...(I) <= RecordDescription::kMostFields);
  return std::array<FieldDescription, sizeof...(I)>{
      FieldDescription{FieldIn<I>(T::fields).name, FieldTypeOf(FieldIn<I>(T::fields)),
                       &FieldAt<T, I>, RulesOf(FieldIn<I>(T::fields))}...};
}

template <class T>
inline constexpr auto kFieldsOf =
    DescribeFields<T>(std::make_index_sequence<decltype(T::fields)::kSize>());

template <HasFields T>
  requires(!HasJsonText<T>)
struct DescriptionFor<T> final : RecordDescription {
  constexpr DescriptionFor() : RecordDescription(kFieldsOf<T>) {}
  void OnDeserialized(void* record) const override {
    // The hook is optional, and one that cannot be called from here, such as a private one, is
    // skipped without an error.
    if constexpr (requires(T& value) { value.OnDeserialized(); }) {
      static_cast<T*>(record)->OnDeserialized();
    }
  }
};

template <class T>
const RecordDescription& RecordDescriptionOf() {
  return kDescription<T>;
}

template <class Base>
inline constexpr JsonKind kPlainKind = JsonKind::Of<Base, Base>("");

template <class Base>
constexpr const JsonKind* PlainKindOf() {
  // An abstract base cannot be created itself, so it has no plain kind.
  if constexpr (!std::is_abstract_v<Base>) return &kPlainKind<Base>;
  return nullptr;
}

template <class Base>
struct DescriptionFor<OneOf<Base>> final : OneOfDescription {
  constexpr DescriptionFor() : OneOfDescription(PlainKindOf<Base>()) {}
  bool IsZero(const void* value) const override { return !*static_cast<const OneOf<Base>*>(value); }
  void SetZero(void* value) const override { *static_cast<OneOf<Base>*>(value) = {}; }
  const JsonKinds* Kinds() const override {
    // The null pointer only carries the type, to pick the KindsOf for Base; a base without virtual
    // functions gets nullptr instead.
    if constexpr (std::is_polymorphic_v<Base>) return &KindsOf(static_cast<const Base*>(nullptr));
    return nullptr;
  }
};
