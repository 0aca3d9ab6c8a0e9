/*
 * Reads a style file into entries and hands them one by one to a callback, and turns attribute
 * texts into numbers and colours. The two helpers throw a FormatError on bad text; when a callback
 * lets it through, ReadStyleFile logs it with the name of the entry and goes on with the next.
 */
#include "platform/engine/drawing/painter_styles.h"

#include <filesystem>
#include <pugixml.hpp>

#include "base/error.h"
#include "base/log.h"
#include "platform/engine/drawing/painter_values.h"

void ReadStyleFile(const std::string& path, const std::function<void(const StyleEntry&)>& read) {
  if (!std::filesystem::exists(path)) return;
  pugi::xml_document document;
  if (const auto result = document.load_file(path.c_str()); !result) {
    LogError("{}: {} at byte {}", path, result.description(), result.offset);
    return;
  }
  for (const pugi::xml_node& node : document.document_element().children()) {
    // The entry merely views text that `document` owns, so `read` has to copy what it wants to
    // keep.
    StyleEntry entry;
    for (const pugi::xml_attribute& attribute : node.attributes()) {
      const std::string_view name = attribute.name();
      if (name == "name")
        entry.name = attribute.value();
      else if (name == "like")
        entry.like = attribute.value();
      else
        entry.attributes.emplace_back(name, attribute.value());
    }
    try {
      read(entry);
    } catch (const FormatError& error) {
      LogError("{}: {}: {}", path, entry.name, error.what());
    }
  }
}

float NumberIn(std::string_view text) {
  const auto value = ReadNumber(text);
  if (!value) throw FormatError(fmt::format("{} is no number", text));
  return *value;
}

Color ColorIn(std::string_view text) {
  const auto value = ReadColor(text);
  if (!value) throw FormatError(fmt::format("{} is no colour", text));
  return *value;
}
