/*
 * Defines the faces for radio messages and the table that gives each one a sprite and a clip. The
 * enum is the key: EnumNames gives its values their texts, the entries refer to them, and GetByKey
 * searches by them.
 */
#pragma once

#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"

// The faces on the corner of a radio message, and over the outcome of a choice.
enum class SMSEmojiId {
  // Stands at -1 so that the real faces count from 0: Happy is 0 and WalkieTalkie is 8.
  NoEmoji = -1,
  Happy,
  Scared,
  SweetSmile,
  Sad,
  Angry,
  Thinking,
  Cool,
  Surprised,
  WalkieTalkie,
};

// A new face needs a line here too, or NameOf has no text for it.
template <>
struct EnumNames<SMSEmojiId> {
  static constexpr EnumName all[] = {{"NoEmoji", SMSEmojiId::NoEmoji},
                                     {"Happy", SMSEmojiId::Happy},
                                     {"Scared", SMSEmojiId::Scared},
                                     {"SweetSmile", SMSEmojiId::SweetSmile},
                                     {"Sad", SMSEmojiId::Sad},
                                     {"Angry", SMSEmojiId::Angry},
                                     {"Thinking", SMSEmojiId::Thinking},
                                     {"Cool", SMSEmojiId::Cool},
                                     {"Surprised", SMSEmojiId::Surprised},
                                     {"WalkieTalkie", SMSEmojiId::WalkieTalkie}};
};

struct SMSEmojiEntry {
  // An entry without a key counts as Happy, not as NoEmoji, because {} gives the value 0.
  SMSEmojiId key = {};
  std::string sprite = {};
  std::string clip = {};  // how it moves: a clip of the emoji's template

  static constexpr auto fields =
      Fields(Field{"key", &SMSEmojiEntry::key}, Field{"sprite", &SMSEmojiEntry::sprite},
             Field{"clip", &SMSEmojiEntry::clip});
};

struct SMSEmojiDatabase {
  static constexpr const char* kName = "SMSEmojiDatabase";
  // When two entries have the same key, the first one is used.
  std::vector<SMSEmojiEntry> smsEmojiEntries = {};

  const SMSEmojiEntry& GetByKey(SMSEmojiId key) const;  // throws when there is none

  static constexpr auto fields =
      Fields(Field{"smsEmojiEntries", &SMSEmojiDatabase::smsEmojiEntries});
};
