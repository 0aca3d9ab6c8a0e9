// Whoever translates learns here what is missing, and what the game could not show.
#include <map>
#include <regex>
#include <set>

#include "checks.h"
#include "letters.h"
#include "toolkit/languages.h"

namespace json = boost::json;

namespace {

using Texts = std::map<std::string, std::string>;  // by their terms

Texts TextsOf(const Content& content, std::string_view language) {
  Texts texts;
  // The slash at the end keeps one folder from taking in another whose name merely begins the
  // same.
  const std::string folder = "Texts/" + std::string(language) + "/";
  for (const std::string& file : content.Files(".json")) {
    const json::value value = file.starts_with(folder) ? content.Json(file) : json::value();
    if (!value.is_object()) continue;
    for (const auto& [term, text] : value.get_object()) {
      // The files of a folder are merged. emplace keeps the first text if a term comes again, and
      // values that are not strings are left out.
      if (text.is_string()) texts.emplace(term, text.get_string());
    }
  }
  return texts;
}

// A multiset ignores the order but not the number: "{1} {0}" matches "{0} {1}", while a single
// "{0}" doesn't match two.
std::multiset<std::string> Find(const std::regex& pattern, const std::string& text) {
  std::multiset<std::string> found;
  for (std::sregex_iterator it(text.begin(), text.end(), pattern), end; it != end; ++it) {
    found.insert(it->str());
  }
  return found;
}

// "{0:D2}" counts as "{0": numbers may be written in another way.
bool HaveSamePlaces(const std::string& a, const std::string& b) {
  static const std::regex places(R"(\{\d+)");
  return Find(places, a) == Find(places, b);
}

// Each language makes its words fit with sizes and unbroken rows of its own.
bool HaveSameTags(const std::string& a, const std::string& b) {
  // The lookahead skips "<size=80%>" and "</nobr>" alike. Other tags are compared whole, with
  // their values, so "<b>" must be met by "<b>".
  static const std::regex tags(R"(<(?!/?(size|nobr)\b)[^<>]*>)");
  return Find(tags, a) == Find(tags, b);
}

}  // namespace

void CheckTexts(Content& content) {
  const Texts english = TextsOf(content, "en");
  std::map<std::string, std::string> faults;  // and who has them: most are made in all languages
  for (const LanguageInfo& language : kLanguages) {
    const auto note = [&](const std::string& term, const char* fault) {
      // The fault is the key and the folders are gathered in its value: the same fault in folders
      // a and b becomes one report for "Texts/a, b".
      std::string& folders = faults["\"" + term + "\" " + fault];
      folders += (folders.empty() ? "Texts/" : ", ") + std::string(language.texts);
    };
    const Texts texts = TextsOf(content, language.texts);
    if (texts.empty()) continue;  // read in English
    for (const auto& [term, text] : english) {
      const auto translation = texts.find(term);
      // At most one fault is noted per translation: the tags are compared only once the
      // placeholders agree.
      if (translation == texts.end()) {
        note(term, "is missing");
      } else if (!HaveSamePlaces(translation->second, text)) {
        note(term, "has other placeholders than in English");
      } else if (!HaveSameTags(translation->second, text)) {
        note(term, "has other tags than in English");
      }
    }
    for (const auto& [term, text] : texts) {
      if (!english.contains(term)) note(term, "is not in English");
    }
  }
  // Reported only now, when the lists of folders are complete; the map sorts them by term.
  for (const auto& [fault, folders] : faults) content.Report(folders, fault);
}

void CheckLetters(Content& content) {
  for (const LanguageInfo& language : kLanguages) {
    const Letters letters(content.Path("Fonts"), language.code);
    Texts texts = TextsOf(content, language.texts);
    // The name of the language is checked for its letters like one of its texts, even if it has no
    // texts.
    texts["its name"] = language.displayName;
    for (const auto& [term, text] : texts) {
      const std::string complaint = letters.Complaint(text);
      if (complaint.empty()) continue;
      content.Report("Texts/" + std::string(language.texts), "\"" + term + "\": " + complaint);
    }
  }
}
