/*
 * Declares the settings and the model for events that add rewards to orders. The reward type
 * decides which lists are used: energy and card packs read rewardThresholdSettings, while chests
 * go from tierThresholdSettings to an entry of randomTieredRewards. The model borrows its settings
 * and services by reference and keeps one subscription to the order manager, which Start takes and
 * Stop lets go.
 */
#pragma once

#include "liveops/live_op.h"
#include "orders/order_event_manager_model.h"
#include "orders/order_reward_threshold.h"
#include "toolkit/random.h"
#include "values/most.h"

class IBoardItemSettingsProvider;
class RewardInventoryModel;

enum class InjectedOrderRewardType { Energy, RandomTieredRewards, CardPacks };
template <>
struct EnumNames<InjectedOrderRewardType> {
  using enum InjectedOrderRewardType;
  // These are the names that the settings text uses for the types; a renamed entry would no longer
  // match existing settings.
  static constexpr EnumName all[] = {
      {"Energy", Energy}, {"RandomTieredRewards", RandomTieredRewards}, {"CardPacks", CardPacks}};
};

struct LiveOpsInjectedOrderUniqueRewardThresholdSettings {
  // Compared with whatever thresholdSettings measures, for instance the price of the order.
  int softCurrencyThreshold = {};
  int rewardAmount = {};  // so much energy, or the id of the envelope

  bool operator==(const LiveOpsInjectedOrderUniqueRewardThresholdSettings&) const = default;
  using Self = LiveOpsInjectedOrderUniqueRewardThresholdSettings;
  // The amount is held between 0 and kMostOfACurrency, also when it stands for an id. The
  // threshold itself has no bounds.
  static constexpr auto fields =
      Fields(Field{"scThreshold", &Self::softCurrencyThreshold},
             Field{"rewardAmount", &Self::rewardAmount, AtLeast(0), kMostOfACurrency});
};

struct LiveOpsInjectedOrderUniqueTierThresholdSettings {
  int softCurrencyThreshold = {};
  // An index from 0 into randomTieredRewards.
  int rewardTier = {};

  bool operator==(const LiveOpsInjectedOrderUniqueTierThresholdSettings&) const = default;
  using Self = LiveOpsInjectedOrderUniqueTierThresholdSettings;
  // No range is given for the tier, since it depends on the length of another list. OnDeserialized
  // checks it once both lists are there.
  static constexpr auto fields = Fields(Field{"scThreshold", &Self::softCurrencyThreshold},
                                        Field{"rewardTier", &Self::rewardTier});
};

struct LiveOpsInjectedOrderDeliverableRewardSettings {
  GenericRewardSettings reward = {};
  // Weights need not add up to 1: 1 and 3 mean a quarter and three quarters.
  float chance = {};  // its weight within the tier

  bool operator==(const LiveOpsInjectedOrderDeliverableRewardSettings&) const = default;
  using Self = LiveOpsInjectedOrderDeliverableRewardSettings;
  // A negative weight would make no sense in a weighted draw, hence the lower bound.
  static constexpr auto fields =
      Fields(Field{"deliverableReward", &Self::reward}, Field{"chance", &Self::chance, AtLeast(0)});
};

// What a chest of one tier may hold.
struct LiveOpsInjectedOrderUniqueRandomRewardsSettings {
  std::vector<LiveOpsInjectedOrderDeliverableRewardSettings> rewards = {};

  bool operator==(const LiveOpsInjectedOrderUniqueRandomRewardsSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"rewards", &LiveOpsInjectedOrderUniqueRandomRewardsSettings::rewards});
};

struct LiveOpsInjectedOrderRewardParticipationSettings : BaseLiveOpsParticipationSettings {
  InjectedOrderRewardType rewardType = {};
  std::optional<OrderRewardThresholdSettings> thresholdSettings = {};  // what thresholds measure
  // The position in this list is the tier, so inserting or reordering entries changes what the
  // tier thresholds point to.
  std::vector<LiveOpsInjectedOrderUniqueRandomRewardsSettings> randomTieredRewards = {};
  // Read for Energy and CardPacks.
  std::vector<LiveOpsInjectedOrderUniqueRewardThresholdSettings> rewardThresholdSettings = {};
  // Read for RandomTieredRewards, and checked against the list of tiers for that type only.
  std::vector<LiveOpsInjectedOrderUniqueTierThresholdSettings> tierThresholdSettings = {};

  void OnDeserialized();  // sorts the thresholds; refuses a tier without rewards

  bool operator==(const LiveOpsInjectedOrderRewardParticipationSettings&) const = default;
  using Self = LiveOpsInjectedOrderRewardParticipationSettings;
  static constexpr auto fields =
      Fields(BaseLiveOpsParticipationSettings::fields, Field{"rewardType", &Self::rewardType},
             Field{"thresholdSettings", &Self::thresholdSettings},
             Field{"randomTieredRewards", &Self::randomTieredRewards},
             Field{"rewardThresholdSettings", &Self::rewardThresholdSettings},
             Field{"tierThresholdSettings", &Self::tierThresholdSettings});
};

// Puts something on every open order while the event runs: the dearer the order, the better.
class LiveOpsInjectedOrderRewardParticipationModel : public BaseLiveOpsParticipationModel {
 public:
  // Everything passed in is kept by reference and has to outlive the model.
  LiveOpsInjectedOrderRewardParticipationModel(
      const LiveOpsInjectedOrderRewardParticipationSettings& settings, const LiveOpsData& event,
      OrderEventManagerModel& orders, RewardInventoryModel& rewardBox,
      const IBoardItemSettingsProvider& catalog, IRandomProvider& random)
      : settings_(settings),
        event_(event),
        orders_(orders),
        rewardBox_(rewardBox),
        catalog_(catalog),
        random_(random) {}

  void Start() override;
  // Dropping the hold ends the subscription. It does no harm before Start or a second time.
  void Stop() override { hold_ = nullptr; }
  void CleanUp() override;  // unopened envelopes go with their album

 private:
  // Each of these three answers for a single order, and an empty result means no bonus for it.
  std::optional<GenericRewardSettings> EnergyFor(const OrderData& order) const;
  std::optional<GenericRewardSettings> CardPackFor(const OrderData& order) const;
  std::optional<OrderChestRewardSettings> ChestFor(const OrderData& order) const;
  template <class Threshold>
  const Threshold* Choose(const std::vector<Threshold>& thresholds, const OrderData& order) const;

  // Expected to have been through OnDeserialized, which sorts the thresholds and vouches for the
  // tiers that ChestFor uses as indexes.
  const LiveOpsInjectedOrderRewardParticipationSettings& settings_;
  const LiveOpsData& event_;
  OrderEventManagerModel& orders_;
  RewardInventoryModel& rewardBox_;
  const IBoardItemSettingsProvider& catalog_;
  IRandomProvider& random_;
  // The callback behind it captures this model, so it must not stay subscribed once the model is
  // gone.
  OrderEventHold hold_;
};
