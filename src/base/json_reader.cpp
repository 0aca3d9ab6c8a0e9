/*
 * Turns parsed JSON nodes into values of types known only by their descriptions. FromJson parses
 * the text, then ReadValue chooses a reader by kind; the readers of lists, maps, records and
 * families lead back to it for what they hold. A JsonPlace chain on the stack follows that
 * descent, so that an error or a slip can name where it is. What cannot be read throws at once,
 * while doubtful input is only noted, if the caller gave a JsonSlips. After its members, a record
 * zeroes the fields that were absent, checks the rules and calls OnDeserialized.
 */
#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <vector>

#include "base/json.h"
#include "base/json_document.h"
#include "base/json_value.h"
#include "base/parse.h"

namespace {
// Where in the text the reader is; put into words only when something is wrong there.
struct JsonPlace {
  const JsonPlace* above = nullptr;
  std::string_view member = {};
  size_t index = 0;
  JsonSlips* slips = nullptr;  // the root alone has them

  std::string Name() const {
    if (!above) return "root";
    // An element has no member name; its null pointer, not an empty text, tells it from a member.
    // The amount in the first cost thus becomes "root.costs[0].amount".
    if (member.data()) return above->Name() + "." + std::string(member);
    return above->Name() + "[" + std::to_string(index) + "]";
  }
  JsonSlips* Slips() const { return above ? above->Slips() : slips; }
};

[[noreturn]] void Refuse(const JsonPlace& place, const std::string& why) {
  throw JsonError(place.Name() + ": " + why);
}

[[noreturn]] void RefuseKind(const JsonPlace& place, const char* expected, const JsonNode& node) {
  // In the order of JsonNode::Kind. Bool and number stay empty because their content speaks for
  // itself: "expected a text, found 5".
  constexpr const char* kNames[] = {"null", "", "", "the text ", "a list", "an object"};
  Refuse(place, std::string("expected ") + expected + ", found " + kNames[node.kind] +
                    std::string(node.Content().substr(0, 60)));
}

void NoteWrong(const JsonPlace& place, std::string_view what) {
  if (JsonSlips* slips = place.Slips()) {
    slips->wrong.push_back(fmt::format("{} {}", place.Name(), what));
  }
}

bool SameIgnoringCase(std::string_view a, std::string_view b) {
  const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? c + ('a' - 'A') : c; };
  return a.size() == b.size() && std::equal(a.begin(), a.end(), b.begin(),
                                            [&](char x, char y) { return lower(x) == lower(y); });
}

template <class T>
bool Store(void* value, auto number) {
  // Compares by value whatever the signs: 300 does not fit uint8_t, nor -1 an unsigned type, and
  // then the value stays untouched.
  if (!std::in_range<T>(number)) return false;
  *static_cast<T*>(value) = static_cast<T>(number);
  return true;
}

bool StoreInteger(const NumberDescription& type, void* value, auto number) {
  switch (type.size) {
    case 1:
      return type.isSigned ? Store<int8_t>(value, number) : Store<uint8_t>(value, number);
    case 2:
      return type.isSigned ? Store<int16_t>(value, number) : Store<uint16_t>(value, number);
    case 4:
      return type.isSigned ? Store<int32_t>(value, number) : Store<uint32_t>(value, number);
    default:
      return type.isSigned ? Store<int64_t>(value, number) : Store<uint64_t>(value, number);
  }
}

double ToDouble(std::string_view text, const JsonPlace& place) {
  double number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error == std::errc()) return number;
  // Out of range at the small end is as good as zero.
  if (text.find("e-") != text.npos || text.find("E-") != text.npos) return 0;
  Refuse(place, std::string(text.substr(0, 60)) + " is out of range");
}

