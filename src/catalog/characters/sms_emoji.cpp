/*
 * Finds the first face with the given key by a linear search; the error text is built on each
 * call, even when the face is found.
 */
#include "catalog/characters/sms_emoji.h"

#include <fmt/core.h>

#include "toolkit/sequences.h"

const SMSEmojiEntry& SMSEmojiDatabase::GetByKey(SMSEmojiId key) const {
  const auto isIt = [key](const SMSEmojiEntry& entry) { return entry.key == key; };
  return First(smsEmojiEntries, isIt,
               fmt::format("Could not find emoji with key '{}'!", NameOf(key)));
}
