/*
 * Lists the sections of the shop, ties each to the text that names it, and tells which ones have
 * changing offers.
 */
#pragma once

#include "base/enum_names.h"

// A new section also needs a row in EnumNames below, and a look at IsCyclicalBundleSection, which
// answers false for whatever it doesn't name.
enum class ShopSection {
  RandomTreasure,
  ProgressionBundles,
  OrderBundles,
  RaffleBundles,
  PermanentBundles,
  DailySale,
  FlashSale,
  HardCurrency,
  LiveOpsBundles,
  UserCategorization,
  ShopIngameAnzuAd
};
// The texts are written apart from the enumerators, so an enumerator can be renamed without
// changing the text that stands for it.
template <>
struct EnumNames<ShopSection> {
  static constexpr EnumName all[] = {{"RandomTreasure", ShopSection::RandomTreasure},
                                     {"ProgressionBundles", ShopSection::ProgressionBundles},
                                     {"OrderBundles", ShopSection::OrderBundles},
                                     {"RaffleBundles", ShopSection::RaffleBundles},
                                     {"PermanentBundles", ShopSection::PermanentBundles},
                                     {"DailySale", ShopSection::DailySale},
                                     {"FlashSale", ShopSection::FlashSale},
                                     {"HardCurrency", ShopSection::HardCurrency},
                                     {"LiveOpsBundles", ShopSection::LiveOpsBundles},
                                     {"UserCategorization", ShopSection::UserCategorization},
                                     {"ShopIngameAnzuAd", ShopSection::ShopIngameAnzuAd}};
};

// Its offers come and go.
constexpr bool IsCyclicalBundleSection(ShopSection section) {
  using enum ShopSection;
  // PermanentBundles is left out on purpose of its name alone: not each section of bundles counts,
  // and neither do the daily and flash sales.
  return section == ProgressionBundles || section == OrderBundles || section == RaffleBundles ||
         section == LiveOpsBundles || section == UserCategorization;
}
