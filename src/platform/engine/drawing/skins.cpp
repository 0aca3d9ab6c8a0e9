/*
 * Builds the table of skin looks from skins.xml and finds them by name. ReadLooks copies the look
 * that an entry is like and then passes its attributes to ReadSkinAttribute, which splits the
 * value into words and replaces the matching part of the look. Bad values throw a FormatError,
 * which costs that entry but not the others.
 */
#include "platform/engine/drawing/skins.h"

#include <fmt/core.h>

#include "base/error.h"
#include "platform/engine/drawing/painter_styles.h"
#include "platform/engine/drawing/painter_values.h"

namespace {

// Colours, each with its width and, where it differs, the width at the bottom.
std::vector<SkinLook::Line> SkinLines(const std::vector<std::string_view>& words) {
  std::vector<SkinLook::Line> lines;
  for (const std::string_view word : words) {
    if (word.starts_with('#')) {
      lines.push_back({ColorIn(word)});
      continue;
    }
    if (lines.empty()) throw FormatError("a line starts with its colour");
    SkinLook::Line& line = lines.back();
    // The first number sets both widths, a second one just the bottom: 2 alone gives 2 and 2,
    // while 2 4 gives 2 and 4.
    if (line.width == 0) line.width = NumberIn(word);
    line.bottomWidth = NumberIn(word);
  }
  return lines;
}

void ReadSkinAttribute(SkinLook& look, std::string_view name, std::string_view value) {
  std::vector<std::string_view> words = SplitWords(value);
  if (words.empty()) throw FormatError(fmt::format("{} is empty", name));
  // Without words the branches below reset their part, which is how a look drops what it took over
  // from another.
  if (value == "none") words.clear();
  if (name == "shape") {
    look.isTail = value == "tail";
  } else if (name == "radius") {
    look.topRadius = words.empty() ? 0 : NumberIn(words.front());
    // A single number serves for both radii; 12 4 means 12 at the top and 4 at the bottom.
    look.bottomRadius = words.empty() ? 0 : NumberIn(words.back());
  } else if (name == "fill") {
    look.fill.clear();
    for (const std::string_view word : words) look.fill.push_back(ColorIn(word));
  } else if (name == "edge") {
    look.lines = SkinLines(words);
  } else if (name == "gloss") {
    look.gloss = words.empty() ? 0 : NumberIn(value);
  } else if (name == "shadow") {
    look.shadow = {};
    if (words.empty()) return;
    if (words.size() != 3) throw FormatError("a shadow is colour, drop and blur");
    look.shadow = {ColorIn(words[0]), NumberIn(words[1]), NumberIn(words[2])};
  } else {
    throw FormatError(fmt::format("{} is not known", name));
  }
}

}  // namespace

// A name found in several folders keeps the look read first, so earlier folders win.
Skins::Skins(const std::vector<std::string>& assetFolders)
    : looks_(ReadLooks(assetFolders, "skins.xml", ReadSkinAttribute)) {}

const SkinLook* Skins::Find(std::string_view name) const {
  const auto found = looks_.find(name);
  return found == looks_.end() ? nullptr : &found->second;
}
