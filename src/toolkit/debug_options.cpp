/*
 * Builds the list of options for the debug panel and passes changed values on. AddFields turns
 * each field of a record into an option whose functions point into that record, so the panel reads
 * and writes it directly. Set limits numbers to the range before they reach the write function.
 */
#include "toolkit/debug_options.h"

#include <algorithm>

#include "base/error.h"

namespace {

// The panel has controls for these; everything else it only shows.
bool CanBeChanged(ValueKind kind) {
  switch (kind) {
    case ValueKind::Bool:
    case ValueKind::Integer:
    case ValueKind::Decimal:
    case ValueKind::Enum:
    case ValueKind::Text:
      return true;
    default:
      return false;
  }
}

}  // namespace

// Needs a write function: an option that is only shown has none, and calling it would throw
// std::bad_function_call.
void DebugOption::Set(const std::string& json) const {
  if (!range) return write(json);
  const double number = std::clamp(FromJson<double>(json), range->min, range->max);
  // Kinds other than Decimal get a whole number, cut towards zero: 2.9 is written as 2.
  write(type->kind == ValueKind::Decimal ? ToJson(number) : ToJson(static_cast<int64_t>(number)));
}

DebugOption& DebugOptions::Add(std::string name) {
  DebugOption& option = options_.emplace_back();
  option.name = std::move(name);
  option.category = category_;
  return option;
}

void DebugOptions::AddFields(const RecordDescription& description, void* record) {
  for (const FieldDescription& field : description.fields) {
    DebugOption& option = Add(std::string(field.name));
    option.type = field.type;
    option.read = [type = field.type, value = field.In(record)] {
      return ToJson(*type, value, JsonForm::Compact);
    };
    // Without a write function the option stays read-only.
    if (!CanBeChanged(field.type->kind)) continue;
    option.write = [type = field.type, value = field.In(record)](const std::string& json) {
      FromJson(*type, json, value);
    };
  }
}

DebugOption& DebugOptions::AddButton(std::string name, std::function<void()> press) {
  DebugOption& option = Add(std::move(name));
  option.press = std::move(press);
  return option;
}

DebugOption& DebugOptions::operator[](std::string_view name) {
  // Of several options with the same name, the first added is found.
  const auto found = std::find_if(options_.begin(), options_.end(),
                                  [&](const DebugOption& option) { return option.name == name; });
  if (found == options_.end()) throw Error("no debug option is called " + std::string(name));
  return *found;
}