void ReadInteger(const NumberDescription& type, void* value, std::string_view text,
                 const JsonPlace& place) {
  // 5.0 becomes 5 here and need not go through a double, which would round large numbers.
  if (text.ends_with(".0")) text.remove_suffix(2);
  bool fits = false;
  // Signed first, then unsigned for what lies above 9223372036854775807, and a double only for the
  // rest, such as exponents.
  if (const auto number = ParseWhole<int64_t>(text)) {
    fits = StoreInteger(type, value, *number);
  } else if (const auto large = ParseWhole<uint64_t>(text)) {
    fits = StoreInteger(type, value, *large);
  } else {
    const double decimal = ToDouble(text, place);  // such as 1E+3
    if (decimal != std::trunc(decimal)) Refuse(place, std::string(text) + " is not a whole number");
    // The bound comes first because casting a double beyond int64_t is undefined; 1E+3 passes as
    // 1000, 1E+19 is out of range.
    fits = std::abs(decimal) < 9e18 && StoreInteger(type, value, static_cast<int64_t>(decimal));
  }
  if (!fits) Refuse(place, std::string(text.substr(0, 60)) + " is out of range");
}

void ReadDecimal(const NumberDescription& type, void* value, const JsonNode& node,
                 const JsonPlace& place) {
  const bool isFloat = type.size == sizeof(float);
  double number = 0;
  if (node.kind == JsonNode::Text) {
    const bool isInfinite = node.Content() == "Infinity" || node.Content() == "-Infinity";
    if (!isInfinite && node.Content() != "NaN") RefuseKind(place, "a number", node);
    number = isInfinite ? std::numeric_limits<double>::infinity()
                        : std::numeric_limits<double>::quiet_NaN();
    if (node.Content().front() == '-') number = -number;
  } else if (node.kind != JsonNode::Number) {
    RefuseKind(place, "a number", node);
  } else if (const auto exact = isFloat ? ParseWhole<float>(node.Content()) : std::nullopt) {
    *static_cast<float*>(value) = *exact;
    return;
  } else {
    // Floats are parsed directly above, since going through a double could round twice. What comes
    // here is a double, or a float that ParseWhole gave nothing for.
    number = ToDouble(node.Content(), place);
    // Checked before the cast below: 1e60 fits a double, but C++ does not define its cast to
    // float.
    if (isFloat && std::abs(number) > std::numeric_limits<float>::max()) {
      Refuse(place, std::string(node.Content().substr(0, 60)) + " is out of range");
    }
  }
  if (isFloat) {
    *static_cast<float*>(value) = static_cast<float>(number);
  } else {
    *static_cast<double*>(value) = number;
  }
}

// Names are matched exactly first, then ignoring case; numbers in a text are understood too.
void ReadEnumName(const NumberDescription& type, void* value, std::string_view name,
                  const JsonPlace& place) {
  const EnumName* found = nullptr;
  for (const EnumName& each : type.names) {
    // An exact name ends the search even if one that differs in case was found earlier, so names
    // that differ only in case stay apart.
    if (each.name == name) {
      found = &each;
      break;
    }
    if (!found && SameIgnoringCase(each.name, name)) found = &each;
  }
  const auto number = found ? found->value : ParseWhole<int64_t>(name);
  // A number in a text, such as "3", must also fit the enum's size; otherwise it is refused like
  // an unknown name.
  if (!number || !StoreInteger(type, value, *number)) {
    Refuse(place, "unknown name \"" + std::string(name.substr(0, 60)) + "\"");
  }
}

// An enum that lists no names takes any number.
void ReadEnum(const NumberDescription& type, void* value, const JsonNode& node,
              const JsonPlace& place) {
  if (node.kind == JsonNode::Text) {
    ReadEnumName(type, value, node.Content(), place);
  } else if (node.kind == JsonNode::Number) {
    ReadInteger(type, value, node.Content(), place);
  } else {
    RefuseKind(place, "a number", node);
  }
  if (!type.names.empty() && type.NameOf(value).empty()) {
    NoteWrong(place, fmt::format("is {}, which has no meaning", type.Get(value)));
  }
}

void ReadValue(const TypeDescription& type, void* value, const JsonNode& node,
               const JsonPlace& place);

