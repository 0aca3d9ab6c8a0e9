/*
 * The configuration of the dash event, as it comes from remote settings. A balance describes one
 * kind of weekend: its texts, its reward steps and its smart rewards. What orders pay and what
 * each collectible level is worth stands apart in EventOrderCollectibleSettings, which no balance
 * contains. The aliases at the end tie these structs to their remote keys; the real and the mock
 * schedules share one struct and differ only in the key.
 */
#pragma once

#include <optional>
#include <vector>

#include "config/remote_facade.h"
#include "economy/smart_rewards/smart_reward_settings.h"
#include "events/event_settings.h"
#include "events/event_track.h"
#include "orders/order_reward_threshold.h"
#include "values/most.h"

// Adds nothing to the base, but gives this event a schedule type of its own.
struct DashEventScheduleCatalogSettings : EventScheduleCatalogSettings {};

// Its texts are terms without their "Main/".
struct DashEventGeneralSettings : EventGeneralSettings {
  int eventSkinId = {};
  int collectibleId = {};        // the item that stands for the event
  int collectibleFamilyId = {};  // of what orders pay

  bool operator==(const DashEventGeneralSettings&) const = default;
  using Self = DashEventGeneralSettings;
  // Begins with the base's list, so fields added there come along by themselves.
  static constexpr auto fields =
      Fields(EventGeneralSettings::fields, Field{"eventSkinId", &Self::eventSkinId},
             Field{"collectibleId", &Self::collectibleId},
             Field{"collectibleFamilyId", &Self::collectibleFamilyId});
};

struct DashEventBalanceSettings {
  DashEventGeneralSettings generalSettings = {};
  // May hold steps that pay nothing; DashKind::FillNew leaves them out of the weekend.
  std::vector<EventRewardSettings> rewards = {};
  // Goes to DashEventSmartModel when the event is joined, while the consumer settings below are
  // handed out by DashEventModel::ConsumerSettings.
  std::optional<LiveOpsSmartRewardProviderSettings> smartProviderSettings = {};
  std::optional<LiveOpsSmartRewardConsumerSettings> smartConsumerSettings = {};

  bool operator==(const DashEventBalanceSettings&) const = default;
  using Self = DashEventBalanceSettings;
  // The rewards member goes by "rewardSettings" here, the one name that differs from its member.
  static constexpr auto fields = Fields(
      Field{"generalSettings", &Self::generalSettings}, Field{"rewardSettings", &Self::rewards},
      Field{"smartProviderSettings", &Self::smartProviderSettings},
      Field{"smartConsumerSettings", &Self::smartConsumerSettings});
};

struct DashEventBalanceCatalogSettings {
  std::vector<DashEventBalanceSettings> entries = {};

  bool operator==(const DashEventBalanceCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"entries", &DashEventBalanceCatalogSettings::entries});
};

// What an order pays beside its coins, from this threshold on.
struct EventOrderRewardSettings {
  float difficultyThreshold = {};
  // Together with the balance's collectibleFamilyId this gives the item that is paid.
  int collectibleLevel = {};
  int amount = {};

  bool operator==(const EventOrderRewardSettings&) const = default;
  using Self = EventOrderRewardSettings;
  // Only the amount has limits, 0 and kMostPieces; threshold and level have none here.
  static constexpr auto fields = Fields(Field{"difficultyThreshold", &Self::difficultyThreshold},
                                        Field{"collectibleLevel", &Self::collectibleLevel},
                                        Field{"amount", &Self::amount, AtLeast(0), kMostPieces});
};

struct EventCollectiblePointsSettings {
  int level = {};
  int points = {};

  bool operator==(const EventCollectiblePointsSettings&) const = default;
  using Self = EventCollectiblePointsSettings;
  static constexpr auto fields = Fields(
      Field{"level", &Self::level}, Field{"points", &Self::points, AtLeast(0), kMostOfACurrency});
};

struct EventOrderCollectibleSettings {
  // OnDeserialized brings about this order. A list filled in by hand stays as it is until that is
  // called.
  std::vector<EventOrderRewardSettings> orderReward = {};  // by rising threshold
  std::vector<EventCollectiblePointsSettings> collectiblePointsPerLevel = {};
  // If it is missing or its type is Invalid, DashEventSmartModel logs an error and still connects
  // to the orders.
  std::optional<OrderRewardThresholdSettings> thresholdSettings = {};  // what thresholds measure

  void OnDeserialized();
  // Matches the level exactly, without falling back to a lower one. With 5 points for level 1 and
  // 12 for level 2, level 2 gives 12 and level 3 gives 0.
  int PointsOf(int level) const;  // 0: none are configured

  bool operator==(const EventOrderCollectibleSettings&) const = default;
  using Self = EventOrderCollectibleSettings;
  static constexpr auto fields =
      Fields(Field{"orderReward", &Self::orderReward},
             Field{"collectiblePointsPerLevel", &Self::collectiblePointsPerLevel},
             Field{"thresholdSettings", &Self::thresholdSettings});
};

using RemoteDashEventScheduleCatalogSettings =
    RemoteFacade<DashEventScheduleCatalogSettings, "dashEventScheduleCatalogSettings">;
using RemoteDashEventScheduleCatalogMockSettings =
    RemoteFacade<DashEventScheduleCatalogSettings, "dashEventScheduleCatalogMockSettings">;
using RemoteDashEventBalanceCatalogSettings =
    RemoteFacade<DashEventBalanceCatalogSettings, "dashEventBalanceCatalogSettings">;
using RemoteDashEventOrderCollectibleSettings =
    RemoteFacade<EventOrderCollectibleSettings, "dashEventOrderCollectibleSettings">;
