/*
 * Reads whole numbers of a described width through a plain pointer, and searches the names of an
 * enum's values and the fields of a record one by one.
 */
#include "base/type_description.h"

long long NumberDescription::Get(const void* number) const {
  switch (size) {
    case 1:
      return isSigned ? *static_cast<const int8_t*>(number) : *static_cast<const uint8_t*>(number);
    case 2:
      return isSigned ? *static_cast<const int16_t*>(number)
                      : *static_cast<const uint16_t*>(number);
    case 4:
      // No `?:` here: it would make the signed one unsigned.
      if (isSigned) return *static_cast<const int32_t*>(number);
      return *static_cast<const uint32_t*>(number);
    default:
      // Eight bytes are read as signed, whatever isSigned says.
      return *static_cast<const int64_t*>(number);
  }
}

std::string_view NumberDescription::NameOf(const void* value) const {
  for (const EnumName& each : names) {
    // When two names share a value, the first one wins.
    if (each.value == Get(value)) return each.name;
  }
  return {};
}

const FieldDescription* RecordDescription::Find(std::string_view name) const {
  for (const FieldDescription& field : fields) {
    if (field.name == name) return &field;
  }
  return nullptr;
}
