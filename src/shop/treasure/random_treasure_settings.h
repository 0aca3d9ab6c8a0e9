/*
 * Describes a treasure's remote settings and the player's saved progress as plain structs. Each
 * struct lists its members in fields, which ties a member to its name in the data and sets the
 * bounds of some numbers. RandomTreasureSettings gathers the other settings, and
 * RemoteRandomTreasureSettings gives access to them under one remote key. RandomTreasureData
 * stands apart: it changes as the player takes treasures.
 */
#pragma once

#include <vector>

#include "ads/ad_quantity_settings.h"
#include "base/date_time.h"
#include "base/enum_names.h"
#include "config/remote_facade.h"
#include "shop/sales/item_level_downgrade.h"
#include "values/most.h"

enum class TreasureRewardType { HC, OrderItem, SourceItem };
template <>
struct EnumNames<TreasureRewardType> {
  static constexpr EnumName all[] = {{"HC", TreasureRewardType::HC},
                                     {"OrderItem", TreasureRewardType::OrderItem},
                                     {"SourceItem", TreasureRewardType::SourceItem}};
};

enum class TreasureRewardCostType { HC, Ad, AdOrHC };
template <>
struct EnumNames<TreasureRewardCostType> {
  static constexpr EnumName all[] = {{"HC", TreasureRewardCostType::HC},
                                     {"Ad", TreasureRewardCostType::Ad},
                                     {"AdOrHC", TreasureRewardCostType::AdOrHC}};
};

// All times are seconds.
struct TreasureGeneralSettings {
  // Not enough alone: the shop section must be unlocked too.
  bool enable = {};
  // Waited each time the trigger goes from off to on, so also after a rest that had switched it
  // off.
  int firstRewardCooldown = {};
  // Runs from the closing of the shop after a treasure was taken, or from the grant itself if the
  // shop is closed by then.
  int acceptCooldown = {};
  // Waited after a treasure has run out its stay, and also when there was nothing to offer.
  int dismissCooldown = {};
  int autoDismiss = {};         // how long a treasure stays
  // At most 1, so the shortest wait is zero and not less: 600 seconds with 0.2 range from 480 to
  // 720.
  float cooldownVariance = {};  // 0.2: 20 % more or less
  // With 0 the last treasure for an ad already ends the row, as 0 extra taken is not below 0;
  // negatives other than -1 act the same.
  int extraRewardsAmount = {};  // for gems, after those for ads; -1: no limit

  bool operator==(const TreasureGeneralSettings&) const = default;
  using Self = TreasureGeneralSettings;
  static constexpr auto fields =
      Fields(Field{"enable", &Self::enable},
             Field{"firstRewardCooldown", &Self::firstRewardCooldown, AtLeast(0)},
             Field{"acceptCooldown", &Self::acceptCooldown, AtLeast(0)},
             Field{"dismissCooldown", &Self::dismissCooldown, AtLeast(0)},
             Field{"autoDismiss", &Self::autoDismiss, AtLeast(0)},
             Field{"cooldownVariance", &Self::cooldownVariance, AtLeast(0), AtMost(1)},
             Field{"extraRewardsAmount", &Self::extraRewardsAmount});
};

// Something that an order may need.
struct TreasureItemSettings {
  int itemId = {};
  TreasureRewardCostType costType = {};
  int currencyAmount = {};  // gems
  float chance = {};        // has no effect

  // Leaves chance out, so a change of nothing but chance leaves two settings equal.
  bool operator==(const TreasureItemSettings& other) const {
    return itemId == other.itemId && costType == other.costType &&
           currencyAmount == other.currencyAmount;
  }
  static constexpr auto fields = Fields(
      Field{"itemId", &TreasureItemSettings::itemId},
      Field{"chance", &TreasureItemSettings::chance},
      Field{"costType", &TreasureItemSettings::costType},
      Field{"currencyAmount", &TreasureItemSettings::currencyAmount, AtLeast(0), kMostOfACurrency});
};

// Part of a generator that gives what an order needs.
struct TreasureSourceRewardSettings {
  // The item id without its last three digits: the item 101003 belongs to family 101.
  int generatedItemFamily = {};
  int itemId = {};
  TreasureRewardCostType costType = {};
  int currencyAmount = {};  // gems

  bool operator==(const TreasureSourceRewardSettings&) const = default;
  // The data calls the family itemFamily and the part rewardId, unlike the members.
  static constexpr auto fields =
      Fields(Field{"itemFamily", &TreasureSourceRewardSettings::generatedItemFamily},
             Field{"rewardId", &TreasureSourceRewardSettings::itemId},
             Field{"costType", &TreasureSourceRewardSettings::costType},
             Field{"currencyAmount", &TreasureSourceRewardSettings::currencyAmount, AtLeast(0),
                   kMostOfACurrency});
};

