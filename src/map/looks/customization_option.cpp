#include "map/looks/customization_option.h"

#include <fmt/core.h>

#include <string>

static constexpr int kSimplePrefix = 10;
static constexpr int kPremiumPrefix = 99;

int CustomizationOption::ToUid() const {
  const int prefix = type == CustomizationType::Premium ? kPremiumPrefix : kSimplePrefix;
  return std::stoi(fmt::format("{}{:02}", prefix, id));
}

CustomizationOption CustomizationOption::FromUid(int uid) {
  const bool isPremium = uid / 100 == kPremiumPrefix;
  return {uid % 100, isPremium ? CustomizationType::Premium : CustomizationType::Simple};
}
