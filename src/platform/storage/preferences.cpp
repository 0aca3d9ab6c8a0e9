/*
 * Keeps typed values in one map in memory and moves them to and from a JSON file as a whole. The
 * constructor and Reload read through Load and Parse, while Save writes through ToText and
 * ReplaceFile. The map and hasChanges_ change together under lock_. Save also holds writing_,
 * taken before lock_, so a slow write holds up other saves but no reader.
 */
#include "platform/storage/preferences.h"

#include <boost/json.hpp>
#include <charconv>
#include <filesystem>

#include "base/error.h"
#include "base/files.h"
#include "base/log.h"

namespace {

namespace json = boost::json;

// JSON has neither infinity nor a way to tell 1.0 from 1, so floats stand there as texts.
std::string FloatText(float value) {
  char text[32];
  // to_chars writes no closing zero, so the text ends at the pointer it returns.
  return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

float ReadFloat(const json::value& value) {
  const json::string& text = value.as_string();
  float number = 0;
  const auto result = std::from_chars(text.data(), text.data() + text.size(), number);
  if (result.ec != std::errc()) throw FormatError("not a number: " + std::string(text));
  return number;
}

std::string FreeNameBeside(const std::string& path) {
  std::string name = path + ".unreadable";
  for (int number = 2; std::filesystem::exists(name); ++number) {
    // The first free name wins: "p.unreadable", then "p.unreadable-2", "p.unreadable-3", so no
    // earlier damaged file is overwritten.
    name = path + ".unreadable-" + std::to_string(number);
  }
  return name;
}

}  // namespace

Preferences::Preferences(std::string file) : file_(std::move(file)) {
  // Needs no lock, as no other thread can know the object yet.
  if (!file_.empty()) Load();
}

void Preferences::Reload() {
  const std::lock_guard guard(lock_);
  if (!file_.empty() && !hasChanges_) Load();
}

void Preferences::Load() {
  // Stands outside the try: an error while reading goes to the caller, and the file is not renamed
  // as if its contents were damaged.
  const std::optional<std::string> text = ReadFile(file_);
  if (!text) return;
  try {
    values_ = Parse(*text);
  } catch (const std::exception& error) {
    const std::string aside = FreeNameBeside(file_);
    std::error_code failure;
    std::filesystem::rename(file_, aside, failure);
    LogError("The preferences start empty, {} is now {}: {}", file_, aside, error.what());
  }
}

Preferences::Values Preferences::Parse(std::string_view text) {
  json::parse_options options;
  options.allow_invalid_utf8 = true;  // texts are kept as they were given
  const json::value document = json::parse({text.data(), text.size()}, {}, options);

  Values values;
  const auto take = [&](const char* kind, auto read) {
    // as_object throws when the root is no object, so "[]" fails as a whole, while a missing group
    // costs only that group.
    const json::value* list = document.as_object().if_contains(kind);
    if (!list || !list->is_object()) return LogError("The preferences have lost their {}", kind);
    for (const auto& [key, value] : list->get_object()) {
      try {
        values.insert_or_assign(key, read(value));
      } catch (const std::exception& error) {
        LogError("The preference {} is dropped: {}", std::string(key), error.what());
      }
    }
  };
  // A text or a number outside int makes value_to throw, which drops this key alone. Should a key
  // stand in several groups, the last group read wins.
  take("ints", [](const json::value& value) { return json::value_to<int>(value); });
  take("floats", ReadFloat);
  take("texts", [](const json::value& value) { return std::string(value.as_string()); });
  return values;
}

std::string Preferences::ToText(const Values& values) {
  json::object ints, floats, texts;
  for (const auto& [key, value] : values) {
    if (const int* number = std::get_if<int>(&value)) ints[key] = *number;
    if (const float* number = std::get_if<float>(&value)) floats[key] = FloatText(*number);
    if (const std::string* text = std::get_if<std::string>(&value)) texts[key] = *text;
  }
  return json::serialize(json::object{{"ints", ints}, {"floats", floats}, {"texts", texts}});
}

void Preferences::Save() {
  if (file_.empty()) return;
  const std::lock_guard oneAtATime(writing_);
  std::string text;
  {
    const std::lock_guard guard(lock_);
    text = ToText(values_);
    // Cleared under the same lock as the copy is taken, so a Set during the write below marks the
    // values as changed again.
    hasChanges_ = false;
  }
  try {
    ReplaceFile(file_, text);
  } catch (...) {
    const std::lock_guard guard(lock_);
    // Puts the mark back, so that Reload does not replace the values that never reached the file.
    hasChanges_ = true;
    throw;
  }
}

bool Preferences::HasChanges() const {
  const std::lock_guard guard(lock_);
  return hasChanges_;
}

template <class T>
T Preferences::Get(std::string_view key, T otherwise) const {
  const std::lock_guard guard(lock_);
  const auto found = values_.find(key);
  // get_if gives null for another type, so a float under this key counts as missing for GetInt.
  const T* value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : otherwise;
}

int Preferences::GetInt(std::string_view key, int otherwise) const { return Get(key, otherwise); }

float Preferences::GetFloat(std::string_view key, float otherwise) const {
  return Get(key, otherwise);
}

std::string Preferences::GetString(std::string_view key, std::string_view otherwise) const {
  return Get(key, std::string(otherwise));
}

bool Preferences::HasKey(std::string_view key) const {
  const std::lock_guard guard(lock_);
  return values_.contains(key);
}

void Preferences::Set(std::string_view key, Value value) {
  const std::lock_guard guard(lock_);
  // Replaces the type as well: after SetInt and then SetFloat under one key, only GetFloat finds
  // it.
  values_.insert_or_assign(std::string(key), std::move(value));
  hasChanges_ = true;
}

void Preferences::DeleteKey(std::string_view key) {
  const std::lock_guard guard(lock_);
  const auto found = values_.find(key);
  if (found == values_.end()) return;
  values_.erase(found);
  hasChanges_ = true;
}

void Preferences::DeleteAll() {
  const std::lock_guard guard(lock_);
  values_.clear();
  hasChanges_ = true;
}
