/*
 * Checks that whatever is on offer can be sold and shown. CheckOffers first collects the bundle
 * ids that have a product, then compares the bundles of each catalog with them and with the
 * database of looks. After that the looks themselves are checked for their sprites and skins, and
 * the offers for orders for their prices and for the items thrown in. Nothing stops at a fault:
 * each one is reported to Content and the walk goes on.
 */
#include <algorithm>
#include <array>
#include <map>
#include <set>
#include <string>

#include "checks.h"
#include "value_at.h"

namespace json = boost::json;

namespace {

constexpr char kBundles[] = "bundle-property-settings";
constexpr char kLooks[] = "Databases/CyclicalBundleVisualDatabase.json";
constexpr char kPrices[] = "order-bundle-item-reward-settings";
constexpr char kThrownIn[] = "order-bundle-backfill-reward-settings";
constexpr char kTiers[] = "order-bundle-tier-price-settings";

struct OfferCatalog {
  const char* settings;
  const char* type;
  const char* visuals;
  const char* bundles;  // lists of what it can offer
  // Path within one entry of the list. It leads to the number itself, except for
  // UserCategorization, where it leads to a list of chances that each hold a number under "/id".
  const char* id;
};

constexpr OfferCatalog kCatalogs[] = {
    {"raffle-bundle-settings", "Raffle", "/raffleBundlesVisualSettings", "/raffleBundles",
     "/bundleId"},
    {"progression-bundle-settings", "Progression", "/progressionBundlesVisualSettings",
     "/progressionBundles", "/bundleId"},
    {"live-ops-bundle-settings", "LiveOps", "/liveOpsBundlesVisualSettings", "/liveOpsBundles",
     "/bundleId"},
    {"user-categorization-bundle-settings", "UserCategorization",
     "/userCategorizationBundlesVisualSettings", "/userCategorizationOffers", "/bundleSettings"},
    {"order-bundle-settings", "Order", "/orderBundlesVisualSettings", "", ""},
};

std::vector<int> OfferedBundles(Content& content, const OfferCatalog& catalog) {
  std::vector<int> ids;
  // Orders have no list of bundles in their own settings: the price tiers name them, which is why
  // the two paths of that catalog are empty.
  if (std::string(catalog.type) == "Order") {
    for (const auto& tier : ValueAt<json::array>(content.Settings(kTiers), "/tierPriceSettings")) {
      ids.push_back(ValueAt<int>(tier, "/bundleId"));
    }
    return ids;
  }
  for (const auto& entry :
       ValueAt<json::array>(content.Settings(catalog.settings), catalog.bundles)) {
    if (std::string(catalog.type) != "UserCategorization") {
      ids.push_back(ValueAt<int>(entry, catalog.id));
      continue;
    }
    for (const auto& chance : ValueAt<json::array>(entry, catalog.id)) {
      ids.push_back(ValueAt<int>(chance, "/id"));
    }
  }
  return ids;
}

bool HasLook(const json::value& database, const OfferCatalog& catalog, const json::value& visuals) {
  // The layout decides which list is searched, so a look that is only in the other list does not
  // count, nor does one among the fallback entries.
  const bool isNew = ValueAt<bool>(visuals, "/useNewLayout");
  const auto looks =
      ValueAt<json::array>(database, isNew ? "/newLayoutEntries" : "/oldLayoutEntries");
  return std::ranges::any_of(looks, [&](const json::value& look) {
    // The number alone is not enough: look 5 of type "Raffle" does not serve a "Progression"
    // bundle with visualId 5.
    return ValueAt<int>(look, "/visualsId") == ValueAt<int>(visuals, "/visualId") &&
           ValueAt<std::string>(look, "/bundleType") == catalog.type;
  });
}

void CheckCatalog(Content& content, const OfferCatalog& catalog, const std::set<int>& products) {
  const json::value settings = content.Settings(catalog.settings);
  const json::value database = content.Json(kLooks);
  std::map<int, json::value> visuals;
  for (const auto& entry : ValueAt<json::array>(settings, catalog.visuals)) {
    // Keyed by bundle, not by look; if a bundle has several entries, the last one wins.
    visuals[ValueAt<int>(entry, "/bundleId")] = ValueAt<json::value>(entry, "/visualSettings");
  }
  std::set<int> seen;
  for (const int id : OfferedBundles(content, catalog)) {
    const std::string bundle = "bundle " + std::to_string(id);
    // Of the ids 1, 1, 2 the second 1 is reported. A repeated id still goes through the checks
    // below, so its other faults are reported again too.
    if (!seen.insert(id).second) content.Report(catalog.settings, bundle + " is there twice");
    if (!products.contains(id)) content.Report(catalog.settings, bundle + " has no product");
    // The order matters: visuals[id] would insert an empty entry for an unknown id, so contains
    // has to come first.
    if (!visuals.contains(id) || !HasLook(database, catalog, visuals[id])) {
      content.Report(catalog.settings, bundle + " has no look");
    }
  }
  const json::value general = ValueAt<json::value>(settings, "/generalSettings");
  // as_object needs an object, so settings without this part are passed over. What counts is that
  // bundleDuration is present, not its value.
  if (general.is_object() && !general.as_object().contains("bundleDuration") &&
      !ValueAt<bool>(general, "/showOnInitialize")) {
    content.Report(catalog.settings,
                   "offers without a time have no badge: they must be shown at the start");
  }
}

void CheckLooks(Content& content) {
  const json::value database = content.Json(kLooks);
  // The fallback lists are walked as well, though HasLook does not accept their entries as the
  // look of a bundle.
  for (const char* list : {"/oldLayoutFallbackEntries", "/oldLayoutEntries",
                           "/newLayoutFallbackEntries", "/newLayoutEntries"}) {
    for (const auto& look : ValueAt<json::array>(database, list)) {
      for (const char* picture :
           {"/popupIllustration", "/shopIllustration", "/fulfillmentIllustration"}) {
        content.Need(kLooks, "sprite", ValueAt<std::string>(look, picture));
      }
      for (const char* skin :
           {"/popupBackground", "/shopBackgroundOutline", "/shopBackgroundGradient"}) {
        content.Need(kLooks, "skin", ValueAt<std::string>(look, skin));
      }
    }
  }
}

void CheckOffersForOrders(Content& content) {
  // Starting from 0 also catches a first price of 0 or less. Equal prices count as not rising.
  double last = 0;
  for (const auto& tier : ValueAt<json::array>(content.Settings(kTiers), "/tierPriceSettings")) {
    const double price = ValueAt<double>(tier, "/usdPrice");
    if (price <= last) content.Report(kTiers, "the prices do not rise");
    // Compares with the neighbour, not with the highest so far: 5, 3, 4 gives one report, for the
    // 3.
    last = price;
  }
  // Has to be complete before the rewards thrown in are compared with it, as an item that orders
  // ask for must not be given along with them.
  std::set<int> asked;
  for (const auto& item :
       ValueAt<json::array>(content.Settings(kPrices), "/bundleItemPriceSettings")) {
    asked.insert(ValueAt<int>(item, "/itemId"));
  }
  for (const auto& item :
       ValueAt<json::array>(content.Settings(kThrownIn), "/backfillRewardPriceSettings")) {
    const int id = ValueAt<int>(item, "/itemId");
    if (asked.contains(id)) {
      content.Report(kThrownIn, "orders ask for " + std::to_string(id) + " themselves");
    }
  }
}

}  // namespace

void CheckOffers(Content& content) {
  std::set<int> products;
  for (const auto& bundle : ValueAt<json::array>(content.Settings(kBundles), "/bundleSettings")) {
    const int id = ValueAt<int>(bundle, "/bundleId");
    // A repeated id is reported here and stays in the set once, so the catalogs still find its
    // product.
    if (!products.insert(id).second) {
      content.Report(kBundles, "bundle " + std::to_string(id) + " is there twice");
    }
  }
  for (const OfferCatalog& catalog : kCatalogs) CheckCatalog(content, catalog, products);
  CheckLooks(content);
  CheckOffersForOrders(content);
}