void ReadVector(const VectorDescription& type, void* value, const JsonNode& node,
                const JsonPlace& place) {
  if (node.kind != JsonNode::Object) RefuseKind(place, "an object", node);
  // First, so that components missing from the object are zero and not left from before.
  type.SetZero(value);
  const TypeDescription& component = type.isWhole ? DescriptionOf<int>() : DescriptionOf<float>();
  for (size_t i = 0; i < type.names.size(); ++i) {
    const std::string_view name = type.names.substr(i, 1);
    const JsonNode* found = node.Find(name);
    if (!found) continue;
    // Places count in units of sizeof(float), for whole components too: with four bytes each,
    // place 2 is byte 8.
    ReadValue(component, static_cast<char*>(value) + type.places[i] * sizeof(float), *found,
              {&place, name});
  }
}

void ReadJsonText(const JsonTextDescription& type, void* value, const JsonNode& node,
                  const JsonPlace& place) {
  const bool isReadable =
      node.kind == JsonNode::Text || (node.kind == JsonNode::Number && type.readsNumbers);
  if (!isReadable) RefuseKind(place, "a text", node);
  try {
    type.Read(value, node.Content());
  } catch (const std::exception& error) {
    Refuse(place, error.what());
  }
}

void ReadList(const ListDescription& type, void* list, const JsonNode& node,
              const JsonPlace& place) {
  // Lists whose own type had to be named stand in an object.
  if (const JsonNode* values = node.Find("$values")) return ReadList(type, list, *values, place);
  if (node.kind != JsonNode::List) RefuseKind(place, "a list", node);

  // The walk and the index advance together in the callback, which relies on Fill asking for the
  // elements in order; so an error names the right one.
  JsonPlace at{&place};
  auto next = JsonChildren(node).begin();
  const bool fits = type.Fill(list, node.Count(), [&](void* element) {
    ReadValue(type.element, element, *next, at);
    ++next;
    ++at.index;
  });
  if (!fits) Refuse(place, std::to_string(node.Count()) + " elements are too many");
}

// Dresses a key as a node of its own, so that ReadValue can read keys as it does values.
JsonNode AsContent(std::string_view text, JsonNode::Kind kind) {
  return {nullptr, text.data(), 0, static_cast<uint32_t>(text.size()), 1, kind};
}

void ReadKey(const TypeDescription& type, void* key, const JsonNode& text, const JsonPlace& place) {
  switch (type.kind) {
    case ValueKind::Enum:
      return ReadEnumName(static_cast<const NumberDescription&>(type), key, text.Name(), place);
    case ValueKind::Text:
    case ValueKind::JsonText:
      return ReadValue(type, key, AsContent(text.Name(), JsonNode::Text), place);
    default:
      // Checked before the number reader sees it, because a key may be any text and not just a
      // JSON number: "12" is read as 12, "abc" is refused.
      if (!ParseWhole<int64_t>(text.Name())) Refuse(place, "the key is not a number");
      return ReadValue(type, key, AsContent(text.Name(), JsonNode::Number), place);
  }
}

void ReadMap(const MapDescription& type, void* map, const JsonNode& node, const JsonPlace& place) {
  // Emptied first, so the entries of the text replace the old ones and do not join them.
  type.SetZero(map);
  if (node.kind == JsonNode::Object) {
    for (const JsonNode& each : JsonChildren(node)) {
      const JsonPlace at{&place, each.Name()};
      if (each.Name() == "$type") continue;
      // At has the key filled in by the callback and gives the place of its value, which is then
      // read straight into the map.
      void* value = type.At(map, [&](void* key) { ReadKey(type.key, key, each, at); });
      ReadValue(type.value, value, each, at);
    }
    return;
  }

  if (node.kind != JsonNode::List) RefuseKind(place, "a dictionary", node);
  JsonPlace at{&place};
  for (const JsonNode& each : JsonChildren(node)) {
    if (each.kind != JsonNode::Object) RefuseKind(at, "a key and a value", each);
    void* value = type.At(map, [&](void* key) {
      if (const JsonNode* found = each.Find("key")) ReadValue(type.key, key, *found, {&at, "key"});
    });
    if (const JsonNode* found = each.Find("value")) {
      ReadValue(type.value, value, *found, {&at, "value"});
    } else {
      type.value.SetZero(value);
    }
    ++at.index;
  }
}

