#include <algorithm>
#include <pugixml.hpp>

#include "../text_files.h"
#include "checks.h"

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
  const auto* reference = std::ranges::find(kReferences, word, &Reference::name);
  if (reference == std::end(kReferences) || value.empty()) return;
  content.Need(where, reference->kind, value);
}

void CheckXml(Content& content, const std::string& file) {
  const std::string text = ReadText(content.Path(file));
  const auto place = [&](ptrdiff_t offset) {
    return file + ":" + std::to_string(1 + std::count(text.begin(), text.begin() + offset, '\n'));
  };
  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_string(text.c_str());
  if (!result) return content.Report(place(result.offset), result.description());
  for (const pugi::xpath_node& found : document.select_nodes("//*")) {
    const std::string where = place(found.node().offset_debug());
    for (const pugi::xml_attribute& attribute : found.node().attributes()) {
      CheckName(content, where, attribute.name(), attribute.value());
    }
  }
}

void CheckValue(Content& content, const std::string& file, std::string_view name,
                const json::value& value) {
  if (const auto* text = value.if_string()) {
    CheckName(content, file, name, *text);
  } else if (const auto* list = value.if_array()) {
    for (const json::value& element : *list) CheckValue(content, file, name, element);
  } else if (const auto* object = value.if_object()) {
    for (const auto& [key, member] : *object) CheckValue(content, file, key, member);
  }
}

void CheckJson(Content& content, const std::string& file) {
  boost::system::error_code error;
  const json::value value = json::parse(ReadText(content.Path(file)), error);
  if (error) return content.Report(file, error.message());
  // In the texts themselves every member is a text.
  if (!file.starts_with("Texts/")) CheckValue(content, file, "", value);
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

void CheckNames(Content& content) {
  for (const std::string& file : content.Files(".xml")) CheckXml(content, file);
  for (const std::string& file : content.Files(".json")) CheckJson(content, file);
  for (const std::string& file : content.Files(".csv")) CheckCsv(content, file);
}
