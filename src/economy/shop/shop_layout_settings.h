#pragma once

#include <optional>
#include <vector>

#include "economy/shop/shop_section.h"
#include "values/feature_unlock_settings.h"

struct ShopLayoutSettings {
  ShopSection section = {};
  std::optional<FeatureUnlockSettings> featureUnlockSettings = {};  // absent: it never opens

  bool operator==(const ShopLayoutSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"section", &ShopLayoutSettings::section},
             Field{"featureUnlockSettings", &ShopLayoutSettings::featureUnlockSettings});
};

// The sections of the shop, from the top.
struct ShopLayoutCatalogSettings {
  std::vector<ShopLayoutSettings> shopLayoutSettings = {};

  void OnDeserialized() const;  // refuses a section that is listed twice

  bool operator==(const ShopLayoutCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"shopLayoutSettings", &ShopLayoutCatalogSettings::shopLayoutSettings});
};