// Members mostly come in the order of the fields, so the search begins behind the last one found.
size_t FieldNamed(std::span<const FieldDescription> fields, std::string_view name, size_t next) {
  for (size_t i = next; i < fields.size(); ++i) {
    if (fields[i].name == name) return i;
  }
  for (size_t i = 0; i < next; ++i) {
    if (fields[i].name == name) return i;
  }
  // Ignoring case comes last, so a field that matches exactly wins wherever it stands. No match at
  // all gives fields.size().
  for (size_t i = 0; i < fields.size(); ++i) {
    if (SameIgnoringCase(fields[i].name, name)) return i;
  }
  return fields.size();
}

// Visits the numbers inside optionals, lists, map values and records, so that one limit on a field
// holds for all of them: a list of prices is checked price by price. Map keys are not visited, nor
// are enums, vectors and families.
void ForEachNumber(const TypeDescription& type, const void* value, Lent<double> visit) {
  const auto look = [&](const TypeDescription& part, const void* at) {
    ForEachNumber(part, at, visit);
  };
  switch (type.kind) {
    case ValueKind::Integer:
      return visit(static_cast<double>(static_cast<const NumberDescription&>(type).Get(value)));
    case ValueKind::Decimal:
      return visit(static_cast<const NumberDescription&>(type).size == sizeof(float)
                       ? *static_cast<const float*>(value)
                       : *static_cast<const double*>(value));
    case ValueKind::JsonText: {
      const auto& text = static_cast<const JsonTextDescription&>(type);
      // Such a type hides its number, so it is written as text and parsed again.
      if (text.readsNumbers) visit(ToDouble(text.Write(value), {}));
      return;
    }
    case ValueKind::Optional: {
      const auto& optional = static_cast<const OptionalDescription&>(type);
      if (const void* there = optional.Get(value)) look(optional.value, there);
      return;
    }
    case ValueKind::List: {
      const auto& list = static_cast<const ListDescription&>(type);
      return list.ForEach(value, [&](const void* element) { look(list.element, element); });
    }
    case ValueKind::Map: {
      const auto& map = static_cast<const MapDescription&>(type);
      return map.ForEach(value, [&](const void*, const void* each) { look(map.value, each); });
    }
    case ValueKind::Record:
      for (const FieldDescription& field : static_cast<const RecordDescription&>(type).fields) {
        look(*field.type, field.In(value));
      }
      return;
    default:
      return;
  }
}

void NoteUnknown(std::string_view member, const JsonPlace& place) {
  if (JsonSlips* slips = place.Slips()) {
    slips->unknown.push_back(JsonPlace{&place, member}.Name());
  }
}

// One letter too many, too few or wrong, or two in each other's place.
bool IsSlipOf(std::string_view name, std::string_view meant) {
  // Skips the common start, so only the rest is compared. For "level", "levle" leaves "le" against
  // "el", a swap; "levl" leaves "l" against "el", one letter missing; "levell" leaves "l" against
  // nothing, one too many.
  const auto [a, b] = std::ranges::mismatch(name, meant);
  const std::string_view written(a, name.end());
  const std::string_view wanted(b, meant.end());
  const auto after = [](std::string_view text, size_t letters) {
    return text.substr(std::min(letters, text.size()));
  };
  const bool areSwapped = written.size() > 1 && wanted.size() > 1 && written[0] == wanted[1] &&
                          written[1] == wanted[0] && after(written, 2) == after(wanted, 2);
  return areSwapped || after(written, 1) == wanted || written == after(wanted, 1) ||
         after(written, 1) == after(wanted, 1);
}

