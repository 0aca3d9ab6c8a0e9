/*
 * Ties an optional promo tag to a product of the store by its id, and names the remote settings
 * from which the list of such packs is read.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/fields.h"
#include "config/remote_facade.h"
#include "shop/bundles/daily_bundle_settings.h"

struct HardCurrencyPackSettings {
  int id = {};
  std::string productId = {};
  // Empty means that the pack has no tag, which differs from a tag with a default value.
  std::optional<PromoTagId> promoTagId = {};

  bool operator==(const HardCurrencyPackSettings&) const = default;
  static constexpr auto fields = Fields(Field{"id", &HardCurrencyPackSettings::id},
                                        Field{"productId", &HardCurrencyPackSettings::productId},
                                        Field{"promoTagId", &HardCurrencyPackSettings::promoTagId});
};

// What is said about the packs of gems on their cards.
struct HardCurrencyPackCatalogSettings {
  std::vector<HardCurrencyPackSettings> hardCurrencyPacks = {};

  bool operator==(const HardCurrencyPackCatalogSettings&) const = default;
  // The key in the data is not the name of the member: renaming the member is harmless, changing
  // the string loses the list.
  static constexpr auto fields =
      Fields(Field{"hcPackSettings", &HardCurrencyPackCatalogSettings::hardCurrencyPacks});
};

using RemoteHardCurrencyPackCatalogSettings =
    RemoteFacade<HardCurrencyPackCatalogSettings, "hardCurrencyPackSettings">;
