/*
 * Describes, as plain data for JSON, the limits and rates of ads for energy, generators and new
 * sale offers, with a separate set for treasures. Each of the three features has a base struct, a
 * buyer struct that inherits it and adds `enable`, and a struct that holds both as optionals
 * beside a third under `smartSegmentation`. An empty optional means that the variant was not
 * given, which differs from one given with default values. Nothing here picks a variant or applies
 * a limit: that is left to whoever reads the settings.
 */
#pragma once

#include <optional>

#include "values/currency_type.h"
#include "values/most.h"
#include "values/reset_type_settings.h"

// How often the player may pay with an ad instead of currency, and what he gets for one. Those who
// have bought something, and those who probably will, may have settings of their own.

struct EnergyAdSettings {
  DynamicCostType recoveryCostType = {};
  // The field list bounds it by 0 below and by kMostOfACurrency above.
  int recoveryAdAmount = {};  // energy for one ad
  // It has no bounds in the field list, so -1 can be read and written back.
  int adLimit = {};
  // Empty when the data says nothing of a reset; an empty object in the data gives a value with
  // defaults instead.
  std::optional<ResetTypeSettings> adResetSettings = {};

  // Compares member by member, so a new member counts here at once but reaches JSON only when
  // `fields` names it too.
  bool operator==(const EnergyAdSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"recoveryCostType", &EnergyAdSettings::recoveryCostType},
      Field{"recoveryAdAmount", &EnergyAdSettings::recoveryAdAmount, AtLeast(0), kMostOfACurrency},
      Field{"adLimit", &EnergyAdSettings::adLimit},
      Field{"adResetSettings", &EnergyAdSettings::adResetSettings});
};

// In JSON the inherited fields lie flat beside `enable`, not in an object of their own, and are
// written after it.
struct EnergyBuyerAdSettings : EnergyAdSettings {
  bool enable = {};

  // Compares the inherited part as well as `enable`; a comparison through the base type leaves
  // `enable` out.
  bool operator==(const EnergyBuyerAdSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"enable", &EnergyBuyerAdSettings::enable}, EnergyAdSettings::fields);
};

struct EnergyAdQuantitySettings {
  std::optional<EnergyAdSettings> defaultAdSettings = {};
  std::optional<EnergyBuyerAdSettings> buyerAdSettings = {};
  std::optional<EnergyAdSettings> smartSegmentationAdSettings = {};

  bool operator==(const EnergyAdQuantitySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"default", &EnergyAdQuantitySettings::defaultAdSettings},
             Field{"buyer", &EnergyAdQuantitySettings::buyerAdSettings},
             Field{"smartSegmentation", &EnergyAdQuantitySettings::smartSegmentationAdSettings});
};

// Of generators.
struct SourceAdSettings {
  int adLimit = {};
  std::optional<ResetTypeSettings> adResetSettings = {};

  bool operator==(const SourceAdSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"adLimit", &SourceAdSettings::adLimit},
             Field{"adResetSettings", &SourceAdSettings::adResetSettings});
};

struct SourceBuyerAdSettings : SourceAdSettings {
  bool enable = {};

  bool operator==(const SourceBuyerAdSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"enable", &SourceBuyerAdSettings::enable}, SourceAdSettings::fields);
};

struct SourceAdQuantitySettings {
  std::optional<SourceAdSettings> defaultAdSettings = {};
  std::optional<SourceBuyerAdSettings> buyerAdSettings = {};
  std::optional<SourceAdSettings> smartSegmentationAdSettings = {};

  bool operator==(const SourceAdQuantitySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"default", &SourceAdQuantitySettings::defaultAdSettings},
             Field{"buyer", &SourceAdQuantitySettings::buyerAdSettings},
             Field{"smartSegmentation", &SourceAdQuantitySettings::smartSegmentationAdSettings});
};

// Of the flash sale's new offers.
struct SaleRefreshAdSettings {
  DynamicCostType recoveryCostType = {};
  int adLimit = {};  // -1: none
  std::optional<ResetTypeSettings> adResetSettings = {};

  bool operator==(const SaleRefreshAdSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"recoveryCostType", &SaleRefreshAdSettings::recoveryCostType},
             Field{"adLimit", &SaleRefreshAdSettings::adLimit},
             Field{"adResetSettings", &SaleRefreshAdSettings::adResetSettings});
};

struct SaleRefreshBuyerAdSettings : SaleRefreshAdSettings {
  bool enable = {};

  bool operator==(const SaleRefreshBuyerAdSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"enable", &SaleRefreshBuyerAdSettings::enable}, SaleRefreshAdSettings::fields);
};

struct SaleRefreshAdQuantitySettings {
  std::optional<SaleRefreshAdSettings> defaultAdSettings = {};
  std::optional<SaleRefreshBuyerAdSettings> buyerAdSettings = {};
  std::optional<SaleRefreshAdSettings> smartSegmentationAdSettings = {};

  bool operator==(const SaleRefreshAdQuantitySettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"default", &SaleRefreshAdQuantitySettings::defaultAdSettings},
      Field{"buyer", &SaleRefreshAdQuantitySettings::buyerAdSettings},
      Field{"smartSegmentation", &SaleRefreshAdQuantitySettings::smartSegmentationAdSettings});
};

// Stands alone, without variants for buyers. A stack of 3 with a recharge of 60 means three
// treasures in a row and then a minute of rest.
struct RandomTreasureAdSettings {
  int tier = {};
  int rewardsStack = {};     // treasures in a row; 0: there are none
  // The field list keeps this at 0 or above; tier and rewardsStack have no such bound.
  int rewardsRecharge = {};  // seconds of rest after that

  bool operator==(const RandomTreasureAdSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"tier", &RandomTreasureAdSettings::tier},
             Field{"rewardsStack", &RandomTreasureAdSettings::rewardsStack},
             Field{"rewardsRecharge", &RandomTreasureAdSettings::rewardsRecharge, AtLeast(0)});
};
