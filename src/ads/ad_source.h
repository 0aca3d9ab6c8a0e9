/*
 * Fixed strings to pass as `source` when asking for an ad; AppLovinProvider hands them on
 * unchanged in its events, so they must differ for features to be told apart.
 */
#pragma once

// The names under which features ask for an ad.
struct AdSource {
  static constexpr const char* kEnergyRecovery = "EnergyRecovery";
  static constexpr const char* kSourceRecharge = "SourceRecharge";
  static constexpr const char* kOpenBubble = "OpenBubble";
  static constexpr const char* kCobwebUnlock = "CobwebUnlock";
  static constexpr const char* kFlashSale = "FlashSale";
  static constexpr const char* kFlashSaleRefresh = "FlashSaleRefresh";
  static constexpr const char* kDailySale = "DailySale";
  static constexpr const char* kTreasureChance = "TreasureChance";
};
