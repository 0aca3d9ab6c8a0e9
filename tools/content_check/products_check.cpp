/*
 * Checks that products of the shop cost and pay something and can be shown. CheckProducts reads
 * the item ids, products and currency pictures once and hands them down. CheckProduct looks at
 * price, rewards and pictures of one product, while CheckDailyBundles follows the links from daily
 * bundle to bundle to product and from daily bundle to look. Rows are joined through Find, whose
 * null result stands for a broken link.
 */
#include <algorithm>
#include <string>

#include "checks.h"
#include "rewards.h"

namespace json = boost::json;

namespace {

constexpr char kProducts[] = "iap-settings";
constexpr char kBundles[] = "bundle-property-settings";
constexpr char kDailyBundles[] = "daily-bundle-settings";
constexpr char kPictures[] = "Databases/CurrencySpriteDatabase.json";
constexpr char kLooks[] = "Databases/DailyBundleVisualDatabase.json";

// Null when there is none.
json::value Find(const json::array& rows, std::string_view member, const json::value& wanted) {
  const auto found = std::ranges::find_if(rows, [&](const json::value& row) {
    // A row without the member gives a null pointer and is passed over, but the row itself has to
    // be an object.
    const auto* value = row.as_object().if_contains(member);
    return value && *value == wanted;
  });
  return found == rows.end() ? json::value() : *found;
}

bool HasPicture(const json::array& pictures, const json::value& currency) {
  const int amount = ValueAt<int>(currency, "/currencyAmount");
  return std::ranges::any_of(pictures, [&](const json::value& picture) {
    const int least = ValueAt<int>(picture, "/minAmount");
    const int most = ValueAt<int>(picture, "/maxAmount");
    // Both bounds are included, and -1 as the upper one means no limit: a row from 10 to -1 fits
    // 10 and 5000 but not 5.
    return ValueAt<int>(picture, "/currencyType") == ValueAt<int>(currency, "/currencyType") &&
           amount >= least && (most == -1 || amount <= most);
  });
}

void CheckProduct(Content& content, const json::value& product, const std::set<int>& items,
                  const json::array& pictures) {
  const auto id = ValueAt<std::string>(product, "/id");
  // A product without a price is reported as free too.
  if (ValueAt<double>(product, "/baseUsdPrice") <= 0) content.Report(kProducts, id + " is free");
  const auto rewards = ValueAt<json::array>(product, "/rewards");
  if (rewards.empty()) content.Report(kProducts, id + " pays nothing");
  for (const json::value& reward : rewards) {
    if (!PaysSomething(reward, items)) {
      content.Report(kProducts, id + " pays what there is not: " + json::serialize(reward));
    }
    const auto currency = ValueAt<json::value>(reward, "/currencyReward");
    // A reward of another sort, such as an item, has no currency object and needs no picture here.
    if (currency.is_object() && !HasPicture(pictures, currency)) {
      content.Report(kPictures, "no picture for " + json::serialize(currency));
    }
  }
  // A pack of currency needs a picture under its own product id, besides the one for the amount it
  // pays. A single pack can therefore be reported twice.
  const bool isPack = id.find(".hardcurrency.") != std::string::npos;
  if (isPack && Find(pictures, "id", json::value(id)).is_null()) {
    content.Report(kPictures, "no picture for " + id);
  }
}

void CheckDailyBundles(Content& content, const json::array& products) {
  const auto bundles = ValueAt<json::array>(content.Settings(kBundles), "/bundleSettings");
  for (const json::value& bundle : bundles) {
    const auto product = ValueAt<std::string>(bundle, "/productId");
    content.Need(kBundles, "text", ValueAt<std::string>(bundle, "/localization"));
    if (Find(products, "id", json::value(product)).is_null()) {
      content.Report(kBundles, "there is no product " + product);
    }
  }
  const auto looks = ValueAt<json::array>(content.Json(kLooks), "/entries");
  for (const json::value& look : looks) {
    for (const char* picture : {"/shopIllustration", "/fulfillmentIllustration"}) {
      content.Need(kLooks, "sprite", ValueAt<std::string>(look, picture));
    }
  }
  const json::value daily = content.Settings(kDailyBundles);
  for (const json::value& bundle : ValueAt<json::array>(daily, "/dailyBundleSettings")) {
    // Wrapped in a json::value because Find compares whole JSON values.
    const json::value id = ValueAt<int>(bundle, "/bundleId");
    const json::value look = ValueAt<int>(bundle, "/visualSettings/visualId");
    // Both links must hold: the bundle has to be among the bundle properties and the look in the
    // database. The report is the same for either, so it prints the whole entry.
    if (!Find(bundles, "bundleId", id).is_null() && !Find(looks, "visualsId", look).is_null()) {
      continue;
    }
    content.Report(kDailyBundles, "no product or no look for " + json::serialize(bundle));
  }
}

}  // namespace

void CheckProducts(Content& content) {
  const std::set<int> items = IdsOfMainBoard(content);
  const auto products = ValueAt<json::array>(content.Settings(kProducts), "/values");
  const auto pictures = ValueAt<json::array>(content.Json(kPictures), "/entries");
  // Products come before the sprites of the pictures and the daily bundles, which sets the order
  // of the reports.
  for (const json::value& product : products) CheckProduct(content, product, items, pictures);
  for (const json::value& picture : pictures) {
    content.Need(kPictures, "sprite", ValueAt<std::string>(picture, "/sprite"));
  }
  CheckDailyBundles(content, products);
}
