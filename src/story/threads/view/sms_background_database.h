/*
 * Gives the skin of a bubble by its speaker and by whether it is a thought, with a default pair
 * for characters that have no entry. The controller asks SkinOf for each line and passes the name
 * to the row, which derives the tail's skin from it.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "base/fields.h"

struct SMSBackgroundEntry {
  int characterId = {};
  std::string dialogueSkin = {};
  std::string thinkingSkin = {};

  static constexpr auto fields = Fields(Field{"characterId", &SMSBackgroundEntry::characterId},
                                        Field{"dialogueSkin", &SMSBackgroundEntry::dialogueSkin},
                                        Field{"thinkingSkin", &SMSBackgroundEntry::thinkingSkin});
};

// The skins of the bubbles in a thread. The tail of a spoken one has the same name with "-tail".
struct SMSBackgroundDatabase {
  static constexpr const char* kName = "SMSBackgroundDatabase";
  std::string defaultDialogueBackground = {};
  std::string defaultThinkingBackground = {};
  std::vector<SMSBackgroundEntry> smsBackgroundEntries = {};

  // The first entry with the id wins. The result refers to a string inside this database, so it is
  // valid only while the entries stay as they are.
  const std::string& SkinOf(int characterId, bool isThought) const {
    const auto own =
        std::ranges::find(smsBackgroundEntries, characterId, &SMSBackgroundEntry::characterId);
    // An entry replaces both defaults at once: a skin left empty in it is returned empty and
    // doesn't fall back.
    if (own != smsBackgroundEntries.end()) return isThought ? own->thinkingSkin : own->dialogueSkin;
    return isThought ? defaultThinkingBackground : defaultDialogueBackground;
  }

  static constexpr auto fields =
      Fields(Field{"defaultDialogueBackground", &SMSBackgroundDatabase::defaultDialogueBackground},
             Field{"defaultThinkingBackground", &SMSBackgroundDatabase::defaultThinkingBackground},
             Field{"smsBackgroundEntries", &SMSBackgroundDatabase::smsBackgroundEntries});
};
