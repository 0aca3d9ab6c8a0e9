#pragma once

#include "base/named_record.h"
#include "liveops/kinds/race/race_settings.h"

// A race in the save.

struct LiveOpsCompetitorData {
  static constexpr int kNoPlace = -1;

  int lastDisplayedPoints = {};  // that the screen has shown to the end
  int pointsEarned = {};         // never above the goal
  int placement = kNoPlace;      // from 1

  bool operator==(const LiveOpsCompetitorData&) const = default;
  using Self = LiveOpsCompetitorData;
  static constexpr auto fields =
      Fields(Field{"lastDisplayedPoints", &Self::lastDisplayedPoints},
             Field{"pointsEarned", &Self::pointsEarned}, Field{"placement", &Self::placement});
};

// A rival. His next step has its date already, so he can be asked at any later time where he is.
struct LiveOpsAICompetitorData : LiveOpsCompetitorData {
  float progressionRate = {};
  float updateRate = {};
  DateTime lastPointsUpdate = {};
  DateTime nextPointsUpdate = {};
  std::string name = {};
  int avatarId = {};

  bool operator==(const LiveOpsAICompetitorData&) const = default;
  using Self = LiveOpsAICompetitorData;
  static constexpr auto fields = Fields(
      LiveOpsCompetitorData::fields, Field{"progressionRate", &Self::progressionRate},
      Field{"updateRate", &Self::updateRate}, Field{"lastPointsUpdate", &Self::lastPointsUpdate},
      Field{"nextPointsUpdate", &Self::nextPointsUpdate}, Field{"name", &Self::name},
      Field{"avatarId", &Self::avatarId});
};

struct LiveOpsClashCompetitionProgressionData : ILiveOpsProgressionData {
  bool hasClaimedRewards = {};
  std::vector<LiveOpsAICompetitorData> aiCompetitorDatas = {};
  LiveOpsCompetitorData playerCompetitorData = {};
  std::vector<Named<LiveOpsCompetitorRewardSettings>> rewards = {};  // as they were when it began

  bool operator==(const LiveOpsClashCompetitionProgressionData&) const = default;
  using Self = LiveOpsClashCompetitionProgressionData;
  static constexpr auto fields = Fields(
      ILiveOpsProgressionData::fields, Field{"hasClaimedRewards", &Self::hasClaimedRewards},
      Field{"aiCompetitorDatas", &Self::aiCompetitorDatas},
      Field{"playerCompetitorData", &Self::playerCompetitorData}, Field{"rewards", &Self::rewards});
};

struct LiveOpsRoundsProgressionData : ILiveOpsProgressionData {
  int currentRound = {};                         // from 0
  LiveOpsProgressionSlot currentRoundData = {};  // empty when no round is in play
  DateTime currentRoundStartTime = {};
  std::vector<int> playerPlacements = {};  // of the rounds that are over
  std::vector<int> playerPoints = {};

  bool operator==(const LiveOpsRoundsProgressionData&) const = default;
  using Self = LiveOpsRoundsProgressionData;
  static constexpr auto fields =
      Fields(ILiveOpsProgressionData::fields, Field{"currentRound", &Self::currentRound},
             Field{"currentRoundData", &Self::currentRoundData},
             Field{"currentRoundStartTime", &Self::currentRoundStartTime},
             Field{"playerPlacements", &Self::playerPlacements},
             Field{"playerPoints", &Self::playerPoints});
};
