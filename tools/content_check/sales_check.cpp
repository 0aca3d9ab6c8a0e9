/*
 * Checks that the shop has something to sell and a place to sell it. CheckSales reads the board's
 * items once and hands them to the daily and flash sale checks, while the treasure and section
 * checks go by settings of their own. Problems are passed to content.Report and the checks go on,
 * so one run can name several.
 */
#include <algorithm>
#include <set>
#include <string>

#include "checks.h"
#include "economy/shop/shop_section.h"
#include "value_at.h"

namespace json = boost::json;

namespace {

constexpr char kDailySale[] = "daily-sale-settings";
constexpr char kFlashSale[] = "flash-sale-settings";
constexpr char kTreasure[] = "random-rewards-settings";
constexpr char kLayout[] = "shop-layout-settings";

// What a product of each level or a part of a generator is, as the game sees it.
struct Item {
  int id;
  bool isSource;
};

std::vector<Item> Items(Content& content) {
  std::vector<Item> items;
  for (const auto& item : ValueAt<json::array>(content.Settings("board-item-settings"), "/items")) {
    // The type may stand as a name or as a number: "Source" and 0 both mark a source, and other
    // values don't.
    const json::value type = ValueAt<json::value>(item, "/itemType");
    items.push_back({ValueAt<int>(item, "/id"), type == "Source" || type == 0});
  }
  return items;
}

void CheckDailySale(Content& content, const std::vector<Item>& items) {
  for (const auto& offer : ValueAt<json::array>(content.Settings(kDailySale), "/dailySaleItems")) {
    const int id = ValueAt<int>(offer, "/id");
    if (std::ranges::count(items, id, &Item::id) == 0) {
      content.Report(kDailySale, "there is no item " + std::to_string(id));
    }
  }
}

// Each slot takes one thing away from the others.
void CheckFlashSale(Content& content, const std::vector<Item>& items) {
  const auto prices =
      ValueAt<json::array>(content.Settings("flash-sale-price-settings"), "/flashSalePrices");
  const auto slots = ValueAt<json::array>(content.Settings(kFlashSale), "/flashSale");
  std::set<int> taken;
  // Slots are sought by number, not by position. With slots 1, 2, 3 and 5 the list has four
  // entries, so 1 to 4 are sought and slot 4 is missing.
  for (size_t number = 1; number <= slots.size(); ++number) {
    const auto slot = std::ranges::find_if(slots, [&](const json::value& each) {
      return ValueAt<int>(each, "/slot") == static_cast<int>(number);
    });
    const std::string name = "slot " + std::to_string(number);
    if (slot == slots.end()) {
      content.Report(kFlashSale, name + " is missing");
      continue;
    }
    const auto category = ValueAt<json::value>(*slot, "/itemCategory");
    // A category other than "SourceItem" or 1 asks for an item that is not a source.
    const bool wantsSource = category == "SourceItem" || category == 1;
    const auto currency = ValueAt<json::value>(*slot, "/currencyType");
    // A price fits if its item is not taken yet, is on the board and is of the wanted kind. A slot
    // without a currency accepts whatever currency is asked; otherwise the first entry of the
    // price list must match it.
    const auto fits = [&](const json::value& price) {
      const int id = ValueAt<int>(price, "/itemId");
      const auto item = std::ranges::find(items, id, &Item::id);
      const auto asked = ValueAt<json::value>(price, "/purchasable/price/0/currencyType");
      return !taken.contains(id) && item != items.end() && item->isSource == wantsSource &&
             (currency.is_null() || asked == currency);
    };
    // The first fit in the order of the prices wins, and slots choose by rising number. What slot
    // 2 takes is gone when slot 3 looks.
    const auto found = std::ranges::find_if(prices, fits);
    if (found == prices.end()) {
      content.Report(kFlashSale, name + " cannot be filled");
    } else {
      taken.insert(ValueAt<int>(*found, "/itemId"));
    }
  }
}

// A level that is missing would count as the highest.
void CheckTreasure(Content& content) {
  constexpr int kHighestLevel = 8;
  const json::value settings = content.Settings(kTreasure);
  // Both lists must hold levels 1 to 8, in whatever order; the list's path goes into the message
  // to tell them apart.
  for (const char* list : {"/adOfferLevelSettings", "/hcOfferLevelSettings"}) {
    const auto levels = ValueAt<json::array>(settings, list);
    for (int level = 1; level <= kHighestLevel; ++level) {
      const auto isLevel = [&](const json::value& each) {
        return ValueAt<int>(each, "/level") == level;
      };
      if (std::ranges::any_of(levels, isLevel)) continue;
      content.Report(kTreasure, std::string(list) + " lacks level " + std::to_string(level));
    }
  }
  if (ValueAt<json::array>(settings, "/hcRewardSettings/rewards").empty()) {
    content.Report(kTreasure, "no amount of gems");
  }
}

// Without a place in the shop a section never opens.
void CheckSections(Content& content) {
  const json::value layout = content.Settings(kLayout);
  const auto places = ValueAt<json::array>(layout, "/shopLayoutSettings");
  // The names come from EnumNames, and a place counts only if its "section" is spelled in just the
  // same way.
  for (const EnumName& section : EnumNames<ShopSection>::all) {
    const auto isIts = [&](const json::value& place) {
      return ValueAt<std::string>(place, "/section") == section.name;
    };
    if (std::ranges::any_of(places, isIts)) continue;
    content.Report(kLayout, "there is no place for " + std::string(section.name));
  }
}

}  // namespace

void CheckSales(Content& content) {
  const std::vector<Item> items = Items(content);
  CheckDailySale(content, items);
  CheckFlashSale(content, items);
  CheckTreasure(content);
  CheckSections(content);
}
