/*
 * Compares the attributes in XML content with the words that stand in quotes in the code. First
 * the sources are searched for such words, with a note of which are read as flags. Then each
 * attribute is looked up: an unknown name is reported, and so is a flag that is neither yes nor
 * no.
 */
#include "../text_files.h"
#include "checks.h"
#include "xml_file.h"

namespace fs = std::filesystem;

namespace {

// Components ask for their attributes by name: the words in the code that reads XML are all there
// are.
struct Vocabulary {
  std::set<std::string> words;
  std::set<std::string> flags;
  std::set<std::string> others;  // read as something else than a flag
};

void AddWords(const std::string& code, Vocabulary& vocabulary) {
  for (size_t open = code.find('"'); open != code.npos; open = code.find('"', open + 1)) {
    size_t end = open + 1;
    while (end < code.size() && std::isalnum(static_cast<unsigned char>(code[end]))) ++end;
    // Only letters and digits up to the closing quote make a word, so paths and sentences are
    // skipped.
    if (end == code.size() || code[end] != '"') continue;
    const std::string word = code.substr(open + 1, end - open - 1);
    const std::string_view before = std::string_view(code).substr(0, open);
    vocabulary.words.insert(word);
    // What stands right before the quote tells how the word is read: Flag("open") makes it a flag,
    // Text("open") something else.
    if (before.ends_with("Flag(")) vocabulary.flags.insert(word);
    for (const char* reader : {"Text(", "Number(", "Pair(", "attribute("}) {
      if (before.ends_with(reader)) vocabulary.others.insert(word);
    }
  }
}

Vocabulary ReadVocabulary(const fs::path& sources) {
  Vocabulary vocabulary;
  for (const auto& entry : fs::recursive_directory_iterator(sources)) {
    // A name that only a test mentions does not count as read.
    if (!entry.is_regular_file() || entry.path().string().ends_with("_test.cpp")) continue;
    const std::string code = ReadText(entry.path());
    const bool readsXml = code.find("ttribute") != code.npos || code.find("pugi") != code.npos;
    if (readsXml) AddWords(code, vocabulary);
  }
  return vocabulary;
}

}  // namespace

void CheckAttributes(Content& content, const fs::path& sources) {
  const Vocabulary known = ReadVocabulary(sources);
  for (const std::string& file : content.Files(".xml")) {
    const XmlFile xml(content, file);
    xml.ForEachAttribute([&](const std::string& where, const std::string& name,
                             const std::string& value) {
      const bool isTrack = value.find(':') != value.npos;  // of a clip: "0: yes; 0.4: no"
      // Names are not tied to a component. One that is read as a flag here and as text there may
      // hold any value.
      const bool isFlag = !isTrack && known.flags.contains(name) && !known.others.contains(name);
      if (!known.words.contains(name)) {
        content.Report(where, "nobody reads \"" + name + "\"");
      } else if (isFlag && value != "yes" && value != "no") {
        content.Report(where, name + " is \"yes\" or \"no\", not \"" + value + "\"");
      }
    });
  }
}
