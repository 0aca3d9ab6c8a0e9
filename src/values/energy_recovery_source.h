/*
 * Lists the sources under which energy is reported and offers the way to them from a RewardSource.
 * The two enums are tied by the spelling of their names, not by their numbers, so a rename has to
 * be made in both.
 */
#pragma once

#include "base/enum_names.h"

// Declaring it is enough to pass it by value, since a scoped enum has int beneath it unless told
// otherwise.
enum class RewardSource;

// Where energy came from, as it is reported.
enum class EnergyRecoverySource {
  Invalid = -1,
  BoardItemCollected,
  // This and EnergyRecoveryAdWatched have no RewardSource of the same name, so GetSource never
  // returns them.
  EnergyRecoveryHardCurrency,
  EnergyRecoveryAdWatched,
  Tutorial,
  Shop,
  LevelUp,
  Quests,
  Orders,
  SpecialOrders,
  IAP,
  Event,
  RandomTreasure,
  LiveOps,
  DailyRewards,
  SurpriseBox,
  Encyclopedia,
  Choices
};
template <>
struct EnumNames<EnergyRecoverySource> {
  // GetSource searches this table, not the enum itself: a member left out here cannot be found as
  // a twin.
  static constexpr EnumName all[] = {
      {"Invalid", EnergyRecoverySource::Invalid},
      {"BoardItemCollected", EnergyRecoverySource::BoardItemCollected},
      {"EnergyRecoveryHardCurrency", EnergyRecoverySource::EnergyRecoveryHardCurrency},
      {"EnergyRecoveryAdWatched", EnergyRecoverySource::EnergyRecoveryAdWatched},
      {"Tutorial", EnergyRecoverySource::Tutorial},
      {"Shop", EnergyRecoverySource::Shop},
      {"LevelUp", EnergyRecoverySource::LevelUp},
      {"Quests", EnergyRecoverySource::Quests},
      {"Orders", EnergyRecoverySource::Orders},
      {"SpecialOrders", EnergyRecoverySource::SpecialOrders},
      {"IAP", EnergyRecoverySource::IAP},
      {"Event", EnergyRecoverySource::Event},
      {"RandomTreasure", EnergyRecoverySource::RandomTreasure},
      {"LiveOps", EnergyRecoverySource::LiveOps},
      {"DailyRewards", EnergyRecoverySource::DailyRewards},
      {"SurpriseBox", EnergyRecoverySource::SurpriseBox},
      {"Encyclopedia", EnergyRecoverySource::Encyclopedia},
      {"Choices", EnergyRecoverySource::Choices}};
};

struct EnergyRecoverySourceUtils {
  // The one of the same name. A source that never pays energy is logged, and is `Invalid`.
  static EnergyRecoverySource GetSource(RewardSource source);
};