struct TreasureCurrencyRewardSettings {
  int totalQuestsCompleted = {};  // up to so many
  // At least 1 by the bounds below, so a reward of nothing is not accepted.
  int amount = {};

  bool operator==(const TreasureCurrencyRewardSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"totalQuestsCompleted", &TreasureCurrencyRewardSettings::totalQuestsCompleted},
      Field{"amount", &TreasureCurrencyRewardSettings::amount, AtLeast(1), kMostOfACurrency});
};

struct TreasureCurrencySettings {
  float rewardVariance = {};
  std::vector<TreasureCurrencyRewardSettings> rewards = {};

  bool operator==(const TreasureCurrencySettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"rewardVariance", &TreasureCurrencySettings::rewardVariance, AtLeast(0), AtMost(1)},
      Field{"rewards", &TreasureCurrencySettings::rewards});
};

struct RandomTreasureRewardChanceSettings {
  TreasureRewardType rewardType = {};
  // Only the ratio to the other weights counts: 3 and 1 give three in four and one in four. They
  // need not add up to 1.
  float chance = {};  // a weight

  bool operator==(const RandomTreasureRewardChanceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"rewardType", &RandomTreasureRewardChanceSettings::rewardType},
             Field{"chance", &RandomTreasureRewardChanceSettings::chance, AtLeast(0)});
};

struct RandomTreasureRewardTypeSettings {
  // The most there can be; fewer come when there is not enough to offer, as with just gems left.
  int slots = {};  // to choose from
  std::vector<RandomTreasureRewardChanceSettings> chances = {};

  bool operator==(const RandomTreasureRewardTypeSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"slots", &RandomTreasureRewardTypeSettings::slots, AtLeast(0), kMostPieces},
             Field{"chances", &RandomTreasureRewardTypeSettings::chances});
};

struct RandomTreasureRewardWindowSettings {
  RandomTreasureRewardTypeSettings defaultRewards = {};  // for ads
  // Used once the ones for ads are gone, when the trigger's adsAvailable is false.
  RandomTreasureRewardTypeSettings extraRewards = {};

  bool operator==(const RandomTreasureRewardWindowSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"defaultRewards", &RandomTreasureRewardWindowSettings::defaultRewards},
             Field{"extraRewards", &RandomTreasureRewardWindowSettings::extraRewards});
};

struct RandomTreasureSettings {
  TreasureGeneralSettings general = {};
  std::vector<TreasureItemSettings> orderItemReward = {};
  std::vector<TreasureSourceRewardSettings> sourceItemReward = {};
  TreasureCurrencySettings hcReward = {};
  RandomTreasureRewardWindowSettings rewardChance = {};
  // If empty, CheckStacks returns before it switches the trigger on.
  std::vector<RandomTreasureAdSettings> adQuantitySettings = {};  // the first one counts
  std::vector<OfferLevelSettings> adOfferLevelSettings = {};
  std::vector<OfferLevelSettings> hcOfferLevelSettings = {};

  bool operator==(const RandomTreasureSettings&) const = default;
  // The names in the data differ from the members: itemRewardSettings fills orderItemReward and
  // giftRewardSettings fills sourceItemReward.
  static constexpr auto fields =
      Fields(Field{"generalSettings", &RandomTreasureSettings::general},
             Field{"itemRewardSettings", &RandomTreasureSettings::orderItemReward},
             Field{"giftRewardSettings", &RandomTreasureSettings::sourceItemReward},
             Field{"hcRewardSettings", &RandomTreasureSettings::hcReward},
             Field{"rewardWindowSettings", &RandomTreasureSettings::rewardChance},
             Field{"adQuantitySettings", &RandomTreasureSettings::adQuantitySettings},
             Field{"adOfferLevelSettings", &RandomTreasureSettings::adOfferLevelSettings},
             Field{"hcOfferLevelSettings", &RandomTreasureSettings::hcOfferLevelSettings});
};

using RemoteRandomTreasureSettings = RemoteFacade<RandomTreasureSettings, "randomRewardsSettings">;

// How many treasures the player has taken since the last rest.
struct RandomTreasureData {
  // Taken for ads; stops at the limit, and from then on extraStacks counts instead.
  int stacks = {};
  int extraStacks = {};
  // The rest is over when this plus rewardsRecharge is no longer after the current time.
  DateTime startStacksRefresh = {};  // UTC; when he had taken all that cost an ad

  bool operator==(const RandomTreasureData&) const = default;
  static constexpr auto fields =
      Fields(Field{"stacks", &RandomTreasureData::stacks},
             Field{"extraStacks", &RandomTreasureData::extraStacks},
             Field{"startStacksRefresh", &RandomTreasureData::startStacksRefresh});
};
