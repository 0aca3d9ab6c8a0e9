/*
 * Turns a described value into JSON text by walking its TypeDescription beside an untyped pointer.
 * Write chooses by kind, casts both to match, and calls itself through the helpers for elements,
 * map values and fields. All of them append to one string and share the depth and the first-part
 * flag, which Open, Next and Close keep up to date, so commas and indentation need no care
 * elsewhere. ToJson owns the string, so when writing throws, the half-finished text is dropped.
 */
#include <charconv>
#include <cmath>

#include "base/json.h"
#include "base/json_value.h"
#include "base/utf8.h"

namespace {
// "Map0" is written "map0", "IAPData" "iapData": a leading run of capitals is lowered, but not the
// last one of several when a small letter follows it.
std::string InCamelCase(std::string_view name) {
  const auto isCapital = [](char c) { return c >= 'A' && c <= 'Z'; };
  const auto isSmall = [](char c) { return c >= 'a' && c <= 'z'; };
  std::string text(name);
  for (size_t i = 0; i < text.size() && isCapital(text[i]); ++i) {
    // The first letter is exempt, or "Map0" would stay as it is. In "IAPData" the loop lowers I, A
    // and P and stops at D, because a small a follows.
    if (i > 0 && i + 1 < text.size() && isSmall(text[i + 1])) break;
    text[i] += 'a' - 'A';
  }
  return text;
}

class JsonWriter {
 public:
  JsonWriter(std::string& out, JsonForm form) : out_(out), form_(form) {}

  void Write(const TypeDescription& type, const void* value);

 private:
  void WriteInteger(const NumberDescription& type, const void* value);
  void WriteDecimal(auto number);
  void WriteText(std::string_view text);
  void WriteVector(const VectorDescription& type, const void* value);
  void WriteList(const ListDescription& type, const void* list);
  void WriteMap(const MapDescription& type, const void* map);
  void WriteKey(const TypeDescription& type, const void* key);
  void WriteFields(const RecordDescription& type, const void* record);
  void WriteOneOf(const OneOfDescription& type, const void* value);
  void WriteJson(const JsonValue& value);

  // Objects and lists: every part begins with Next or Member.
  void Open(char bracket) {
    out_ += bracket;
    ++depth_;
    isFirst_ = true;
  }
  // Must come before each part, since it alone sets the comma and the new line.
  void Next() {
    if (!isFirst_) out_ += ',';
    isFirst_ = false;
    if (form_ == JsonForm::Indented) NewLine();
  }
  void Member(std::string_view name) {  // a name that needs no escapes
    Next();
    out_ += '"';
    out_ += name;
    out_ += '"';
    Colon();
  }
  void Colon() { out_ += form_ == JsonForm::Indented ? std::string_view(": ") : ":"; }
  void Close(char bracket) {
    // Lowered before the new line, so the bracket lines up with the line that opened it.
    --depth_;
    // With nothing inside, the brackets stay together as [] or {}.
    if (form_ == JsonForm::Indented && !isFirst_) NewLine();
    out_ += bracket;
    // What was just closed is itself a part of whatever surrounds it. In [[],1] this is what
    // brings the comma before the 1.
    isFirst_ = false;
  }
  void NewLine() {
    out_ += '\n';
    out_.append(2 * depth_, ' ');
  }

