#include "content.h"

#include <algorithm>
#include <boost/json.hpp>
#include <map>
#include <pugixml.hpp>
#include <regex>
#include <set>

#include "../text_files.h"

namespace fs = std::filesystem;
namespace json = boost::json;

namespace {

using Names = std::set<std::string, std::less<>>;

struct Reference {
  const char* name;  // of an XML attribute, a JSON member or a CSV column
  const char* kind;
};

constexpr Reference kReferences[] = {
    {"sprite", "sprite"}, {"art", "sprite"}, {"sound", "sound"}, {"term", "text"}};

constexpr const char* kLanguages[] = {"en", "pt"};

class ContentCheck {
 public:
  ContentCheck(const fs::path& assets, const fs::path& made) : assets_(assets) {
    for (const std::string& line : ReadLines(made / "sprites.txt")) {
      known_["sprite"].insert(line.substr(0, line.find(' ')));
    }
    AddFileNames(made / "Pictures", "Pictures/", known_["sprite"]);  // as their path says
    AddFileNames(made / "Sounds", "", known_["sound"]);
    ReadTexts();
  }

  std::vector<std::string> Run() {
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(assets_)) {
      if (entry.is_regular_file()) files.push_back(entry.path());
    }
    std::ranges::sort(files);
    for (const fs::path& file : files) {
      if (file.extension() == ".xml") CheckXml(file);
      if (file.extension() == ".json") CheckJson(file);
      if (file.extension() == ".csv") CheckCsv(file);
    }
    return std::move(problems_);
  }

 private:
  static void AddFileNames(const fs::path& folder, const std::string& before, Names& names) {
    if (!fs::exists(folder)) return;
    for (const auto& entry : fs::directory_iterator(folder)) {
      names.insert(before + entry.path().stem().string());
    }
  }

  void Report(const fs::path& file, const std::string& what) {
    problems_.push_back(fs::relative(file, assets_).string() + ": " + what);
  }

  void CheckReference(const fs::path& file, std::string_view where, std::string_view value) {
    const auto* reference = std::ranges::find(kReferences, where, &Reference::name);
    if (reference == std::end(kReferences) || value.empty()) return;
    if (known_[reference->kind].contains(value)) return;
    Report(file,
           std::string("no ") + reference->kind + " is called \"" + std::string(value) + "\"");
  }

  void CheckXml(const fs::path& file) {
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_file(file.c_str());
    if (!result) return Report(file, result.description());
    CheckElement(file, document);
  }

  void CheckElement(const fs::path& file, const pugi::xml_node& element) {
    for (const pugi::xml_attribute& attribute : element.attributes()) {
      CheckReference(file, attribute.name(), attribute.value());
    }
    for (const pugi::xml_node& child : element.children()) CheckElement(file, child);
  }

  void CheckJson(const fs::path& file) {
    boost::system::error_code error;
    const json::value value = json::parse(ReadText(file), error);
    if (error) return Report(file, error.message());
    // In the texts themselves every member is a text.
    if (file.parent_path() != assets_ / "Texts") CheckValue(file, "", value);
  }

  void CheckValue(const fs::path& file, std::string_view name, const json::value& value) {
    if (const auto* text = value.if_string()) {
      CheckReference(file, name, *text);
    } else if (const auto* list = value.if_array()) {
      for (const json::value& element : *list) CheckValue(file, name, element);
    } else if (const auto* object = value.if_object()) {
      for (const auto& [key, member] : *object) CheckValue(file, key, member);
    }
  }

  void CheckCsv(const fs::path& file) {
    const CsvTable table(file);
    for (const Reference& reference : kReferences) {
      for (const std::string& value : table.Column(reference.name)) {
        CheckReference(file, reference.name, value);
      }
    }
  }

  static Names Placeholders(const std::string& text) {
    static const std::regex pattern(R"(\{\d+\})");
    Names found;
    for (std::sregex_iterator it(text.begin(), text.end(), pattern), end; it != end; ++it) {
      found.insert(it->str());
    }
    return found;
  }

  void ReadTexts() {
    std::map<std::string, std::map<std::string, std::string>> texts;  // term, language, text
    for (const char* language : kLanguages) {
      const fs::path file = TextFile(language);
      if (!fs::exists(file)) return;
      boost::system::error_code error;
      const json::value value = json::parse(ReadText(file), error);
      if (error) return;  // reported with all other JSON files
      if (!value.is_object()) return Report(file, "is no list of texts");
      for (const auto& [term, text] : value.get_object()) {
        if (text.is_string()) {
          texts[term][language] = text.get_string();
        } else {
          Report(file, "\"" + std::string(term) + "\" is no text");
        }
      }
    }
    for (const auto& [term, versions] : texts) {
      known_["text"].insert(term);
      const std::string& first = versions.begin()->second;
      for (const char* language : kLanguages) {
        const auto text = versions.find(language);
        if (text == versions.end()) {
          Report(TextFile(language), "\"" + term + "\" is missing");
        } else if (Placeholders(text->second) != Placeholders(first)) {
          Report(TextFile(language), "\"" + term + "\" has other placeholders than in English");
        }
      }
    }
  }

  fs::path TextFile(const std::string& language) const {
    return assets_ / "Texts" / (language + ".json");
  }

  fs::path assets_;
  std::map<std::string, Names> known_;  // by kind
  std::vector<std::string> problems_;
};

}  // namespace

std::vector<std::string> FindProblems(const fs::path& assets, const fs::path& made) {
  return ContentCheck(assets, made).Run();
}
