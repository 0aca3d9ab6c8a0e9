/*
 * Reads named text styles from the texts.xml of the asset folders and finds them by name.
 * ReadLooks is given ReadTextAttribute, which turns one attribute into fields of a TextStyle and
 * throws a FormatError for what it does not understand.
 */
#include "platform/engine/text/text_styles.h"

#include <fmt/core.h>

#include "base/error.h"
#include "platform/engine/drawing/painter_styles.h"
#include "platform/engine/drawing/painter_values.h"

namespace {

TextAlign AlignIn(std::string_view text) {
  if (text == "left") return TextAlign::Left;
  if (text == "center") return TextAlign::Center;
  if (text == "right") return TextAlign::Right;
  throw FormatError(fmt::format("{} is no alignment", text));
}

// Changes only the fields that belong to the attribute; the others keep what the style held
// before.
void ReadTextAttribute(TextStyle& style, std::string_view name, std::string_view value) {
  const std::vector<std::string_view> words = SplitWords(value);
  // Checked ahead of the names, so a blank value is refused for every attribute.
  if (words.empty()) throw FormatError(fmt::format("{} is empty", name));
  if (name == "size") {
    style.size = NumberIn(value);
  } else if (name == "weight") {
    style.weight = static_cast<int>(NumberIn(value));
  } else if (name == "color") {
    style.color = ColorIn(value);
  } else if (name == "outline") {
    // The number of words must match exactly: a colour without a width is refused, not completed.
    if (words.size() != 2) throw FormatError("an outline is colour and width");
    style.outline = ColorIn(words[0]);
    style.outlineWidth = NumberIn(words[1]);
  } else if (name == "shadow") {
    if (words.size() != 3) throw FormatError("a shadow is colour, x and y");
    style.shadow = ColorIn(words[0]);
    style.shadowOffset = {NumberIn(words[1]), NumberIn(words[2])};
  } else if (name == "align") {
    style.align = AlignIn(value);
  } else if (name == "spacing") {
    style.lineSpacing = NumberIn(value);
  } else if (name == "shrinks") {
    // Only "yes" switches it on; any other word means no and is not an error.
    style.shrinks = value == "yes";
  } else if (name == "even") {
    style.isEven = value == "yes";
  } else {
    throw FormatError(fmt::format("{} is not known", name));
  }
}

}  // namespace

TextStyles::TextStyles(const std::vector<std::string>& assetFolders)
    : styles_(ReadLooks(assetFolders, "texts.xml", ReadTextAttribute)) {}

// The pointer leads into styles_, so it must not outlive this object. Null means unknown; the text
// setter then falls back to a default style.
const TextStyle* TextStyles::Find(std::string_view name) const {
  const auto found = styles_.find(name);
  return found == styles_.end() ? nullptr : &found->second;
}