  std::string& out_;
  const JsonForm form_;
  size_t depth_ = 0;
  bool isFirst_ = true;  // nothing stands in the innermost object or list yet
};

void JsonWriter::WriteInteger(const NumberDescription& type, const void* value) {
  // The longest 64-bit numbers take 20 characters, sign included; to_chars adds no terminator.
  char digits[24];
  const auto write = [&](auto number) {
    out_.append(digits, std::to_chars(digits, std::end(digits), number).ptr);
  };
  // The pointer is read at exactly the width and sign the type gives, as a wider read would take
  // in neighbouring members.
  switch (type.size) {
    case 1:
      return type.isSigned ? write(*static_cast<const int8_t*>(value))
                           : write(*static_cast<const uint8_t*>(value));
    case 2:
      return type.isSigned ? write(*static_cast<const int16_t*>(value))
                           : write(*static_cast<const uint16_t*>(value));
    case 4:
      return type.isSigned ? write(*static_cast<const int32_t*>(value))
                           : write(*static_cast<const uint32_t*>(value));
    default:
      return type.isSigned ? write(*static_cast<const int64_t*>(value))
                           : write(*static_cast<const uint64_t*>(value));
  }
}

// The shortest digits that read back as the same float or double, with a point or an exponent.
void JsonWriter::WriteDecimal(auto number) {
  // Handled before the range test below, in which a NaN would fail every comparison. JSON has no
  // number for it or for the infinities, so they become texts.
  if (std::isnan(number)) return WriteText("NaN");
  if (std::isinf(number)) return WriteText(number > 0 ? "Infinity" : "-Infinity");
  char digits[40];
  const auto size = std::abs(number);
  // The limit also keeps the plain form within the buffer: 1e300 written out would need 301
  // digits.
  const auto limit = sizeof(number) == sizeof(float) ? 1e7 : 1e15;  // further digits mean nothing
  const bool isPlain = size == 0 || (size >= 1e-5 && size < limit);
  // The number keeps its own type here, because the shortest digits for a float are fewer than for
  // the same value as a double.
  const char* end =
      std::to_chars(digits, std::end(digits), number,
                    isPlain ? std::chars_format::fixed : std::chars_format::scientific)
          .ptr;
  const std::string_view text(digits, end);
  out_ += text;
  // The plain form of 3 is "3" and would look like an integer; it becomes "3.0". The other form
  // has its exponent already.
  if (isPlain && text.find('.') == text.npos) out_ += ".0";
}

void JsonWriter::WriteText(std::string_view text) {
  out_ += '"';
  // Start of the stretch not yet copied. For a"b, the quote at 1 first copies a, then adds its
  // escape and moves this to 2; the b follows after the loop.
  size_t written = 0;
  const auto replace = [&](size_t i, size_t length, std::string_view by) {
    out_ += text.substr(written, i - written);
    out_ += by;
    written = i + length;
  };
  for (size_t i = 0; i < text.size();) {
    const auto c = static_cast<uint8_t>(text[i]);
    size_t length = 1;
    if (c >= 0x80) {
      length = CharacterLength(text.substr(i));
      // A broken character would make the whole text unreadable.
      if (length == 0) replace(i, length = 1, "\uFFFD");
    } else if (c < 0x20) {
      constexpr char kDigits[] = "0123456789abcdef";
      const char code[] = {'\\', 'u', '0', '0', kDigits[c >> 4], kDigits[c & 15]};
      const char letter = c == '\n' ? 'n' : c == '\t' ? 't' : c == '\r' ? 'r' : 0;
      const char brief[] = {'\\', letter};
      replace(i, 1, letter ? std::string_view(brief, 2) : std::string_view(code, 6));
    } else if (c == '"' || c == '\\') {
      replace(i, 1, c == '"' ? "\\\"" : "\\\\");
    }
    i += length;
  }
  out_ += text.substr(written);
  out_ += '"';
}

void JsonWriter::WriteVector(const VectorDescription& type, const void* value) {
  Open('{');
  for (size_t i = 0; i < type.names.size(); ++i) {
    Member(type.names.substr(i, 1));
    // A place counts components, not bytes. The same step serves whole vectors, whose int
    // components must therefore be as wide as a float.
    const void* component = static_cast<const char*>(value) + type.places[i] * sizeof(float);
    if (type.isWhole) {
      // A double holds every 32-bit integer exactly, and this way a whole 3 is written 3.0 like
      // the others.
      WriteDecimal(static_cast<double>(*static_cast<const int*>(component)));
    } else {
      WriteDecimal(*static_cast<const float*>(component));
    }
  }
  Close('}');
}

void JsonWriter::WriteList(const ListDescription& type, const void* list) {
  Open('[');
  type.ForEach(list, [&](const void* element) {
    // Zero elements are written as well, because dropping one would shift those behind it.
    Next();
    Write(type.element, element);
  });
  Close(']');
}

// A name in JSON has to be a text, so numbers get quotes. An enum value goes by its name, or by
// its digits when it has none: 7 gives "goldPiece" and 99 gives "99".
void JsonWriter::WriteKey(const TypeDescription& type, const void* key) {
  switch (type.kind) {
    case ValueKind::Text:
    case ValueKind::JsonText:
      return Write(type, key);
    case ValueKind::Enum: {
      const auto& numbers = static_cast<const NumberDescription&>(type);
      const std::string_view name = numbers.NameOf(key);
      if (!name.empty()) return WriteText(InCamelCase(name));
      [[fallthrough]];
    }
    default:
      out_ += '"';
      WriteInteger(static_cast<const NumberDescription&>(type), key);
      out_ += '"';
  }
}

void JsonWriter::WriteMap(const MapDescription& type, const void* map) {
  const bool isList = form_ == JsonForm::Legacy;
  Open(isList ? '[' : '{');
  type.ForEach(map, [&](const void* key, const void* value) {
    Next();
    if (!isList) {
      WriteKey(type.key, key);
      Colon();
      return Write(type.value, value);
    }
    // In the legacy form the key passes through Write like any value, so an enum key appears as a
    // bare number and not as its name.
    Open('{');
    Member("key");
    Write(type.key, key);
    Member("value");
    Write(type.value, value);
    Close('}');
  });
  Close(isList ? ']' : '}');
}

// Writes the members without braces, so that WriteOneOf can put the name of the kind in front of
// them.
void JsonWriter::WriteFields(const RecordDescription& type, const void* record) {
  for (const FieldDescription& field : type.fields) {
    const void* value = field.In(record);
    // Depends on the reader taking a missing member as zero, even where the C++ default is
    // something else.
    if (field.type->IsZero(value)) continue;
    Member(field.name);
    Write(*field.type, value);
  }
}

void JsonWriter::WriteOneOf(const OneOfDescription& type, const void* value) {
  if (type.IsZero(value)) {
    out_ += "null";
    return;
  }
  Open('{');
  // plain may be null, as for a family with an abstract base. A derived record must get null from
  // its get, or it would be written without its kind and lose its own fields.
  if (const void* record = type.plain ? type.plain->get(value) : nullptr) {
    WriteFields(type.plain->record(), record);
    return Close('}');
  }
  const JsonKinds& kinds = *type.Kinds();
  for (const JsonKind& kind : kinds.kinds) {
    const void* record = kind.get(value);
    if (!record) continue;
    const RecordDescription& fields = kind.record();
    // A record with a field of this name, such as type in a step, writes it with its other fields;
    // adding it here would give the member twice.
    if (!fields.Find(kinds.member)) {
      Member(kinds.member);
      WriteText(kinds.member == "$type" ? std::string(kind.name) + kJsonTypeModule
                                        : std::string(kind.name));
    }
    WriteFields(fields, record);
    return Close('}');
  }
  // Reached by a derived type that was not entered in the KindsOf table of its family.
  throw InvalidOperationError("this kind of record is not in the table of its family");
}

void JsonWriter::WriteJson(const JsonValue& value) {
  if (const auto* object = value.AsObject()) {
    Open('{');
    for (const auto& [name, member] : *object) {
      Next();
      // Names here come from data and may need escapes, so Member will not do.
      WriteText(name);
      Colon();
      WriteJson(member);
    }
    Close('}');
  } else if (const auto* list = value.AsList()) {
    Open('[');
    for (const JsonValue& element : *list) {
      Next();
      WriteJson(element);
    }
    Close(']');
  } else if (const std::string* text = value.AsText()) {
    WriteText(*text);
  } else if (const auto* number = std::get_if<JsonValue::Number>(&value.content)) {
    // Copied as stored, which keeps every digit and a trailing zero.
    out_ += number->digits;
  } else {
    // Just null and bool are left at this point, so no bool means null.
    const bool* truth = std::get_if<bool>(&value.content);
    out_ += !truth ? "null" : *truth ? "true" : "false";
  }
}

// The casts are unchecked: value must point to an object of exactly the type described. Enums
// share the path of integers, so outside of map keys they appear as numbers.
void JsonWriter::Write(const TypeDescription& type, const void* value) {
  switch (type.kind) {
    case ValueKind::Bool:
      out_ += *static_cast<const bool*>(value) ? "true" : "false";
      return;
    case ValueKind::Integer:
    case ValueKind::Enum:
      return WriteInteger(static_cast<const NumberDescription&>(type), value);
    case ValueKind::Decimal:
      return static_cast<const NumberDescription&>(type).size == sizeof(float)
                 ? WriteDecimal(*static_cast<const float*>(value))
                 : WriteDecimal(*static_cast<const double*>(value));
    case ValueKind::Text:
      return WriteText(*static_cast<const std::string*>(value));
    case ValueKind::Vector:
      return WriteVector(static_cast<const VectorDescription&>(type), value);
    case ValueKind::JsonText:
      return WriteText(static_cast<const JsonTextDescription&>(type).Write(value));
    case ValueKind::Optional: {
      const auto& optional = static_cast<const OptionalDescription&>(type);
      const void* content = optional.Get(value);
      if (content) return Write(optional.value, content);
      out_ += "null";
      return;
    }
    case ValueKind::List:
      return WriteList(static_cast<const ListDescription&>(type), value);
    case ValueKind::Map:
      return WriteMap(static_cast<const MapDescription&>(type), value);
    case ValueKind::Record:
      Open('{');
      WriteFields(static_cast<const RecordDescription&>(type), value);
      return Close('}');
    case ValueKind::OneOf:
      return WriteOneOf(static_cast<const OneOfDescription&>(type), value);
    case ValueKind::Json:
      return WriteJson(*static_cast<const JsonValue*>(value));
  }
}
}  // namespace

std::string ToJson(const TypeDescription& type, const void* value, JsonForm form) {
  std::string text;
  JsonWriter(text, form).Write(type, value);
  return text;
}
