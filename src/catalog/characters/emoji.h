#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"

// The small icons that stand in texts.
enum class EmojiType {
  Ad,
  Clock,
  Energy,
  EnergyBox,
  Hard,
  Piggy,
  Safe,
  Soft,
  Cash,
  TrashBin,
  Return,
};

template <>
struct EnumNames<EmojiType> {
  static constexpr EnumName all[] = {
      {"Ad", EmojiType::Ad},         {"Clock", EmojiType::Clock},
      {"Energy", EmojiType::Energy}, {"EnergyBox", EmojiType::EnergyBox},
      {"Hard", EmojiType::Hard},     {"Piggy", EmojiType::Piggy},
      {"Safe", EmojiType::Safe},     {"Soft", EmojiType::Soft},
      {"Cash", EmojiType::Cash},     {"TrashBin", EmojiType::TrashBin},
      {"Return", EmojiType::Return}};
};

struct EmojiInfo {
  static std::string GetEmojiName(EmojiType type);  // of its sprite
  // The tag with a space after it, as large as `size` letters. `emojiText` names another sprite.
  static std::string ToEmojiTag(EmojiType type, float size = 1,
                                std::optional<std::string_view> emojiText = {});
};

struct EmojiDatabaseEntry {
  EmojiType emojiType = {};
  std::string icon = {};

  static constexpr auto fields = Fields(Field{"emojiType", &EmojiDatabaseEntry::emojiType},
                                        Field{"icon", &EmojiDatabaseEntry::icon});
};

// The same icons as sprites of their own.
struct EmojiDatabase {
  static constexpr const char* kName = "EmojiDatabase";
  std::vector<EmojiDatabaseEntry> entries = {};

  const std::string& Get(EmojiType type) const;  // throws when there is none

  static constexpr auto fields = Fields(Field{"entries", &EmojiDatabase::entries});
};
