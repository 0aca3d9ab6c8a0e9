#pragma once

#include <optional>
#include <vector>

#include "base/enum_names.h"
#include "base/ordered_map.h"
#include "events/event_data.h"
#include "values/generic_reward_settings.h"
#include "values/most.h"

enum class EventRewardClaimType { CommonReward = 1, PremiumReward };

// One step of a track. Its common side is for everybody, its premium side for those who have paid.
struct EventRewardSettings {
  int id = {};
  int pointsNeeded = {};  // as configured: ask PointsNeeded
  std::vector<GenericRewardSettings> rewards = {};
  std::vector<GenericRewardSettings> premiumRewards = {};
  bool isSpecial = {};  // only looks so
  // Old settings have these two. They are kept and never granted.
  std::optional<GenericRewardSettings> reward = {};
  std::optional<GenericRewardSettings> premiumReward = {};

  const std::vector<GenericRewardSettings>& Side(EventRewardClaimType side) const {
    return side == EventRewardClaimType::CommonReward ? rewards : premiumRewards;
  }
  std::vector<GenericRewardSettings>& Side(EventRewardClaimType side) {
    return side == EventRewardClaimType::CommonReward ? rewards : premiumRewards;
  }

  bool operator==(const EventRewardSettings& other) const;
  static constexpr auto fields = Fields(
      Field{"uid", &EventRewardSettings::id},
      Field{"pointsNeeded", &EventRewardSettings::pointsNeeded, AtLeast(0), kMostOfACurrency},
      Field{"rewards", &EventRewardSettings::rewards},
      Field{"premiumRewards", &EventRewardSettings::premiumRewards},
      Field{"isSpecial", &EventRewardSettings::isSpecial},
      Field{"reward", &EventRewardSettings::reward},
      Field{"premiumReward", &EventRewardSettings::premiumReward});
};

struct EventClaimedRewardState {
  bool isRewardClaimed = {};
  bool isPremiumRewardClaimed = {};

  bool operator==(const EventClaimedRewardState&) const = default;
  static constexpr auto fields =
      Fields(Field{"isRewardClaimed", &EventClaimedRewardState::isRewardClaimed},
             Field{"isPremiumRewardClaimed", &EventClaimedRewardState::isPremiumRewardClaimed});
};

enum class PremiumPassType { None, Standard, Variant };
template <>
struct EnumNames<PremiumPassType> {
  using enum PremiumPassType;
  static constexpr EnumName all[] = {{"None", None}, {"Standard", Standard}, {"Variant", Variant}};
};

// The track as it was when the event began, and what the player has taken of it.
struct PendingEventRewardsData {
  std::vector<EventRewardSettings> rewards = {};
  OrderedMap<int, EventClaimedRewardState> claimedRewardsState = {};  // by id of the step
  bool hasPremiumRewards = {};
  PremiumPassType premiumPassType = {};

  static PendingEventRewardsData Of(const std::vector<EventRewardSettings>& rewards);

  // From now on the side shows what it has paid, whatever its smart rewards would be by then.
  void Take(EventRewardClaimType side, int rewardId,
            const std::vector<GenericRewardSettings>& payment);

  bool operator==(const PendingEventRewardsData&) const = default;
  static constexpr auto fields =
      Fields(Field{"rewards", &PendingEventRewardsData::rewards},
             Field{"claimedRewardsState", &PendingEventRewardsData::claimedRewardsState},
             Field{"hasPremiumRewards", &PendingEventRewardsData::hasPremiumRewards},
             Field{"premiumPassType", &PendingEventRewardsData::premiumPassType});
};

// Of the step under way.
struct EventRewardProgress {
  int acquiredPoints = {};
  int requiredPoints = {};
  float progress = {};

  bool operator==(const EventRewardProgress&) const = default;
};

// The record of an event with a track. Once it is over and settled, the track is gone.
struct TrackEventData : EventData {
  std::optional<PendingEventRewardsData> pendingEventRewardsData = {};
  int pointsEarned = {};
  std::optional<float> pointsRequiredMultiplier = {};  // absent: 1

  const std::vector<EventRewardSettings>& Rewards() const;  // none without a track
  const EventRewardSettings* FindReward(int rewardId) const;
  bool HasPremium() const;

  int PointsNeeded(const EventRewardSettings& reward) const;
  bool IsReached(const EventRewardSettings& reward) const {
    return pointsEarned >= PointsNeeded(reward);
  }
  // Whatever the points, and whoever owns the side.
  bool IsClaimed(EventRewardClaimType side, int rewardId) const;
  // Not taken yet, reached or not. Nothing is left on a side without rewards, nor on the premium
  // side for those who don't own it.
  bool IsLeft(EventRewardClaimType side, const EventRewardSettings& reward) const;
  const EventRewardSettings* GetFirstUnclaimedReward(EventRewardClaimType side) const;
  // Left, and reached.
  bool IsOwed(EventRewardClaimType side, const EventRewardSettings& reward) const;
  bool OwesAnything() const;

  const EventRewardSettings* NextReward() const;  // the last when all are reached; null: no track
  EventRewardProgress CurrentProgress() const;
  EventRewardProgress ProgressOf(int rewardId) const;  // from the step before it; empty: no such

  bool operator==(const TrackEventData&) const = default;
};
