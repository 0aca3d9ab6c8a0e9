#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/fields.h"
#include "orders/requirements/requirement_settings.h"
#include "values/generic_reward_settings.h"

// Who asks for what, and what they pay.
struct OrderSettings {
  int id = {};
  std::optional<std::string> overrideCharacterId = {};
  std::optional<std::string> characterReactionId = {};
  std::vector<int> itemObjectives = {};  // an id for each piece
  std::vector<GenericRewardSettings> rewards = {};
  std::vector<RequirementSettings> requirements = {};

  int Price() const;  // the coins among the rewards

  bool operator==(const OrderSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"id", &OrderSettings::id}, Field{"characterId", &OrderSettings::overrideCharacterId},
      Field{"characterReactionId", &OrderSettings::characterReactionId},
      Field{"itemObjectives", &OrderSettings::itemObjectives},
      Field{"rewards", &OrderSettings::rewards},
      Field{"requirements", &OrderSettings::requirements});
};

// For lists in which an id names one entry. Throws a FormatError.
void RefuseRepeatedIds(std::vector<int> ids, std::string_view what);
