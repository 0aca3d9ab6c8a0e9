#pragma once

#include <array>
#include <cstddef>
#include <span>
#include <string>
#include <string_view>

#include "base/enum_names.h"
#include "base/fields.h"

struct JsonKind;
struct JsonKinds;

// What a value is made of, known while the program runs: JSON, and every tool that shows or changes
// records without knowing them, goes by DescriptionOf<T>() (description_of.h). All `void*` point to
// a value of the described type.
enum class ValueKind {
  Bool,
  Integer,
  Decimal,
  Enum,
  Text,
  Vector,
  JsonText,
  Optional,
  List,
  Map,
  Record,
  OneOf,
  Json
};

class TypeDescription {
 public:
  constexpr explicit TypeDescription(ValueKind kind) : kind(kind) {}

  // Zeros are what a missing member reads as. Texts, lists and records, though empty, are no zeros.
  virtual bool IsZero(const void* value) const = 0;
  virtual void SetZero(void* value) const = 0;

  const ValueKind kind;

 protected:
  ~TypeDescription() = default;
};

// A function that is lent for the length of one call.
template <class... A>
class Lent {
 public:
  template <class F>
  Lent(const F& function)
      : function_(&function),
        call_([](const void* f, A... arguments) { (*static_cast<const F*>(f))(arguments...); }) {}
  void operator()(A... arguments) const { call_(function_, arguments...); }

 private:
  const void* function_;
  void (*call_)(const void*, A...);
};

class NumberDescription : public TypeDescription {  // Bool, Integer, Decimal, Enum
 public:
  constexpr NumberDescription(ValueKind kind, size_t size, bool isSigned,
                              std::span<const EnumName> names)
      : TypeDescription(kind), size(size), isSigned(isSigned), names(names) {}
  long long Get(const void* number) const;           // of whole numbers and enums
  std::string_view NameOf(const void* value) const;  // "" when it has none

  const size_t size;  // in bytes
  const bool isSigned;
  const std::span<const EnumName> names;
};

class VectorDescription : public TypeDescription {  // a few floats or ints with one-letter names
 public:
  constexpr VectorDescription(std::string_view names, std::array<unsigned char, 4> places,
                              bool isWhole)
      : TypeDescription(ValueKind::Vector), names(names), places(places), isWhole(isWhole) {}

  const std::string_view names;
  const std::array<unsigned char, 4> places;  // where the component of that name stands
  const bool isWhole;
};

class JsonTextDescription : public TypeDescription {
 public:
  constexpr explicit JsonTextDescription(bool readsNumbers)
      : TypeDescription(ValueKind::JsonText), readsNumbers(readsNumbers) {}
  virtual std::string Write(const void* value) const = 0;
  virtual void Read(void* value, std::string_view text) const = 0;

  const bool readsNumbers;
};

class OptionalDescription : public TypeDescription {
 public:
  constexpr explicit OptionalDescription(const TypeDescription& value)
      : TypeDescription(ValueKind::Optional), value(value) {}
  virtual const void* Get(const void* optional) const = 0;  // null when absent
  virtual void* Make(void* optional) const = 0;

  const TypeDescription& value;
};

class ListDescription : public TypeDescription {  // lists, arrays of fixed length and sets
 public:
  constexpr explicit ListDescription(const TypeDescription& element)
      : TypeDescription(ValueKind::List), element(element) {}
  virtual size_t Size(const void* list) const = 0;
  virtual void ForEach(const void* list, Lent<const void*> visit) const = 0;
  // Replaces what is there by `count` elements that `read` fills. False: there is no room for them.
  virtual bool Fill(void* list, size_t count, Lent<void*> read) const = 0;

  const TypeDescription& element;
};

class MapDescription : public TypeDescription {
 public:
  constexpr MapDescription(const TypeDescription& key, const TypeDescription& value)
      : TypeDescription(ValueKind::Map), key(key), value(value) {}
  virtual size_t Size(const void* map) const = 0;
  virtual void ForEach(const void* map, Lent<const void*, const void*> visit) const = 0;
  // The value of the key that `readKey` fills; a new one when the key is new.
  virtual void* At(void* map, Lent<void*> readKey) const = 0;

  const TypeDescription& key;
  const TypeDescription& value;
};

struct FieldDescription {
  std::string_view name;
  const TypeDescription* type;
  void* (*at)(void* record);
  FieldRules rules;

  void* In(void* record) const { return at(record); }
  const void* In(const void* record) const { return at(const_cast<void*>(record)); }
};

class RecordDescription : public TypeDescription {
 public:
  static constexpr size_t kMostFields = 256;

  constexpr explicit RecordDescription(std::span<const FieldDescription> fields)
      : TypeDescription(ValueKind::Record), fields(fields) {}
  virtual void OnDeserialized(void* record) const = 0;
  bool IsZero(const void*) const final { return false; }
  void SetZero(void* record) const final {
    for (const FieldDescription& field : fields) field.type->SetZero(field.In(record));
  }

  const FieldDescription* Find(std::string_view name) const;  // null when it has no such field

  const std::span<const FieldDescription> fields;
};

class OneOfDescription : public TypeDescription {
 public:
  constexpr explicit OneOfDescription(const JsonKind* plain)
      : TypeDescription(ValueKind::OneOf), plain(plain) {}
  virtual const JsonKinds* Kinds() const = 0;  // null when the family has only one kind

  const JsonKind* const plain;  // the base itself; null when it is abstract
};
