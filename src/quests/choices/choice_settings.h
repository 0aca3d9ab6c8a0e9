/*
 * Plain records that nest: the catalog holds choices, a choice holds its decisions, and a decision
 * holds its outcomes. Each record also lists its members by name in a constant called fields, and
 * compares member by member.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "catalog/characters/sms_emoji.h"
#include "values/outcome_settings.h"

// Positive comes first, so it is the status of a decision that sets none.
enum class OutcomeStatus { Positive, Neutral, Negative };

template <>
struct EnumNames<OutcomeStatus> {
  using enum OutcomeStatus;
  static constexpr EnumName all[] = {
      {"Positive", Positive}, {"Neutral", Neutral}, {"Negative", Negative}};
};

struct ChoiceDecisionSettings {
  std::string decisionButtonTerm = {};
  std::string decisionCompleteTerm = {};  // repeats the decision over its outcome
  std::string decisionOutcomeTerm = {};
  SMSEmojiId outcomeEmoji = {};
  OutcomeStatus outcomeStatus = {};
  // May be empty: the decision is then recorded and grants nothing.
  std::vector<OutcomeSettings> decisionOutcomes = {};

  bool operator==(const ChoiceDecisionSettings&) const = default;
  // A new member must be added here by hand; operator== takes it in by itself.
  static constexpr auto fields =
      Fields(Field{"decisionButtonTerm", &ChoiceDecisionSettings::decisionButtonTerm},
             Field{"decisionCompleteTerm", &ChoiceDecisionSettings::decisionCompleteTerm},
             Field{"decisionOutcomeTerm", &ChoiceDecisionSettings::decisionOutcomeTerm},
             Field{"outcomeEmoji", &ChoiceDecisionSettings::outcomeEmoji},
             Field{"outcomeStatus", &ChoiceDecisionSettings::outcomeStatus},
             Field{"decisionOutcomes", &ChoiceDecisionSettings::decisionOutcomes});
};

struct ChoiceSettings {
  // ChoicesManagerModel takes one choice for an id and one for a quest, and the first in the
  // catalog wins.
  int id = {};
  int questId = {};  // is asked when this one is about to be paid
  std::optional<std::string> character = {};
  std::string choiceSummaryTerm = {};
  // The position is the index that Interact takes and analytics receives, so a new order changes
  // what an index means. A choice with an empty list is left out by Initialize.
  std::vector<ChoiceDecisionSettings> decisions = {};

  bool operator==(const ChoiceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &ChoiceSettings::id}, Field{"questId", &ChoiceSettings::questId},
             Field{"character", &ChoiceSettings::character},
             Field{"choiceSummaryTerm", &ChoiceSettings::choiceSummaryTerm},
             Field{"decisions", &ChoiceSettings::decisions});
};

struct ChoicesCatalogSettings {
  static constexpr bool mayBeNull = true;

  std::vector<ChoiceSettings> choices = {};

  bool operator==(const ChoicesCatalogSettings&) const = default;
  static constexpr auto fields = Fields(Field{"choices", &ChoicesCatalogSettings::choices});
};
