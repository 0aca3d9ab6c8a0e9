/*
 * Describes the settings of music: one item family, whether its items are used up, and a booster
 * for each level. BoosterOf joins the two parts, and an item without a match gets no booster. The
 * field lists tie the members to their names in the configuration.
 */
#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "catalog/board_item_settings.h"

struct SourceAcceleratorGeneralSettings {
  // Compared with the category of an item; other families never get a booster, whatever their
  // level.
  int itemFamily = {};
  bool destroyAfterUse = {};  // else it can be played again

  bool operator==(const SourceAcceleratorGeneralSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"itemFamily", &SourceAcceleratorGeneralSettings::itemFamily},
             Field{"destroyAfterUse", &SourceAcceleratorGeneralSettings::destroyAfterUse});
};

struct SourceAcceleratorBoosterSettings {
  int level = {};
  float multiplier = {};
  float duration = {};  // seconds

  bool operator==(const SourceAcceleratorBoosterSettings&) const = default;
  // The names in quotes are the keys of the stored settings, so a member can be renamed without
  // touching them. With a lower bound of 1 for the duration, 0 is left to mean an instrument
  // without settings.
  static constexpr auto fields =
      Fields(Field{"level", &SourceAcceleratorBoosterSettings::level},
             Field{"multiplier", &SourceAcceleratorBoosterSettings::multiplier, AtLeast(0.1)},
             Field{"duration", &SourceAcceleratorBoosterSettings::duration, AtLeast(1)});
};

struct SourceAcceleratorSettings {
  SourceAcceleratorGeneralSettings general = {};
  std::vector<SourceAcceleratorBoosterSettings> boosters = {};

  // If two boosters share a level, the first in the list counts. With boosters for levels 1 and 2,
  // an item of level 3 gets an empty result.
  std::optional<SourceAcceleratorBoosterSettings> BoosterOf(const BoardItemSettings& item) const {
    const auto booster =
        std::ranges::find(boosters, item.level, &SourceAcceleratorBoosterSettings::level);
    if (item.CategoryId() != general.itemFamily || booster == boosters.end()) return {};
    return *booster;
  }

  bool operator==(const SourceAcceleratorSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"generalSettings", &SourceAcceleratorSettings::general},
             Field{"boosterSettings", &SourceAcceleratorSettings::boosters});
};
