/*
 * Holds the table of looks for bundles and decides which bundle gets which. The database has two
 * layouts, each with entries found by id and fallbacks that are lent to bundles without an entry.
 * BundleLooks hands out pointers into the database and keeps only the loans itself.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/fields.h"
#include "offers/bundle_info.h"
#include "offers/offer_settings.h"

// Pictures are sprites, backgrounds and outlines are skins.
struct CyclicalBundleVisualDatabaseEntry {
  // Matched together with bundleType, so the same id may serve several types.
  int visualsId = {};
  BundleType bundleType = {};
  std::string popupIllustration = {};
  std::string popupBackground = {};
  std::string shopIllustration = {};
  std::string shopBackgroundOutline = {};
  std::string shopBackgroundGradient = {};
  std::string fulfillmentIllustration = {};  // when it is bought, or could not be

  // Ties each member to its name in the data; a new member needs a line here as well.
  static constexpr auto fields = Fields(
      Field{"visualsId", &CyclicalBundleVisualDatabaseEntry::visualsId},
      Field{"bundleType", &CyclicalBundleVisualDatabaseEntry::bundleType},
      Field{"popupIllustration", &CyclicalBundleVisualDatabaseEntry::popupIllustration},
      Field{"popupBackground", &CyclicalBundleVisualDatabaseEntry::popupBackground},
      Field{"shopIllustration", &CyclicalBundleVisualDatabaseEntry::shopIllustration},
      Field{"shopBackgroundOutline", &CyclicalBundleVisualDatabaseEntry::shopBackgroundOutline},
      Field{"shopBackgroundGradient", &CyclicalBundleVisualDatabaseEntry::shopBackgroundGradient},
      Field{"fulfillmentIllustration",
            &CyclicalBundleVisualDatabaseEntry::fulfillmentIllustration});
};

struct CyclicalBundleVisualDatabase {
  static constexpr const char* kName = "CyclicalBundleVisualDatabase";
  using Entries = std::vector<CyclicalBundleVisualDatabaseEntry>;

  // Fallbacks are chosen by type and by whether they are lent already; their visualsId is not
  // looked at.
  Entries oldLayoutFallbackEntries = {};
  Entries oldLayoutEntries = {};
  Entries newLayoutFallbackEntries = {};
  Entries newLayoutEntries = {};

  static constexpr auto fields = Fields(
      Field{"oldLayoutFallbackEntries", &CyclicalBundleVisualDatabase::oldLayoutFallbackEntries},
      Field{"oldLayoutEntries", &CyclicalBundleVisualDatabase::oldLayoutEntries},
      Field{"newLayoutFallbackEntries", &CyclicalBundleVisualDatabase::newLayoutFallbackEntries},
      Field{"newLayoutEntries", &CyclicalBundleVisualDatabase::newLayoutEntries});
};

// How each offer looks. Those without a look of their own are lent different ones, as far as there
// are enough.
class BundleLooks {
 public:
  using Look = CyclicalBundleVisualDatabaseEntry;

  // The database must outlive this object and its lists must not change, as loans and callers
  // point into them.
  explicit BundleLooks(const CyclicalBundleVisualDatabase& database) : database_(database) {}

  // Not const, since it may record a loan. Each bundle that is asked for should be given back with
  // CleanUpEntry, or its fallback counts as taken.
  const Look* GetBundleVisual(const std::optional<CyclicalBundleVisualSettings>& settings,
                              const BundleInfo& bundle);  // null: there is none at all, logged
  void CleanUpEntry(const BundleInfo& bundle);            // gives back what it was lent

 private:
  struct Loan {
    // Compared as a whole: the same id with another duration or other items is another loan.
    BundleInfo bundle;
    const Look* look;
  };

  // Needs at least one look.
  const Look* Lend(const std::vector<Look>& looks, BundleType type) const;

  const CyclicalBundleVisualDatabase& database_;
  std::vector<Loan> loans_;
};
