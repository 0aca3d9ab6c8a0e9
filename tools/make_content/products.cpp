// What the shop sells for real money: prices, contents and looks. A product that was ever sold
// stays in the table, for a purchase may still be on its way.
#include <stdexcept>

#include "item_table.h"
#include "options/game_global_settings.h"
#include "rewards.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

using Row = CsvTable::Row;

constexpr int kMidnight = 0;
// One limit goes out for all daily bundles together; the number in the column "a day" is not read.
constexpr int kOfEachBundleADay = 2;

// Products, packs and bundles all get the id from here, so that a productId finds its product. The
// brackets join the dot to a std::string first, which works even if the bundle name is a plain
// character array.
std::string IdOf(const Row& row) {
  return GameGlobalSettings::AppBundleInfoSettings::APP_BUNDLE + ("." + row.at("product"));
}

json::object Product(const Row& row, const std::vector<ItemRow>& items) {
  json::array rewards;
  try {
    // ReadRewards is handed just the cell and the items, so the name of the product is added to
    // its message here.
    rewards = ReadRewards(row.at("pays"), items);
  } catch (const std::runtime_error& error) {
    throw std::runtime_error("products.csv, " + row.at("product") + ": " + error.what());
  }
  return {{"id", IdOf(row)},
          {"baseUsdPrice", std::stod(row.at("usd"))},
          {"consumable", true},
          {"visible", true},
          {"rewards", rewards}};
}

// Any other tag, or an empty one, leaves promoTagId out instead of writing a number for "none".
void AddTag(const Row& row, json::object& settings) {
  const std::string& tag = row.at("tag");
  if (tag == "popular") settings["promoTagId"] = 0;
  if (tag == "best value") settings["promoTagId"] = 1;
}

}  // namespace

// Each row becomes a product, also one that is no longer offered in a pack or a bundle. The start
// of its name then decides whether it is listed as a pack, as a bundle or as neither.
void MakeProducts(const Workshop& workshop) {
  const std::vector<ItemRow> items = ReadItemTable(workshop);
  json::array products, packs, bundles, dailyBundles, looks;
  json::object english;
  for (const Row& row : workshop.Table("products.csv").Rows()) {
    products.push_back(Product(row, items));
    const int number = std::stoi(row.at("number"));
    if (row.at("product").starts_with("hardcurrency.")) {
      json::object pack = {{"id", number}, {"productId", IdOf(row)}};
      AddTag(row, pack);
      packs.push_back(pack);
    }
    if (!row.at("product").starts_with("bundle.")) continue;

    const std::string& look = row.at("look");
    // The text is keyed by the look and not by the product: bundles with the same look share one
    // name, and the last row sets it.
    const std::string term = "Main/bundle_" + look;
    english[term] = row.at("name");
    bundles.push_back({{"bundleId", number},
                       {"localization", term},
                       {"productId", IdOf(row)},
                       {"fakeProductId", ""}});
    // An empty cell keeps the bundle and its text, but leaves it out of the daily offers and their
    // pictures.
    if (row.at("a day").empty()) continue;
    // The row's number ties the lists together: visualId here has to equal visualsId in the entry
    // of the visual database below.
    json::object visuals = {{"visualId", number}};
    AddTag(row, visuals);
    dailyBundles.push_back({{"bundleId", number}, {"visualSettings", visuals}});
    looks.push_back({{"visualsId", number},
                     {"shopIllustration", "bundle-" + look},
                     {"shopBackgroundOutline", "offer-" + look + "-edge"},
                     {"shopBackgroundGradient", "offer-" + look},
                     {"fulfillmentIllustration", "bundle-" + look}});
  }
  workshop.WriteSettings("iap-settings", json::object{{"values", products}});
  workshop.WriteSettings("hard-currency-pack-settings", json::object{{"hcPackSettings", packs}});
  workshop.WriteSettings("bundle-property-settings", json::object{{"bundleSettings", bundles}});
  workshop.WriteSettings("daily-bundle-settings",
                         json::object{{"dailyBundleSettings", dailyBundles},
                                      {"resetSettings", {{"resetType", kMidnight}}},
                                      {"maxBundleAmount", kOfEachBundleADay}});
  workshop.Write("Databases/DailyBundleVisualDatabase.json",
                 json::serialize(json::object{{"entries", looks}}));
  workshop.WriteTexts("en", "products", english);
}
