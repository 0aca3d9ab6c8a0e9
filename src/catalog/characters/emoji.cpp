/*
 * Turns an emoji type into a sprite name, a rich-text tag or the icon from the table. A tag takes
 * its sprite name from the caller's text when there is one, and from the type otherwise.
 */
#include "catalog/characters/emoji.h"

#include <fmt/core.h>

#include "base/error.h"
#include "toolkit/rich_text.h"
#include "toolkit/sequences.h"

std::string EmojiInfo::GetEmojiName(EmojiType type) {
  if (type == EmojiType::Soft) return "Soft0";  // every map has coins of its own
  const std::string_view name = NameOf(type);
  // A value outside the enum has an empty name; it stops here, before it could end up in a tag.
  if (name.empty()) {
    throw InvalidOperationError(fmt::format("Invalid EmojiType: {}", static_cast<int>(type)));
  }
  return std::string(name);
}

std::string EmojiInfo::ToEmojiTag(EmojiType type, float size,
                                  std::optional<std::string_view> emojiText) {
  // With `emojiText` the type is not looked at, so GetEmojiName cannot throw for it.
  const std::string tag = ::ToEmojiTag(emojiText ? std::string(*emojiText) : GetEmojiName(type));
  // The size becomes a percentage, and {:g} leaves out trailing zeros: 0.8 gives 80%, 1.25 gives
  // 125%.
  return size == 1 ? tag : fmt::format("<size={:g}%>{}</size>", size * 100, tag);
}

const std::string& EmojiDatabase::Get(EmojiType type) const {
  const auto isIt = [type](const EmojiDatabaseEntry& entry) { return entry.emojiType == type; };
  return First(entries, isIt, fmt::format("No entry of type {} found on database.", NameOf(type)))
      .icon;
}
