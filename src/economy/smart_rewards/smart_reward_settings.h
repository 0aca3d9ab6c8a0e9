#pragma once

#include <span>
#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"
#include "values/generic_reward_settings.h"

// What an event gives in place of a smart reward.
struct SmartRewardsResolution {
  int points = -1;
  bool isExactMatch = false;  // it has an entry of exactly the points asked for
  std::vector<GenericRewardSettings> rewards;

  bool operator==(const SmartRewardsResolution&) const = default;
};

struct LiveOpsSmartRewardProviderEntrySettings {
  int points = {};
  std::vector<GenericRewardSettings> rewards = {};

  bool operator==(const LiveOpsSmartRewardProviderEntrySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"points", &LiveOpsSmartRewardProviderEntrySettings::points, AtLeast(0)},
             Field{"rewards", &LiveOpsSmartRewardProviderEntrySettings::rewards});
};

// The first of those that give most and need no more points; null: all need more.
const LiveOpsSmartRewardProviderEntrySettings* BestSmartRewardFor(
    int points, std::span<const LiveOpsSmartRewardProviderEntrySettings> entries);

// "smartProviderSettings" of an event: what it gives for how many points.
struct LiveOpsSmartRewardProviderSettings {
  std::vector<LiveOpsSmartRewardProviderEntrySettings> entries = {};

  // The entry with so many points, or else the best of those with fewer.
  SmartRewardsResolution Resolve(int points) const;

  bool operator==(const LiveOpsSmartRewardProviderSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"entries", &LiveOpsSmartRewardProviderSettings::entries});
};

// "smartConsumerSettings" of an event: whom it asks for smart rewards.
struct LiveOpsSmartRewardConsumerSettings {
  int maxSimultaneous = {};                  // so many of them, at most
  std::vector<int> templateIdPriority = {};  // the dearest first
  std::vector<LiveOpsSmartRewardProviderEntrySettings> fallbackRewards = {};  // nobody answers

  bool operator==(const LiveOpsSmartRewardConsumerSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"maxSimultaneous", &LiveOpsSmartRewardConsumerSettings::maxSimultaneous},
             Field{"templateIdPriority", &LiveOpsSmartRewardConsumerSettings::templateIdPriority},
             Field{"fallbackRewards", &LiveOpsSmartRewardConsumerSettings::fallbackRewards});
};

// For those who bring none of their own.
using RemoteLiveOpsSmartRewardConsumerSettings =
    RemoteFacade<LiveOpsSmartRewardConsumerSettings, "liveOpsSmartRewardConsumerSettings">;
