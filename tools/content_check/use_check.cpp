/*
 * Finds content that nothing uses: texts, sounds, skins, styles, pictures, templates, clips,
 * settings and tables. The constructor first gathers every name that the code and the content
 * files mention, and Check then goes through what exists and reports what was never mentioned.
 * Reading has to be complete before the first check, because a name may be mentioned in the last
 * file read. Names that code puts together while running are left to Mentions to recognise.
 */
#include <algorithm>
#include <pugixml.hpp>

#include "../text_files.h"
#include "checks.h"
#include "mentions.h"

namespace fs = std::filesystem;
namespace json = boost::json;

namespace {

// What settings from outside may name, the examples of docs/, and tables for screens to come.
constexpr const char* kForOthers[] = {"LiveOps/BoardEventVariation",
                                      "Main/encyclopedia_",
                                      "Demo/",
                                      "Databases/FontAssetDatabase",
                                      "Databases/FullscreenUIColorDatabase",
                                      "Databases/HardCurrencySpriteDatabase",
                                      "Databases/QuestIconDatabase"};

// Compares beginnings, so "Demo/" covers a whole folder and "Databases/QuestIconDatabase" covers
// the file with its .json ending.
bool IsForOthers(const std::string& name) {
  return std::ranges::any_of(kForOthers,
                             [&](const char* start) { return name.starts_with(start); });
}

constexpr const char* kPacker = "tools/pack_atlas";  // it looks for pictures by their names

class UseCheck {
 public:
  // The code under src must exist, since the directory iterator throws otherwise; the packer's
  // folder is optional. A .csv file is added whole, as one value.
  UseCheck(Content& content, const fs::path& root) : content_(content) {
    ReadCode(root / "src");
    if (fs::exists(root / kPacker)) ReadCode(root / kPacker);
    for (const std::string& file : content.Files(".xml")) ReadXml(file);
    for (const std::string& file : content.Files(".json")) {
      ReadJson(file, content.Json(file));
    }
    for (const std::string& file : content.Files(".csv")) {
      mentions_.AddValue(ReadText(content.Path(file)));
    }
  }

  void Check() {
    CheckKind("text", "nobody shows");
    CheckKind("sound", "nobody plays");
    CheckKind("skin", "nobody wears");
    CheckKind("style", "nobody writes in");
    CheckPictures();
    CheckTemplates();
    CheckSettings();
    CheckTables();
  }

 private:
  // Tests don't count as users, so a template that only a test creates is still reported. The
  // settings table is kept apart from the other mentions: it alone decides which settings files
  // are read, and a name in it doesn't save a text or a picture.
  void ReadCode(const fs::path& sources) {
    for (const auto& entry : fs::recursive_directory_iterator(sources)) {
      const std::string file = entry.path().string();
      const bool isTest = file.ends_with("_test.cpp") || file.ends_with("_bench.cpp") ||
                          file.find("/testing/") != file.npos;
      // The iterator also returns folders, which can't be read as text.
      if (!entry.is_regular_file() || isTest) continue;
      const std::string code = ReadText(entry.path());
      if (file.ends_with("/settings_table.h")) {
        settingsTable_.AddCode(code);
      } else {
        mentions_.AddCode(code);
        code_.AddValue(code);
        codeText_ += code;
      }
    }
  }

  // An element counts as a use of the template with the same name, so its tag is stored with the
  // file that holds it. Attribute values become mentions.
  void ReadXml(const std::string& file) {
    pugi::xml_document document;
    document.load_file(content_.Path(file).c_str());
    const bool isStyleSheet = file.starts_with("Styles/");
    for (const pugi::xpath_node& found : document.select_nodes("//*")) {
      tags_[found.node().name()].insert(file);
      for (const pugi::xml_attribute& attribute : found.node().attributes()) {
        // In a style sheet, name defines a skin or style. If it counted as a mention, each one
        // would vouch for itself and none could be reported.
        const bool isOwnName = isStyleSheet && attribute.name() == std::string_view("name");
        if (!isOwnName) mentions_.AddValue(attribute.value());
      }
    }
  }

  // Of a text only the pictures in it count.
  void ReadJson(const std::string& file, const json::value& value) {
    const bool isText = file.starts_with("Texts/");
    if (const auto* text = value.if_string()) {
      // A translated text is prose, so it counts only from its first "<sprite" on; without one,
      // find gives npos and nothing is added. Other strings start at 0 and count whole.
      const size_t picture = isText ? text->find("<sprite") : 0;
      if (picture != text->npos) mentions_.AddValue(std::string_view(*text).substr(picture));
    } else if (const auto* list = value.if_array()) {
      for (const json::value& element : *list) ReadJson(file, element);
    } else if (const auto* object = value.if_object()) {
      // Keys are collected at every depth, but only from settings and databases, where a key is a
      // member that code has to read by name. In Texts/ the keys are the names of the texts
      // themselves.
      const bool isRecord = file.starts_with("Settings/") || file.starts_with("Databases/");
      for (const auto& [key, member] : *object) {
        if (isRecord) members_[key].insert(file);
        ReadJson(file, member);
      }
    }
  }

