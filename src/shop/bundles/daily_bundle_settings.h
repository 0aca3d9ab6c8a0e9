/*
 * Holds the settings of the daily bundles and the table of their pictures. The catalog names
 * bundles by bundleId, which leads to a bundle product, and gives each one a visualId, which leads
 * to an entry of the picture table. The field lists tie the members to their keys.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "config/remote_facade.h"
#include "values/most.h"
#include "values/reset_type_settings.h"

enum class PromoTagId { PopularTag, BestValueTag };
template <>
struct EnumNames<PromoTagId> {
  // A new tag needs a row here as well, since the names are written out by hand.
  static constexpr EnumName all[] = {{"PopularTag", PromoTagId::PopularTag},
                                     {"BestValueTag", PromoTagId::BestValueTag}};
};

struct DailyBundleVisualSettings {
  // Left at 0 it is looked up like any other id, so without an entry 0 the first picture entry is
  // taken.
  int visualId = {};
  // Empty means no tag. It cannot be replaced by a default value, as the zero of the enum is
  // already PopularTag.
  std::optional<PromoTagId> promoTagId = {};

  bool operator==(const DailyBundleVisualSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"visualId", &DailyBundleVisualSettings::visualId},
             Field{"promoTagId", &DailyBundleVisualSettings::promoTagId});
};

struct DailyBundleSettings {
  int bundleId = {};  // of a bundle product
  DailyBundleVisualSettings visualSettings = {};

  bool operator==(const DailyBundleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleId", &DailyBundleSettings::bundleId},
             Field{"visualSettings", &DailyBundleSettings::visualSettings});
};

// The bundles that the shop always has, each a few times a day.
struct DailyBundleCatalogSettings {
  // DailyBundleManagerModel makes its offers in this order.
  std::vector<DailyBundleSettings> dailyBundleSettings = {};
  // Handed to the reset container whenever the offers are made anew.
  ResetTypeSettings resetSettings = {};
  int maxBundleAmount = {};  // of each, until the reset

  bool operator==(const DailyBundleCatalogSettings&) const = default;
  // The maximum may be 0, and then no bundle is active, because 0 - 0 is not above 0. The key of
  // the list is the same word as the name of the whole remote setting below.
  static constexpr auto fields =
      Fields(Field{"dailyBundleSettings", &DailyBundleCatalogSettings::dailyBundleSettings},
             Field{"resetSettings", &DailyBundleCatalogSettings::resetSettings},
             Field{"maxBundleAmount", &DailyBundleCatalogSettings::maxBundleAmount, AtLeast(0),
                   kMostPieces});
};

using RemoteDailyBundleCatalogSettings =
    RemoteFacade<DailyBundleCatalogSettings, "dailyBundleSettings">;

struct DailyBundleVisualDatabaseEntry {
  // Compared with visualId of DailyBundleVisualSettings, despite the different spelling. If two
  // entries share an id, the first one is found.
  int visualsId = {};
  std::string shopIllustration = {};
  std::string shopBackgroundOutline = {};    // a skin
  std::string shopBackgroundGradient = {};   // a skin
  std::string fulfillmentIllustration = {};  // when it is bought, or could not be

  bool operator==(const DailyBundleVisualDatabaseEntry&) const = default;
  static constexpr auto fields = Fields(
      Field{"visualsId", &DailyBundleVisualDatabaseEntry::visualsId},
      Field{"shopIllustration", &DailyBundleVisualDatabaseEntry::shopIllustration},
      Field{"shopBackgroundOutline", &DailyBundleVisualDatabaseEntry::shopBackgroundOutline},
      Field{"shopBackgroundGradient", &DailyBundleVisualDatabaseEntry::shopBackgroundGradient},
      Field{"fulfillmentIllustration", &DailyBundleVisualDatabaseEntry::fulfillmentIllustration});
};

struct DailyBundleVisualDatabase {
  static constexpr const char* kName = "DailyBundleVisualDatabase";
  // The order matters: whichever entry stands first is shown for unknown ids.
  std::vector<DailyBundleVisualDatabaseEntry> entries = {};

  // The first one stands in for what is missing, or asked for without settings. Null: there is
  // none.
  const DailyBundleVisualDatabaseEntry* GetBundleVisual(
      const DailyBundleVisualSettings* settings) const;

  static constexpr auto fields = Fields(Field{"entries", &DailyBundleVisualDatabase::entries});
};
