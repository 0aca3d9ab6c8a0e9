/*
 * Compares two values of one type through the type's description, without knowing the C++ type at
 * compile time. The public function picks a helper by kind; helpers for optionals, lists, maps and
 * records call it again for what they contain, down to numbers and texts. Both pointers must point
 * to values of exactly the described type, because every helper casts them unchecked.
 */
#include "persistence/same_values.h"

#include <algorithm>
#include <cstring>
#include <vector>

#include "base/date_time.h"
#include "persistence/saved.h"

namespace {

// Only as many places count as there are names. Each is the number of a float, so place 2 covers
// bytes 8 to 11. Comparing bytes keeps 0 and -0 apart.
bool AreSame(const VectorDescription& type, const void* one, const void* other) {
  return std::ranges::all_of(
      type.places.begin(), type.places.begin() + type.names.size(), [&](size_t place) {
        const size_t begin = place * sizeof(float);
        return memcmp(static_cast<const char*>(one) + begin,
                      static_cast<const char*>(other) + begin, sizeof(float)) == 0;
      });
}

bool AreSame(const JsonTextDescription& type, const void* one, const void* other) {
  // The address is enough to recognize the type, and it spares writing two texts for each date.
  if (&type == &DescriptionOf<DateTime>()) {  // a save is full of them
    const auto& date = *static_cast<const DateTime*>(one);
    const auto& otherDate = *static_cast<const DateTime*>(other);
    // The kind is asked separately, so equal dates of different kinds count as different.
    return date == otherDate && date.Kind() == otherDate.Kind();
  }
  return type.Write(one) == type.Write(other);
}

bool AreSame(const OptionalDescription& type, const void* one, const void* other) {
  // A saved record brings its own comparison, which is used instead of looking inside with Get.
  if (dynamic_cast<const SavedDescription*>(&type)) {
    return *static_cast<const SavedRecord*>(one) == *static_cast<const SavedRecord*>(other);
  }
  const void* value = type.Get(one);
  const void* otherValue = type.Get(other);
  // Alike if both are empty or both hold equal values; a single empty side makes them differ.
  return value == otherValue || (value && otherValue && AreSame(type.value, value, otherValue));
}

bool AreSame(const ListDescription& type, const void* one, const void* other) {
  const size_t size = type.Size(one);
  if (size != type.Size(other)) return false;
  if (type.element.kind == ValueKind::Bool) {  // they may have no addresses
    return ToJson(type, one, JsonForm::Compact) == ToJson(type, other, JsonForm::Compact);
  }
  // ForEach walks one list at a time, so the addresses of the first are kept for the walk through
  // the second. With equal sizes next stays within them.
  std::vector<const void*> elements;
  elements.reserve(size);
  type.ForEach(one, [&](const void* element) { elements.push_back(element); });
  bool areSame = true;
  auto next = elements.begin();
  type.ForEach(other, [&](const void* element) {
    // After the first difference nothing more is compared, but the walk itself goes on to the end.
    areSame = areSame && AreSame(type.element, *next, element);
    ++next;
  });
  return areSame;
}

// Order counts: a, b against b, a is different, since the first keys already disagree.
bool AreSame(const MapDescription& type, const void* one, const void* other) {
  const size_t size = type.Size(one);
  if (size != type.Size(other)) return false;
  std::vector<std::pair<const void*, const void*>> entries;
  entries.reserve(size);
  type.ForEach(one, [&](const void* key, const void* value) { entries.emplace_back(key, value); });
  bool areSame = true;
  auto next = entries.begin();
  type.ForEach(other, [&](const void* key, const void* value) {
    areSame =
        areSame && AreSame(type.key, next->first, key) && AreSame(type.value, next->second, value);
    ++next;
  });
  return areSame;
}

bool AreSame(const RecordDescription& type, const void* one, const void* other) {
  return std::ranges::all_of(type.fields, [&](const FieldDescription& field) {
    return AreSame(*field.type, field.In(one), field.In(other));
  });
}

bool AreSame(const OneOfDescription& type, const void* one, const void* other) {
  // No value means that neither side is of this kind and the search goes on. False means that only
  // one side is, or that their contents differ.
  const auto areBoth = [&](const JsonKind& kind) -> std::optional<bool> {
    const void* record = kind.get(one);
    const void* otherRecord = kind.get(other);
    if (!record && !otherRecord) return std::nullopt;
    return record && otherRecord && AreSame(kind.record(), record, otherRecord);
  };
  if (type.plain) {
    if (const auto result = areBoth(*type.plain)) return *result;
  }
  if (const JsonKinds* kinds = type.Kinds()) {
    for (const JsonKind& kind : kinds->kinds) {
      if (const auto result = areBoth(kind)) return *result;
    }
  }
  // Reached when no known kind fits either side. Only two zero values are alike then; anything
  // else counts as different, even from itself.
  return type.IsZero(one) && type.IsZero(other);
}

}  // namespace

bool AreSame(const TypeDescription& type, const void* one, const void* other) {
  switch (type.kind) {
    case ValueKind::Bool:
    case ValueKind::Integer:
    case ValueKind::Decimal:
    case ValueKind::Enum:
      // Compares the bytes, so the decimals 0 and -0 differ while the same NaN equals itself.
      return memcmp(one, other, static_cast<const NumberDescription&>(type).size) == 0;
    case ValueKind::Text:
      return *static_cast<const std::string*>(one) == *static_cast<const std::string*>(other);
    case ValueKind::Vector:
      return AreSame(static_cast<const VectorDescription&>(type), one, other);
    case ValueKind::JsonText:
      return AreSame(static_cast<const JsonTextDescription&>(type), one, other);
    case ValueKind::Optional:
      return AreSame(static_cast<const OptionalDescription&>(type), one, other);
    case ValueKind::List:
      return AreSame(static_cast<const ListDescription&>(type), one, other);
    case ValueKind::Map:
      return AreSame(static_cast<const MapDescription&>(type), one, other);
    case ValueKind::Record:
      return AreSame(static_cast<const RecordDescription&>(type), one, other);
    case ValueKind::OneOf:
      return AreSame(static_cast<const OneOfDescription&>(type), one, other);
    case ValueKind::Json:
      return *static_cast<const JsonValue*>(one) == *static_cast<const JsonValue*>(other);
  }
  // The switch has no default: a kind without a case ends here and counts as different.
  return false;
}