  // The kind serves both to fetch the names and as the place in the report, as in: text: nobody
  // shows "Main/old".
  void CheckKind(const std::string& kind, const std::string& fault) {
    for (const std::string& name : content_.Names(kind)) {
      if (mentions_.Has(name) || IsForOthers(name)) continue;
      content_.Report(kind, fault + " \"" + name + "\"");
    }
  }

  void CheckPictures() {
    const std::string list = "Pictures/names.txt";
    if (content_.HasFile(list)) {
      for (const std::string& line : ReadLines(content_.Path(list))) {
        const std::vector<std::string> words = SplitWords(line);
        // Headings such as "[Icons] normal" and lines without a second word name no picture.
        if (line.starts_with('[') || words.size() < 2) continue;
        // Keeps what follows the plus sign: "a+b" mentions b. Without a plus, find gives npos, and
        // npos + 1 wraps round to 0, so the whole word is kept.
        mentions_.AddValue(words[1].substr(words[1].find('+') + 1));
        if (!mentions_.Has(words[0])) {
          content_.Report(list, "nobody shows \"" + words[0] + "\"");
        }
      }
    }
    for (const std::string& file : content_.Files(".svg")) {
      const std::string name = fs::path(file).stem();
      // A drawn picture may be mentioned by its bare name or with its folder in front.
      if (!mentions_.Has(name) && !mentions_.Has("Pictures/" + name)) {
        content_.Report(file, "nobody shows this picture");
      }
    }
  }

  // Clips, too. They are named by their paths, and templates also by a tag in another one.
  void CheckTemplates() {
    for (const std::string& file : content_.Files(".xml")) {
      const auto isIn = [&](const char* folder) { return file.starts_with(folder); };
      if (isIn("Styles/") || IsForOthers(file)) continue;
      const bool isMotion = isIn("Clips/") || isIn("Timelines/");
      const std::string path = file.substr(0, file.rfind('.'));
      std::set<std::string> users = tags_[fs::path(path).filename()];
      // A template whose root has its own name, such as <OldLamp/> in Hud/OldLamp.xml, would
      // otherwise count as its own user.
      users.erase(file);
      if (!users.empty() || mentions_.Has(path)) continue;
      // Clips and timelines may be named without their folder: Clips/Shine.xml is used by
      // "Clips/Shine" as well as by "Shine".
      if (isMotion && mentions_.Has(path.substr(path.find('/') + 1))) continue;
      content_.Report(file, isMotion ? "nobody plays it" : "nobody shows this template");
    }
  }

  // Checks two things: that each remote settings file is in the settings table under its name
  // without the ending, and that each member collected from JSON occurs as a word in the code.
  void CheckSettings() {
    for (const std::string& file : content_.Files(".json")) {
      const bool isRead = settingsTable_.Has(fs::path(file).stem().string());
      if (file.starts_with("Settings/Remote/") && !isRead) {
        content_.Report(file, "nobody reads these settings");
      }
    }
    for (const auto& [name, files] : members_) {
      // Keys made of digits and minus signs are data, not member names, so code needn't mention
      // them. An empty key passes here as well.
      const bool isNumber = name.find_first_not_of("-0123456789") == name.npos;
      if (!isNumber && !code_.Has(name)) {
        // A member that occurs in several files is reported once, under the first of them in
        // alphabetical order.
        content_.Report(*files.begin(), "nobody reads \"" + name + "\"");
      }
    }
  }

  void CheckTables() {
    for (const std::string& file : content_.Files(".json")) {
      const fs::path path(file);
      // Looks only at files directly in Databases, not in folders below it.
      if (path.parent_path() != "Databases" || IsForOthers(file)) continue;
      if (!IsHandedOut(path.stem())) content_.Report(file, "nobody reads this table");
    }
  }

  // `Table&` or `Get<Table>()`: that its door adds it is not enough.
  bool IsHandedOut(const std::string& table) const {
    // Tries every occurrence, since the first may only be the registration. "const BulbTable&
    // bulbs" counts: a space before, & after. "AddDatabase<OldTable>" doesn't, nor does
    // "NotOldTable&", where a letter comes before the name.
    for (size_t at = codeText_.find(table); at != codeText_.npos;
         at = codeText_.find(table, at + 1)) {
      const std::string_view before = std::string_view(codeText_).substr(0, at);
      // When the name ends the text, this index equals the size, where std::string gives a null
      // character, so the test below fails as it should.
      const char next = codeText_[at + table.size()];
      const bool isWhole = before.ends_with('<') || before.ends_with(' ') || before.ends_with('(');
      const bool isOwn = before.ends_with("AddDatabase<") || before.ends_with("operator==(const ");
      if (isWhole && !isOwn && (next == '&' || next == '>')) return true;
    }
    return false;
  }

  // Only a reference: the content must outlive the check, and problems are reported into it.
  Content& content_;
  std::string codeText_;
  Mentions mentions_;
  Mentions code_;  // all its words: members of records and enumerations
  Mentions settingsTable_;
  std::map<std::string, std::set<std::string>> tags_;     // and the files that hold them
  std::map<std::string, std::set<std::string>> members_;  // of JSON objects
};

}  // namespace

void CheckUse(Content& content, const fs::path& root) { UseCheck(content, root).Check(); }