// What nobody knows is misspelt when it is nearly the name of a member that is missing beside it.
void NoteMisspelt(std::string_view missing, std::vector<std::string_view>& unknown,
                  const JsonPlace& place) {
  // A name that is reported here leaves the list, or ReadRecord would report it again as unknown.
  std::erase_if(unknown, [&](std::string_view name) {
    if (!IsSlipOf(name, missing)) return false;
    NoteWrong({&place, name}, fmt::format("has no meaning; is {} meant?", missing));
    return true;
  });
}

void NoteBrokenRules(const FieldDescription& field, const void* record, bool isThere,
                     const JsonPlace& place) {
  if (!place.Slips()) return;
  const FieldRules& rules = field.rules;
  // A missing required field is reported once; its zero is not measured against the limits too. A
  // missing number that is not required is: with a least of 1, its zero is noted.
  if (rules.isRequired && !isThere) return NoteWrong(place, "is missing");
  if (!rules.HasLimits()) return;
  std::string wrong;
  ForEachNumber(*field.type, field.In(record), [&](double number) {
    if (!wrong.empty()) return;
    // Negated so that NaN, for which such comparisons are false, counts as wrong too.
    if (!(number >= rules.least)) {
      wrong = fmt::format("is {} and must be at least {}", number, rules.least);
    } else if (number > rules.most) {
      wrong = fmt::format("is {} and must be at most {}", number, rules.most);
    }
  });
  if (!wrong.empty()) NoteWrong(place, wrong);
}

// `kindMember` says which kind of record this is, and need not be a field of it.
void ReadRecord(const RecordDescription& type, void* record, const JsonNode& node,
                const JsonPlace& place, std::string_view kindMember = "$type") {
  if (node.kind != JsonNode::Object) RefuseKind(place, "an object", node);
  const auto fields = type.fields;
  // One bit per field: field 70 is bit 6 of word 1. A record must not have more than kMostFields
  // fields, or bits would be set past the end.
  uint64_t isRead[RecordDescription::kMostFields / 64] = {};
  std::vector<std::string_view> unknown;
  size_t next = 0;
  for (const JsonNode& each : JsonChildren(node)) {
    const size_t i = FieldNamed(fields, each.Name(), next);
    if (i == fields.size()) {
      if (each.Name() != kindMember) unknown.push_back(each.Name());
      continue;
    }
    ReadValue(*fields[i].type, fields[i].In(record), each, {&place, each.Name()});
    // Null counts as missing: a required field is not satisfied by it, and the loop below sets the
    // field to zero.
    if (each.kind != JsonNode::Null) isRead[i / 64] |= uint64_t{1} << i % 64;
    next = i + 1;
  }
  // Needs the whole object read first: only now is it known which fields are missing and which
  // names were unknown.
  for (size_t i = 0; i < fields.size(); ++i) {
    const bool isThere = isRead[i / 64] >> i % 64 & 1;
    if (!isThere) {
      // The record may hold earlier values, and a missing member must read as zero.
      fields[i].type->SetZero(fields[i].In(record));
      NoteMisspelt(fields[i].name, unknown, place);
    }
    NoteBrokenRules(fields[i], record, isThere, {&place, fields[i].name});
  }
  for (const std::string_view member : unknown) NoteUnknown(member, place);
  // Last, so that the record's own code sees all fields in place; records inside it have had their
  // call already.
  type.OnDeserialized(record);
}

const JsonKind& KindNamed(const JsonKinds& kinds, std::string_view name, const JsonPlace& place) {
  // -1 stands for no number, in the name as in kinds that have none. Hence the check for number >=
  // 0 below: without it, a name that is not a number would match the first kind without one.
  const int64_t number = ParseWhole<int64_t>(name).value_or(-1);
  for (const JsonKind& each : kinds.kinds) {
    if (each.name == name || (number >= 0 && each.number == number)) return each;
  }
  if (kinds.otherwise) return kinds.otherwise(name);
  Refuse(place,
         "unknown " + std::string(kinds.member) + " \"" + std::string(name.substr(0, 60)) + "\"");
}

