/*
 * Packs the id and type of a look into one number and unpacks it again.
 */
#include "map/looks/customization_option.h"

#include <fmt/core.h>

#include <string>

#include "options/game_global_settings.h"

using Customizations = GameGlobalSettings::Customizations;

int CustomizationOption::ToUid() const {
  const int prefix = type == CustomizationType::Premium
                         ? Customizations::PREMIUM_CUSTOMIZATION_PREFIX
                         : Customizations::SIMPLE_CUSTOMIZATION_PREFIX;
  // Small ids are padded to two digits: a simple 5 gives 1005, while a simple 123 gives 10123.
  return std::stoi(fmt::format("{}{:02}", prefix, id));
}

CustomizationOption CustomizationOption::FromUid(int uid) {
  // 9905 / 100 is 99, so premium; 10123 / 100 is 101, so simple.
  const bool isPremium = uid / 100 == Customizations::PREMIUM_CUSTOMIZATION_PREFIX;
  return {uid % 100, isPremium ? CustomizationType::Premium : CustomizationType::Simple};
}
