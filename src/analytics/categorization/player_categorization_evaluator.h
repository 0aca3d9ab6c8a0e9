#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "toolkit/comparisons.h"

class FirebaseUserPropertyManager;

// Describes a group of players by what the backend knows about them.
struct PlayerCategorizationRuleSettings {
  std::string tag = {};  // the key of a property
  std::optional<ComparisonGroupSettings> comparisonGroup = {};

  bool operator==(const PlayerCategorizationRuleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"tag", &PlayerCategorizationRuleSettings::tag},
             Field{"comparisonGroup", &PlayerCategorizationRuleSettings::comparisonGroup});
};

struct PlayerCategorizationSettings {
  std::vector<PlayerCategorizationRuleSettings> rules = {};  // all have to hold

  bool operator==(const PlayerCategorizationSettings&) const = default;
  static constexpr auto fields = Fields(Field{"rules", &PlayerCategorizationSettings::rules});
};

class PlayerCategorizationEvaluator {
 public:
  PlayerCategorizationEvaluator(const FirebaseUserPropertyManager& properties,
                                const IComparisonEvaluator& comparisons)
      : properties_(properties), comparisons_(comparisons) {}

  // Nobody belongs to a group without rules. A rule that cannot be judged is logged and fails.
  bool BelongsToCategory(const PlayerCategorizationSettings& settings) const;

 private:
  float ValueOf(const std::string& tag) const;  // throws when it is no number

  const FirebaseUserPropertyManager& properties_;
  const IComparisonEvaluator& comparisons_;
};