const JsonKind& KindIn(const OneOfDescription& type, const JsonNode& node, const JsonPlace& place) {
  const JsonKinds* kinds = type.Kinds();
  const JsonNode* member = kinds ? node.Find(kinds->member) : nullptr;
  if (!member && type.plain) return *type.plain;
  std::string_view name = member ? member->Content() : std::string_view();
  // A saved type name is followed by the module that defines the type.
  if (kinds->member == "$type") name = name.substr(0, name.find(','));
  return KindNamed(*kinds, name, place);
}

void ReadOneOf(const OneOfDescription& type, void* value, const JsonNode& node,
               const JsonPlace& place) {
  if (node.kind != JsonNode::Object) RefuseKind(place, "an object", node);
  const JsonKind& kind = KindIn(type, node, place);
  const JsonKinds* kinds = type.Kinds();
  // kind.make puts in an empty record of the chosen kind, dropping what was there, and ReadRecord
  // fills it. The member that names the kind is passed along so that it is not reported as
  // unknown.
  ReadRecord(kind.record(), kind.make(value), node, place, kinds ? kinds->member : "$type");
}

void ReadValue(const TypeDescription& type, void* value, const JsonNode& node,
               const JsonPlace& place) {
  // Before the test for null, because a JsonValue gets to see null itself.
  if (type.kind == ValueKind::Json) return ReadJsonValue(node, *static_cast<JsonValue*>(value));
  // Thus the readers below need not handle null for the value they are called with, and an
  // optional is left absent.
  if (node.kind == JsonNode::Null) return type.SetZero(value);

  switch (type.kind) {
    case ValueKind::Bool:
      if (node.kind != JsonNode::Bool) RefuseKind(place, "true or false", node);
      *static_cast<bool*>(value) = node.IsTrue();
      return;
    case ValueKind::Enum:
      return ReadEnum(static_cast<const NumberDescription&>(type), value, node, place);
    case ValueKind::Integer:
      if (node.kind != JsonNode::Number) RefuseKind(place, "a number", node);
      return ReadInteger(static_cast<const NumberDescription&>(type), value, node.Content(), place);
    case ValueKind::Decimal:
      return ReadDecimal(static_cast<const NumberDescription&>(type), value, node, place);
    case ValueKind::Text:
      if (node.kind != JsonNode::Text) RefuseKind(place, "a text", node);
      static_cast<std::string*>(value)->assign(node.Content());
      return;
    case ValueKind::Vector:
      return ReadVector(static_cast<const VectorDescription&>(type), value, node, place);
    case ValueKind::JsonText:
      return ReadJsonText(static_cast<const JsonTextDescription&>(type), value, node, place);
    case ValueKind::Optional: {
      const auto& optional = static_cast<const OptionalDescription&>(type);
      return ReadValue(optional.value, optional.Make(value), node, place);
    }
    case ValueKind::List:
      return ReadList(static_cast<const ListDescription&>(type), value, node, place);
    case ValueKind::Map:
      return ReadMap(static_cast<const MapDescription&>(type), value, node, place);
    case ValueKind::Record:
      return ReadRecord(static_cast<const RecordDescription&>(type), value, node, place);
    case ValueKind::OneOf:
      return ReadOneOf(static_cast<const OneOfDescription&>(type), value, node, place);
    case ValueKind::Json:
      return;
  }
}
}  // namespace

void FromJson(const TypeDescription& type, std::string_view text, void* value, JsonSlips* slips) {
  // Must live until the reading ends, since the nodes being read belong to it.
  const JsonDocument document(text);
  // Only the root place gets the slips; deeper ones find them through their chain.
  ReadValue(type, value, document.Root(), {.slips = slips});
}
