#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/description_of.h"
#include "base/error.h"

// Records as JSON text and back, by their lists of fields:
//   QuestCost cost{CurrencyType::Coins, 5};
//   std::string text = ToJson(cost);            // {"type":1,"amount":5}
//   auto again = FromJson<QuestCost>(text);     // throws JsonError "root.amount: …"
// Members that are zero or absent are left out; a missing member, or null, reads as zero or absent.
// Empty texts, lists and records are written. Enums are numbers as values and names as keys.
enum class JsonForm {
  Compact,
  Indented,
  Legacy,  // dictionaries as lists of {"key":…,"value":…}; reading understands both forms
};

template <class T>
std::string ToJson(const T& value, JsonForm form = JsonForm::Compact);

template <class T>
T FromJson(std::string_view text);

// Replaces the value as a whole; when the text is refused it stays as it was.
template <class T>
void FromJson(std::string_view text, T& value);

// JSON that does not fit what is read from it. The message begins with the place in the text:
// "root.costs[0].amount: …".
class JsonError : public FormatError {
 public:
  using FormatError::FormatError;
};

// Text that is not JSON at all.
class JsonSyntaxError : public JsonError {
 public:
  using JsonError::JsonError;
};

// What can be read and is hardly meant, by its place in the text. Whoever reads settings asks for
// it; an old save may have both.
struct JsonSlips {
  std::vector<std::string> unknown;  // members that their record does not know
  // What breaks the rules of its field (FieldRules), numbers that their enum has no name for, and
  // members that are misspelt by one letter.
  std::vector<std::string> wrong;
};

// The same for a value whose type only its description knows: one field of any record, for example.
// A text that is refused may leave the value half read.
std::string ToJson(const TypeDescription& type, const void* value, JsonForm form);
void FromJson(const TypeDescription& type, std::string_view text, void* value,
              JsonSlips* slips = nullptr);

template <class T>
std::string ToJson(const T& value, JsonForm form) {
  return ToJson(DescriptionOf<T>(), &value, form);
}

template <class T>
T FromJson(std::string_view text) {
  T value = {};
  FromJson(DescriptionOf<T>(), text, &value);
  return value;
}

template <class T>
void FromJson(std::string_view text, T& value) {
  value = FromJson<T>(text);
}
