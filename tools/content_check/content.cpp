/*
 * Collects the names of sprites, sounds, skins, styles and texts when it is constructed, and then
 * answers the checks from these sets. Files are looked up by their path below either folder, and
 * the written one goes before the made one. Problems gather in one list in the order they are
 * found. Reading styles and texts can already add some, before any check has run.
 */
#include "content.h"

#include <algorithm>
#include <pugixml.hpp>

#include "../text_files.h"

namespace fs = std::filesystem;
namespace json = boost::json;

namespace {

using Names = std::set<std::string, std::less<>>;

void AddFileNames(const fs::path& folder, const std::string& before, Names& names) {
  // Iterating over a missing folder would throw. This way it adds no names.
  if (!fs::exists(folder)) return;
  for (const auto& entry : fs::directory_iterator(folder)) {
    // Without the ending: board-merge.wav is known as "board-merge".
    names.insert(before + entry.path().stem().string());
  }
}

}  // namespace

Content::Content(fs::path assets, fs::path made)
    : assets_(std::move(assets)), made_(std::move(made)) {
  for (const std::string& line : ReadLines(made_ / "sprites.txt")) {
    // The name is the first word. In a line without a space, find returns npos and substr takes
    // the whole line.
    known_["sprite"].insert(line.substr(0, line.find(' ')));
  }
  AddFileNames(made_ / "Pictures", "Pictures/", known_["sprite"]);  // as their path says
  AddFileNames(made_ / "Sounds", "", known_["sound"]);
  ReadStyles("Styles/skins.xml", "skin");
  ReadStyles("Styles/texts.xml", "style");
  ReadTexts();
}

std::vector<std::string> Content::Files(std::string_view ending) const {
  // The set sorts the paths and names a file that lies in both folders only once.
  std::set<std::string> names;
  for (const fs::path& folder : {assets_, made_}) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
      if (entry.path().extension() != ending) continue;
      names.insert(entry.path().lexically_relative(folder).string());
    }
  }
  return {names.begin(), names.end()};
}

fs::path Content::Path(const std::string& name) const {
  // A name found in neither folder gives a path below made_, so HasFile has to look again.
  return fs::exists(assets_ / name) ? assets_ / name : made_ / name;
}

bool Content::HasFile(const std::string& name) const { return fs::exists(Path(name)); }

json::value Content::Json(const std::string& name) const {
  boost::system::error_code ignored;  // reported with the names in all JSON files
  return HasFile(name) ? json::parse(ReadText(Path(name)), ignored) : json::value();
}

json::value Content::Settings(const std::string& name) const {
  return Json("Settings/Remote/" + name + ".json");
}

bool Content::Has(const std::string& kind, std::string_view name) const {
  // Square brackets would add an empty set for an unknown kind, and cannot be used in a const
  // method.
  const auto names = known_.find(kind);
  return names != known_.end() && names->second.contains(name);
}

void Content::Need(const std::string& where, const std::string& kind, std::string_view name) {
  if (!Has(kind, name)) Report(where, "no " + kind + " is called \"" + std::string(name) + "\"");
}

void Content::Report(const std::string& where, const std::string& what) {
  problems_.push_back(where + ": " + what);
}

void Content::ReadStyles(const std::string& file, const std::string& kind) {
  pugi::xml_document document;
  document.load_file(Path(file).c_str());
  // If the file could not be loaded, the document is empty and the loop has nothing to do.
  for (const pugi::xml_node& style : document.document_element().children()) {
    const std::string name = style.attribute("name").value();
    if (!known_[kind].insert(name).second) Report(file, "\"" + name + "\" stands twice");
  }
}

void Content::ReadTexts() {
  std::set<std::pair<std::string, std::string>> seen;  // language, term
  for (const std::string& file : Files(".json")) {
    const json::value value = file.starts_with("Texts/") ? Json(file) : json::value();
    if (!value.is_object()) continue;
    // The folder names the language: "Texts/en/events.json" is "en".
    const std::string language = fs::path(file).parent_path().filename();
    for (const auto& [term, text] : value.get_object()) {
      const std::string quoted = "\"" + std::string(term) + "\"";
      if (!text.is_string()) {
        Report(file, quoted + " is no text");
      } else if (!seen.emplace(language, term).second) {
        Report(file, quoted + " stands in another file too");
      }
      // A term reported above is still known, so its users are not reported as well.
      if (language == "en") known_["text"].insert(term);  // the others only translate
    }
  }
}
