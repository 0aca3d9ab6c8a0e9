#pragma once

#include "base/enum_names.h"

enum class CurrencyType : int {
  Soft,  // coins, each map has its own
  Hard,  // gems, the same on every map
  Ad,
  LiveOps
};
template <>
struct EnumNames<CurrencyType> {
  static constexpr EnumName all[] = {{"Soft", CurrencyType::Soft},
                                     {"Hard", CurrencyType::Hard},
                                     {"Ad", CurrencyType::Ad},
                                     {"LiveOps", CurrencyType::LiveOps}};
};

// Why an amount was earned. Events count only what comes from orders and lessons.
enum class CurrencyEarnSource {
  Unknown = 0,
  Shop = 1,
  Hack = 2,
  Tutorial = 8,
  Orders = 10,
  ItemSale = 21,
  InitialValue = 22,
  UserFeedback = 23
};

// What the player has spent currency on.
enum class CurrencySpentSource {
  FlashSale,
  DailySale,
  RestorationCustomization,
  EnergyBuy,
  InventorySlot,
  FlashSaleRefresh,
  SourceRefresh,
  CobwebUnlock,
  Bubble,
  TreasureChance
};
template <>
struct EnumNames<CurrencySpentSource> {
  static constexpr EnumName all[] = {
      {"FlashSale", CurrencySpentSource::FlashSale},
      {"DailySale", CurrencySpentSource::DailySale},
      {"RestorationCustomization", CurrencySpentSource::RestorationCustomization},
      {"EnergyBuy", CurrencySpentSource::EnergyBuy},
      {"InventorySlot", CurrencySpentSource::InventorySlot},
      {"FlashSaleRefresh", CurrencySpentSource::FlashSaleRefresh},
      {"SourceRefresh", CurrencySpentSource::SourceRefresh},
      {"CobwebUnlock", CurrencySpentSource::CobwebUnlock},
      {"Bubble", CurrencySpentSource::Bubble},
      {"TreasureChance", CurrencySpentSource::TreasureChance}};
};

// How something that usually costs currency may be paid.
enum class DynamicCostType { Currency, Ad, CurrencyOrAd, Free };
template <>
struct EnumNames<DynamicCostType> {
  static constexpr EnumName all[] = {{"Currency", DynamicCostType::Currency},
                                     {"Ad", DynamicCostType::Ad},
                                     {"CurrencyOrAd", DynamicCostType::CurrencyOrAd},
                                     {"Free", DynamicCostType::Free}};
};
