/*
 * Settings for order portraits, a switch and a list of names, which compare member by member and
 * are read and written through one field table.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

struct OrderPortraitViewSettings {
  bool isUsingPortraitView = {};
  std::vector<std::string> fallbackCharacterPortraits = {};  // who asks when nobody is named

  bool operator==(const OrderPortraitViewSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"isUsingPortraitView", &OrderPortraitViewSettings::isUsingPortraitView},
      Field{"fallbackCharacterPortraits", &OrderPortraitViewSettings::fallbackCharacterPortraits});
};
