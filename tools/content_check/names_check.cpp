/*
 * Checks the content files in two passes. CheckSyntax reports XML and JSON that cannot be parsed
 * and returns whether it added no problem. CheckNames walks XML attributes, JSON members and CSV
 * columns and hands them to CheckName, which turns the name of the place into a kind and passes
 * the value on to Content::Need. The sprite lists of clips take their own way through
 * CheckSpriteKeys.
 */
#include <algorithm>

#include "../text_files.h"
#include "checks.h"
#include "xml_file.h"

namespace json = boost::json;

namespace {

struct Reference {
  const char* name;  // of an XML attribute, a JSON member or a CSV column
  const char* kind;
};

constexpr Reference kReferences[] = {{"sprite", "sprite"}, {"art", "sprite"}, {"sound", "sound"},
                                     {"term", "text"},     {"skin", "skin"},  {"style", "style"}};

void CheckName(Content& content, const std::string& where, std::string_view word,
               std::string_view value) {
  // Many members hold texts: a label, a title, an alias.
  if (value.starts_with("Main/") || value.starts_with("Generic/")) word = "term";
  // Compares the text, not the pointers. A word without a row, such as "width", asks for nothing.
  const auto* reference = std::ranges::find(kReferences, word, &Reference::name);
  if (reference == std::end(kReferences) || value.empty()) return;
  content.Need(where, reference->kind, value);
}

// "0: sunset; 4: sunrise"
void CheckSpriteKeys(Content& content, const std::string& where, std::string keys) {
  // "0: sunset; 4: sunrise" becomes the words "0:", "sunset", "4:" and "sunrise"; those that end
  // in a colon are times and are passed over.
  std::ranges::replace(keys, ';', ' ');
  for (const std::string& word : SplitWords(keys)) {
    if (!word.ends_with(':')) content.Need(where, "sprite", word);
  }
}

void CheckXml(Content& content, const std::string& file) {
  const XmlFile xml(content, file);
  xml.ForEachAttribute([&](const std::string& where, const char* name, const char* value) {
    // The string_view makes this a comparison of text; two plain pointers would be compared by
    // address.
    const bool isTrack = file.starts_with("Clips/") && name == std::string_view("sprite");
    isTrack ? CheckSpriteKeys(content, where, value) : CheckName(content, where, name, value);
  });
}

void CheckValue(Content& content, const std::string& file, std::string_view name,
                const json::value& value) {
  if (const auto* text = value.if_string()) {
    CheckName(content, file, name, *text);
  } else if (const auto* list = value.if_array()) {
    // Elements have no name of their own and keep that of the list: in "skin": ["a", "b"] both are
    // skins.
    for (const json::value& element : *list) CheckValue(content, file, name, element);
  } else if (const auto* object = value.if_object()) {
    for (const auto& [key, member] : *object) CheckValue(content, file, key, member);
  }
}

void CheckJsonSyntax(Content& content, const std::string& file) {
  const std::string text = ReadText(content.Path(file));
  json::stream_parser parser;
  boost::system::error_code error;
  const size_t read = parser.write(text, error);
  // A text that merely stops too early, such as "{", passes write; finish is what finds it
  // incomplete.
  if (!error) parser.finish(error);
  if (!error) return;
  const auto line = 1 + std::count(text.data(), text.data() + read, '\n');
  content.Report(file + ":" + std::to_string(line), error.message());
}

void CheckCsv(Content& content, const std::string& file) {
  const CsvTable table(content.Path(file));
  for (const Reference& reference : kReferences) {
    for (const std::string& value : table.Column(reference.name)) {
      CheckName(content, file, reference.name, value);
    }
  }
}

}  // namespace

bool CheckSyntax(Content& content) {
  // Problems reported earlier must not make this pass fail, so only the growth counts.
  const size_t before = content.Problems().size();
  for (const std::string& file : content.Files(".xml")) {
    XmlFile(content, file).ReportIfBroken(content);
  }
  for (const std::string& file : content.Files(".json")) CheckJsonSyntax(content, file);
  return content.Problems().size() == before;
}

void CheckNames(Content& content) {
  for (const std::string& file : content.Files(".xml")) CheckXml(content, file);
  for (const std::string& file : content.Files(".json")) {
    // In the texts themselves every member is a text.
    if (!file.starts_with("Texts/")) CheckValue(content, file, "", content.Json(file));
  }
  for (const std::string& file : content.Files(".csv")) CheckCsv(content, file);
}
