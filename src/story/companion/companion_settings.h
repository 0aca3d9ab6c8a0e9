/*
 * Holds the data of the speech bubble's conversations as plain values. A catalog lists
 * conversations, a conversation lists its lines in the order they are shown, and a line lists the
 * characters beside it. Each struct also names its members in a static list and compares by value.
 * Optional members keep "not given" apart from a real value, and the small methods turn such gaps
 * into defaults.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"

// The four places behind the speech bubble.
enum class CompanionAnchor { Invalid, Left, MiddleLeft, MiddleRight, Right };

// Pairs each anchor with its name as text. A new anchor needs an entry here as well as in the
// enum.
template <>
struct EnumNames<CompanionAnchor> {
  using enum CompanionAnchor;
  static constexpr EnumName all[] = {{"Invalid", Invalid},
                                     {"Left", Left},
                                     {"MiddleLeft", MiddleLeft},
                                     {"MiddleRight", MiddleRight},
                                     {"Right", Right}};
};

// Anything but the two left places counts as right, Invalid included, so rule out Invalid first
// where that matters.
constexpr bool IsLeft(CompanionAnchor anchor) {
  return anchor == CompanionAnchor::Left || anchor == CompanionAnchor::MiddleLeft;
}

// One character's part in a line: who, with which portrait, at which place, and whether he speaks.
struct CompanionCharacterSettings {
  std::optional<std::string> character = {};
  std::optional<std::string> portrait = {};  // a reaction
  CompanionAnchor position = {};
  bool highlighted = {};  // the words are his

  // Value-initialised, position is Invalid, the first enumerator. This turns it into Right, so a
  // character without a place still gets a sprite; read the place through here and not from the
  // member.
  CompanionAnchor Position() const {
    return position == CompanionAnchor::Invalid ? CompanionAnchor::Right : position;
  }

  bool operator==(const CompanionCharacterSettings&) const = default;
  // Code that walks this list sees only the members named in it, while the defaulted comparison
  // covers them all. Add a new member here too.
  static constexpr auto fields =
      Fields(Field{"character", &CompanionCharacterSettings::character},
             Field{"portrait", &CompanionCharacterSettings::portrait},
             Field{"position", &CompanionCharacterSettings::position},
             Field{"highlighted", &CompanionCharacterSettings::highlighted});
};

// One line, and who stands beside it.
struct CompanionSpeechSettings {
  std::string speechTerm = {};
  // May be empty: the bubble then keeps the portraits, title and tail of the line before.
  std::vector<CompanionCharacterSettings> characters = {};
  bool isCharacterUnknown = {};                      // the speaker's name is not told
  std::optional<CompanionAnchor> flagPosition = {};  // of the bubble's tail; absent: it has none
  std::optional<float> initialDelay = {};            // seconds in which taps do not count

  bool operator==(const CompanionSpeechSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"speechTerm", &CompanionSpeechSettings::speechTerm},
             Field{"characters", &CompanionSpeechSettings::characters},
             Field{"isCharacterUnknown", &CompanionSpeechSettings::isCharacterUnknown},
             Field{"flagPosition", &CompanionSpeechSettings::flagPosition},
             Field{"initialDelay", &CompanionSpeechSettings::initialDelay});
};

struct CompanionSettings {
  int id = {};
  // Absent counts as true; only an explicit false takes the skip button away.
  std::optional<bool> skippable = {};
  std::optional<bool> dialogPausesAnimation = {};  // of a cut-scene
  // Shown from first to last. The position in this vector is the only order the lines have.
  std::vector<CompanionSpeechSettings> speechSettings = {};

  bool IsSkippable() const { return skippable.value_or(true); }
  bool DialogPausesAnimation() const { return dialogPausesAnimation.value_or(true); }

  bool operator==(const CompanionSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &CompanionSettings::id}, Field{"skippable", &CompanionSettings::skippable},
             Field{"dialogPausesAnimation", &CompanionSettings::dialogPausesAnimation},
             Field{"speechSettings", &CompanionSettings::speechSettings});
};

// Conversations are looked up by id from the front, so of two with the same id the first one is
// used.
struct CompanionCatalogSettings {
  std::vector<CompanionSettings> settings = {};

  bool operator==(const CompanionCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"settings", &CompanionCatalogSettings::settings});
};
