/*
 * Holds two separate lists about a granted reward: the place it came from and the occasion of the
 * grant. They share many names but not their numbers, so one must not be cast to the other:
 * Tutorial is 0 as a source and 10 as a type. Only the sources have a table of names here.
 */
#pragma once

#include "base/enum_names.h"

// Where the player got a reward from.
enum class RewardSource {
  Invalid = -1,
  // Zero is a real source, so a value-initialised RewardSource means Tutorial and not Invalid.
  // Item rewards store this number in JSON, so inserting a source in the middle would shift the
  // meaning of those after it.
  Tutorial,
  Shop,
  LevelUp,
  BoardItemCollected,
  Quests,
  Orders,
  SpecialOrders,
  IAP,
  Event,
  RandomTreasure,
  ItemSelling,
  LiveOps,
  DailyRewards,
  SurpriseBox,
  InjectedDrop,
  DeliverableSources,
  Encyclopedia,
  Choices,
  Obstacle,
  // The numbers jump from Obstacle, 18, to 98; Migration follows with 99.
  CardPacks = 98,
  Migration
};
template <>
struct EnumNames<RewardSource> {
  // The energy sources are matched against these names at compile time. A new entry needs one of
  // the same name there, or a place among the sources without energy.
  static constexpr EnumName all[] = {{"Invalid", RewardSource::Invalid},
                                     {"Tutorial", RewardSource::Tutorial},
                                     {"Shop", RewardSource::Shop},
                                     {"LevelUp", RewardSource::LevelUp},
                                     {"BoardItemCollected", RewardSource::BoardItemCollected},
                                     {"Quests", RewardSource::Quests},
                                     {"Orders", RewardSource::Orders},
                                     {"SpecialOrders", RewardSource::SpecialOrders},
                                     {"IAP", RewardSource::IAP},
                                     {"Event", RewardSource::Event},
                                     {"RandomTreasure", RewardSource::RandomTreasure},
                                     {"ItemSelling", RewardSource::ItemSelling},
                                     {"LiveOps", RewardSource::LiveOps},
                                     {"DailyRewards", RewardSource::DailyRewards},
                                     {"SurpriseBox", RewardSource::SurpriseBox},
                                     {"InjectedDrop", RewardSource::InjectedDrop},
                                     {"DeliverableSources", RewardSource::DeliverableSources},
                                     {"Encyclopedia", RewardSource::Encyclopedia},
                                     {"Choices", RewardSource::Choices},
                                     {"Obstacle", RewardSource::Obstacle},
                                     {"CardPacks", RewardSource::CardPacks},
                                     {"Migration", RewardSource::Migration}};
};

// On what occasion it was granted.
enum class RewardType {
  // Nothing here is 0, so a value-initialised RewardType is none of these. The numbers have gaps
  // at 2 and 7; members without a number count on from the one before, which makes Other 4 and
  // Order 9.
  Quest = 1,
  Level = 3,
  Other,
  IAP,
  SaleRefund,
  RandomTreasure = 8,
  Order,
  Tutorial,
  SpecialOrder,
  Event,
  LiveOps,
  Daily,
  SurpriseBox,
  Choices,
  Encyclopedia
};
