// What single items cost in the shop: in the flash sale, from under the counter, with an order, and
// in all gems.
#include <array>

#include "item_table.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

// The place in the list is the level minus one. Its length is also the highest level that counts
// as a product, and the last one in OfferLevels, so a longer list puts more levels on offer.
constexpr std::array kGemsForLevel = {1, 1, 2, 4, 7, 12, 20, 35};
constexpr std::array kGemsForPart = {5, 9, 17};  // of a generator

constexpr int kLowestLevelOnSale = 4;
constexpr int kHighestLevelForAd = 5;
constexpr int kHighestPartForAd = 2;

// Every kind that ends in "Drop" counts, SpecialDrop too; MakeSales sorts that one out where it
// must not be sold.
bool IsProduct(const ItemRow& item) {
  return item.kind.ends_with("Drop") && item.Has("price") &&
         item.level <= std::ssize(kGemsForLevel);
}
bool IsPart(const ItemRow& item) {
  return item.kind == "Source" && item.level <= std::ssize(kGemsForPart);
}
// Ask only for items that pass IsProduct or IsPart: these keep the level within the list, and
// beyond its end at() throws.
int WorthOf(const ItemRow& item) {
  return IsPart(item) ? kGemsForPart.at(item.level - 1) : kGemsForLevel.at(item.level - 1);
}

// Three times what an order pays for it.
json::object FlashSalePrice(const ItemRow& item) {
  // Parts cost the gems of the list, products coins by their own price: one that pays 40 costs
  // 120.
  const json::object price =
      IsPart(item)
          ? json::object{{"currencyType", "Hard"}, {"currencyAmount", WorthOf(item)}}
          : json::object{{"currencyType", "Soft"}, {"currencyAmount", 3 * item.Whole("price")}};
  return {{"itemId", item.id},
          {"purchasable", {{"price", json::array{price}}, {"costType", "Currency"}}}};
}

// The two lists name the item by different members, hence the parameter. With 5 as the highest
// level for an ad, a product of level 5 is "AdOrHC" at 7 gems and one of level 6 is "HC" at 12.
// The gems are written either way.
json::object Treasure(const char* member, const ItemRow& item, int highestLevelForAd) {
  return {{member, item.id},
          {"costType", item.level <= highestLevelForAd ? "AdOrHC" : "HC"},
          {"currencyAmount", WorthOf(item)}};
}

// Often one or two levels lower than what he wants.
json::array OfferLevels(int lowest) {
  constexpr std::array kChances = {0.5, 0.35, 0.15};
  json::array levels;
  for (int level = lowest; level <= std::ssize(kGemsForLevel); ++level) {
    json::array choices;
    // Nothing is lowered below the lowest level. From 4 on, level 4 has only the choice 0, level 5
    // has 0 and 1, and from level 6 on there are all three. The chances are written as they stand,
    // so they add up to 1 only where all three are there.
    for (int lowerBy = 0; lowerBy < std::ssize(kChances) && level - lowerBy >= lowest; ++lowerBy) {
      choices.push_back({{"lowerBy", lowerBy}, {"chance", kChances.at(lowerBy)}});
    }
    levels.push_back({{"level", level}, {"levelDecreaseSettings", choices}});
  }
  return levels;
}

// Four things that orders ask for, for coins, and two parts of generators, for gems.
json::object FlashSale() {
  json::array slots;
  for (const bool isPart : {false, false, false, true, false, true}) {
    // The size is read before the slot is added, so the slots count from 1 to 6.
    slots.push_back({{"slot", slots.size() + 1},
                     {"costType", "Currency"},
                     {"currencyType", isPart ? "Hard" : "Soft"},
                     {"itemCategory", isPart ? "SourceItem" : "QuestItem"},
                     {"amount", 1}});
  }
  return {{"flashSale", slots}, {"flashSaleOfferLevelSettings", OfferLevels(kLowestLevelOnSale)}};
}

}  // namespace

void MakeSales(const Workshop& workshop) {
  const std::vector<ItemRow> items = ReadItemTable(workshop);
  json::array prices, chart, orderItems, parts, offered;
  for (const ItemRow& item : items) {
    if (!IsProduct(item) && !IsPart(item)) continue;
    chart.push_back({{"itemId", item.id}, {"baseItemGemPrice", WorthOf(item)}});
    // Parts are on sale at every level, products only from level 4 on. The chart above has them
    // all.
    if (IsPart(item) || item.level >= kLowestLevelOnSale) prices.push_back(FlashSalePrice(item));
    // What a lent generator makes is taken back with it, so nobody sells it with an order.
    if (IsProduct(item) && item.kind != "SpecialDrop") {
      offered.push_back({{"itemId", item.id}, {"hcPrice", WorthOf(item)}});
    }
    if (IsProduct(item)) orderItems.push_back(Treasure("itemId", item, kHighestLevelForAd));
    // The rest is done once for a family of products, at its first level, or each part would be
    // listed again for every level.
    if (!IsProduct(item) || item.level > 1) continue;
    for (const ItemRow& part : items) {
      // The generator that drops the product is found by its family number as text, so droppedBy
      // must be exactly that number.
      if (!IsPart(part) || std::to_string(part.family) != item.droppedBy) continue;
      json::object offer = Treasure("rewardId", part, kHighestPartForAd);
      // The family is that of the product, not of the part: it ties the part to the things its
      // generator makes.
      offer["itemFamily"] = item.family;
      parts.push_back(offer);
    }
  }
  // The hand-written members stay, but these four are always replaced by what is made here.
  json::object treasure = workshop.HandWritten("treasure.json").as_object();
  treasure["itemRewardSettings"] = orderItems;
  treasure["giftRewardSettings"] = parts;
  treasure["adOfferLevelSettings"] = OfferLevels(1);
  treasure["hcOfferLevelSettings"] = OfferLevels(1);

  workshop.WriteSettings("flash-sale-settings", FlashSale());
  workshop.WriteSettings("flash-sale-price-settings", json::object{{"flashSalePrices", prices}});
  workshop.WriteSettings("random-rewards-settings", treasure);
  workshop.WriteSettings("order-bundle-item-reward-settings",
                         json::object{{"bundleItemPriceSettings", offered}});
  workshop.WriteSettings("economy-chart-settings", json::object{{"economyChartSettings", chart}});
}
