/*
 * Three tables that turn a gem amount, a language code or a colour id into the sprite, font or
 * colours to show. Each table owns its rows in a vector, and its lookup only reads them. They
 * differ in how they answer a miss: the font lookup returns an empty optional, while the colour
 * lookup throws. Each `fields` list pairs a name with a pointer to the member it stands for.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"

// Tables of looks, asked for by their type in any scope. The first row that fits answers.

struct HardCurrencySpriteDatabase {
  static constexpr const char* kName = "HardCurrencySpriteDatabase";
  std::vector<std::string> database = {};  // from the smallest pile of gems to the largest

  // The reference points into `database`, so it doesn't outlive a change that reallocates or
  // clears that vector.
  const std::string& GetByAmount(int amount) const;

  static constexpr auto fields = Fields(Field{"database", &HardCurrencySpriteDatabase::database});
};

struct FontAssetDatabaseEntry {
  std::string languageCode = {};  // "pt" also serves "pt-BR"
  std::string font = {};

  static constexpr auto fields =
      Fields(Field{"languageCode", &FontAssetDatabaseEntry::languageCode},
             Field{"font", &FontAssetDatabaseEntry::font});
};

struct FontAssetDatabase {
  static constexpr const char* kName = "FontAssetDatabase";
  std::vector<FontAssetDatabaseEntry> database = {};
  // GetByLanguageCode doesn't consult this: a code that no row fits gives an empty optional, not
  // this string.
  std::string dynamicFallback = {};

  // Returns a copy of the font name, which stays valid when the table changes.
  std::optional<std::string> GetByLanguageCode(std::string_view code) const;

  static constexpr auto fields =
      Fields(Field{"database", &FontAssetDatabase::database},
             Field{"dynamicFallback", &FontAssetDatabase::dynamicFallback});
};

// Counting starts at 1, so a value-initialised id, which is 0, equals none of these colours.
enum class FullscreenUIColors {
  DarkOrange = 1,
  Blue,
  Yellow,
  Green,
  Brown,
  Purple,
  LightPink,
  Salmon,
  DarkBlue,
  Red,
  Pink,
  LightYellow,
  Orange,
  LightBlue,
  Grey,
};
template <>
struct EnumNames<FullscreenUIColors> {
  using enum FullscreenUIColors;
  // Written out by hand beside the enum: a colour added above needs its own row here to have a
  // name.
  static constexpr EnumName all[] = {{"DarkOrange", DarkOrange},
                                     {"Blue", Blue},
                                     {"Yellow", Yellow},
                                     {"Green", Green},
                                     {"Brown", Brown},
                                     {"Purple", Purple},
                                     {"LightPink", LightPink},
                                     {"Salmon", Salmon},
                                     {"DarkBlue", DarkBlue},
                                     {"Red", Red},
                                     {"Pink", Pink},
                                     {"LightYellow", LightYellow},
                                     {"Orange", Orange},
                                     {"LightBlue", LightBlue},
                                     {"Grey", Grey}};
};

// The colours of a full-screen menu, each as "#RRGGBB".
struct FullscreenUIColorDatabaseEntry {
  // Stays 0 until it is filled in, and GetById finds no such row for any named colour.
  FullscreenUIColors id = {};
  std::string activeTabColor = {};
  std::string inactiveTabColor = {};
  std::string unlockedSelection = {};
  std::string lockedSelection = {};
  std::string fontColor = {};
  std::string backgroundColor = {};
  std::string patternColor = {};

  using Self = FullscreenUIColorDatabaseEntry;
  static constexpr auto fields = Fields(
      Field{"id", &Self::id}, Field{"activeTabColor", &Self::activeTabColor},
      Field{"inactiveTabColor", &Self::inactiveTabColor},
      Field{"unlockedSelection", &Self::unlockedSelection},
      Field{"lockedSelection", &Self::lockedSelection}, Field{"fontColor", &Self::fontColor},
      Field{"backgroundColor", &Self::backgroundColor}, Field{"patternColor", &Self::patternColor});
};

struct FullscreenUIColorDatabase {
  static constexpr const char* kName = "FullscreenUIColorDatabase";
  std::vector<FullscreenUIColorDatabaseEntry> entries = {};

  // With two rows of the same id the earlier one answers. The reference is to the row itself, so
  // it lasts only as long as `entries` keeps that row in place.
  const FullscreenUIColorDatabaseEntry& GetById(FullscreenUIColors id) const;  // throws without one

  static constexpr auto fields = Fields(Field{"entries", &FullscreenUIColorDatabase::entries});
};
