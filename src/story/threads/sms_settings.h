/*
 * Describes threads as they stand in the settings: a catalog of threads, each with an id and its
 * lines in order. Lines hold terms and optional keys; the translated form with its speaker looked
 * up is made from them when a thread starts. The field lists and the enum names tie the members
 * and values to their names in the data.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "catalog/characters/sms_emoji.h"

enum class SMSBubbleType { NormalLeft, NormalRight, ThoughtLeft, ThoughtRight, Image };

template <>
struct EnumNames<SMSBubbleType> {
  using enum SMSBubbleType;
  // The name also ends the name of the row's template, as in "Story/SMSBubbleThoughtLeft", so the
  // two must change together.
  static constexpr EnumName all[] = {{"NormalLeft", NormalLeft},
                                     {"NormalRight", NormalRight},
                                     {"ThoughtLeft", ThoughtLeft},
                                     {"ThoughtRight", ThoughtRight},
                                     {"Image", Image}};
};

// One line of a thread.
struct SMSMessageSettings {
  std::string term = {};
  std::optional<std::string> character = {};
  std::string alias = {};  // the term of the name that is shown
  std::optional<SMSEmojiId> emoji = {};
  std::optional<std::string> reaction = {};
  bool isShadowPortrait = {};
  // Shown right after the text of this line, and it takes a tap of its own.
  std::optional<std::string> imageAfter = {};  // a picture in a bubble of its own
  SMSBubbleType bubbleType = {};

  SMSEmojiId Emoji() const { return emoji.value_or(SMSEmojiId::NoEmoji); }
  void OnDeserialized() { emoji = Emoji(); }  // so that both ways to say "none" are equal

  // An empty emoji differs from NoEmoji here until OnDeserialized has filled it in.
  bool operator==(const SMSMessageSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"term", &SMSMessageSettings::term}, Field{"character", &SMSMessageSettings::character},
      Field{"alias", &SMSMessageSettings::alias}, Field{"emoji", &SMSMessageSettings::emoji},
      Field{"reaction", &SMSMessageSettings::reaction},
      Field{"isShadowPortrait", &SMSMessageSettings::isShadowPortrait},
      Field{"imageAfter", &SMSMessageSettings::imageAfter},
      Field{"bubbleType", &SMSMessageSettings::bubbleType});
};

struct SMSSettings {
  // StartDialog takes the first thread with the id, so a second one with the same id isn't played.
  int chatId = {};
  std::vector<SMSMessageSettings> messages = {};

  bool operator==(const SMSSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"chatId", &SMSSettings::chatId}, Field{"messages", &SMSSettings::messages});
};

struct SMSCatalogSettings {
  std::vector<SMSSettings> sms = {};

  bool operator==(const SMSCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"sms", &SMSCatalogSettings::sms});
};
