/*
 * Describes a race, a contest of several races and the texts of their screen as plain data. Each
 * struct lists its members again in a constexpr table that ties a name to a member and, where
 * needed, to a limit; a derived struct puts the table of its base first. A contest holds complete
 * progression settings, one per round, next to the one type they must share. A new member has to
 * enter the table too, or it has no name there.
 */
#pragma once

#include "liveops/kinds.h"
#include "values/most.h"

// What a race is made of. It is read once, when the race begins: later settings are for the next.

struct LiveOpsCompetitorSettings {
  // At 0.01 a rival makes 36 points in an hour.
  float progressionRate = {};  // points a second
  float updateRate = {};       // seconds between two steps, on average

  bool operator==(const LiveOpsCompetitorSettings&) const = default;
  // The lower bounds stand against a rival who would drive backwards and against pauses shorter
  // than a second.
  static constexpr auto fields =
      Fields(Field{"progressionRate", &LiveOpsCompetitorSettings::progressionRate, AtLeast(0)},
             Field{"updateRate", &LiveOpsCompetitorSettings::updateRate, AtLeast(1)});
};

// The prizes of one place. The list may be empty: the place then gives its medal alone.
struct LiveOpsCompetitorRewardSettings {
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const LiveOpsCompetitorRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"rewards", &LiveOpsCompetitorRewardSettings::rewards});
};

struct LiveOpsClashCompetitionProgressionSettings : BaseLiveOpsProgressionSettings {
  // The bars on the screen divide by the goal, hence the lower bound of 1 in the table.
  int pointsGoal = {};
  std::vector<LiveOpsCompetitorRewardSettings> podiumRewards = {};  // as many places
  std::vector<LiveOpsCompetitorSettings> competitors = {};          // without the player

  bool operator==(const LiveOpsClashCompetitionProgressionSettings&) const = default;
  using Self = LiveOpsClashCompetitionProgressionSettings;
  static constexpr auto fields = Fields(
      BaseLiveOpsProgressionSettings::fields,
      Field{"pointsGoal", &Self::pointsGoal, AtLeast(1), kMostOfACurrency},
      Field{"podiumRewards", &Self::podiumRewards}, Field{"competitors", &Self::competitors});
};

// Several races, one after the other.
struct LiveOpsRoundsProgressionSettings : BaseLiveOpsProgressionSettings {
  // Only the name of the clash competition is accepted, and a round whose own type differs from it
  // is not made.
  std::string roundType = {};  // the "type" of each
  // Played in the order of the list, with the index kept in the save; a changed order also changes
  // what a running contest plays next.
  std::vector<LiveOpsProgressionSettings> roundsSettings = {};

  bool operator==(const LiveOpsRoundsProgressionSettings&) const = default;
  static constexpr auto fields =
      Fields(BaseLiveOpsProgressionSettings::fields,
             Field{"roundType", &LiveOpsRoundsProgressionSettings::roundType},
             Field{"roundsSettings", &LiveOpsRoundsProgressionSettings::roundsSettings});
};

// Terms. Those of points, goal and round take a number.
struct LiveOpsZidezadeClashInteractionSettings : BaseLiveOpsInteractionSettings {
  // A term whose translation has no place for the number shows the bare number.
  std::string gameplayDescription = {};
  std::string completed = {};
  std::string failedProgress = {};
  std::string successfulProgress = {};
  std::string alreadyClaimedRewards = {};
  std::string finalProgress = {};
  std::string points = {};
  std::string closed = {};
  std::string contestClosed = {};
  std::string newRound = {};
  std::string letsPlay = {};
  std::string podiumResult = {};
  std::string roundsTitle = {};

  bool operator==(const LiveOpsZidezadeClashInteractionSettings&) const = default;
  using Self = LiveOpsZidezadeClashInteractionSettings;
  static constexpr auto fields =
      Fields(BaseLiveOpsInteractionSettings::fields,
             Field{"gameplayDescription", &Self::gameplayDescription},
             Field{"completed", &Self::completed}, Field{"failedProgress", &Self::failedProgress},
             Field{"successfulProgress", &Self::successfulProgress},
             Field{"alreadyClaimedRewards", &Self::alreadyClaimedRewards},
             Field{"finalProgress", &Self::finalProgress}, Field{"points", &Self::points},
             Field{"closed", &Self::closed}, Field{"contestClosed", &Self::contestClosed},
             Field{"newRound", &Self::newRound}, Field{"letsPlay", &Self::letsPlay},
             Field{"podiumResult", &Self::podiumResult}, Field{"roundsTitle", &Self::roundsTitle});
};
