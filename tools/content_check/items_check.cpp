/*
 * Checks the item catalogs: ids, families, pictures, texts, chances and fixed drops. CatalogCheck
 * first loads a whole catalog by id and then examines each item, so an item may refer to one that
 * stands further down. The main catalog also serves to check the settings of special item kinds,
 * while each file under Settings/Catalogs is checked against its own items alone.
 */
#include <cmath>
#include <map>
#include <set>

#include "checks.h"
#include "json_values.h"

namespace json = boost::json;

namespace {

constexpr char kMainCatalog[] = "Settings/Remote/board-item-settings.json";

// Members that name an item, or a list of items, in catalogs and in the settings of item kinds.
const std::set<std::string_view> kItemMembers = {
    "dropId",     "nextItemId",   "droppedItemOnDestroy", "itemId",  "id", "item", "expireItem",
    "randomItem", "exampleItems", "deliverableSources",   "sourceId"};

constexpr const char* kKindSettings[] = {
    "bubble-settings",          "cobweb-price-settings",        "deliverable-source-settings",
    "infinite-energy-settings", "mirror-item-settings",         "rigged-item-settings",
    "source-refresh-settings",  "source-reward-popup-settings", "surprise-box-settings"};

class CatalogCheck {
 public:
  CatalogCheck(Content& content, std::string file) : content_(content), file_(std::move(file)) {
    for (const json::value& item : List(Member(content.Json(file_), "items"))) {
      const int id = static_cast<int>(Number(Member(item, "id")));
      // The first of two items with the same id is kept and checked; the second is only reported.
      if (!items_.emplace(id, item).second) Report(id, "stands twice");
    }
  }

  void CheckItems() {
    for (const auto& [id, item] : items_) {
      CheckIds(file_, "", item);
      CheckFamily(id, item);
      CheckLooks(id, item);
      CheckChances(id, Member(item, "manualSource"));
      CheckChances(id, Member(item, "autoSource"));
      CheckFixedDrops(id, item);
    }
  }

  // Walks through a value of any depth. A list passes its own name on to its elements, so the 8 in
  // "exampleItems": [200002, 8] is checked as an item, while an object gives each member its own
  // key. A value that is not a number is looked up as item 0.
  void CheckIds(const std::string& file, std::string_view name, const json::value& value) {
    if (const auto* list = value.if_array()) {
      for (const json::value& element : *list) CheckIds(file, name, element);
    } else if (const auto* object = value.if_object()) {
      for (const auto& [key, member] : *object) CheckIds(file, key, member);
    } else if (kItemMembers.contains(name) && !items_.contains(static_cast<int>(Number(value)))) {
      content_.Report(file, "there is no item " + json::serialize(value));
    }
  }

 private:
  void Report(int id, const std::string& what) {
    content_.Report(file_, "item " + std::to_string(id) + " " + what);
  }

  void CheckFamily(int id, const json::value& item) {
    // The last three digits of an id count the steps within a family, from 0. Item 200002 needs
    // 200001 before it and must have level 3; 200000 begins its family and has level 1.
    if (id % 1000 > 0 && !items_.contains(id - 1)) Report(id, "follows a gap in its family");
    if (Number(Member(item, "level")) != id % 1000 + 1) Report(id, "has another level than its id");
  }

  void CheckLooks(int id, const json::value& item) {
    const std::string number = std::to_string(id);
    content_.Need(file_, "sprite", "Item-" + number);
    if (!Member(item, "chest").is_null()) content_.Need(file_, "sprite", "OpenChest-" + number);
    content_.Need(file_, "text", "Main/item_" + number + "_name");
    // A family shares one category text: 200002 / 1000 gives item_category_200.
    content_.Need(file_, "text", "Main/item_category_" + std::to_string(id / 1000));
  }

  void CheckChances(int id, const json::value& source) {
    if (source.is_null()) return;
    double sum = 0;
    for (const json::value& drop : List(Member(source, "droppableItems"))) {
      sum += Number(Member(drop, "dropRate"));
    }
    // The tolerance allows for rounded decimals. A source that lists no drops adds up to 0 and is
    // reported too.
    if (std::abs(sum - 1) > 0.001) Report(id, "has chances that do not add up to 1");
  }

  void CheckFixedDrops(int id, const json::value& item) {
    double fixed = 0;
    for (const json::value& drop : List(Member(Member(item, "chest"), "forcedDrops"))) {
      fixed += Number(Member(drop, "amount"));
    }
    // Missing members count as 0, so an item without a chest passes. Three fixed drops with two
    // taps per recharge are reported, as are fixed drops without a manual source.
    if (fixed > Number(Member(Member(item, "manualSource"), "dropsPerRecharge"))) {
      Report(id, "has more fixed drops than taps");
    }
  }

  Content& content_;
  std::string file_;
  std::map<int, json::value> items_;
};

}  // namespace

void CheckItems(Content& content) {
  CatalogCheck mainBoard(content, kMainCatalog);
  mainBoard.CheckItems();
  // These settings contain no items of their own, only references, so just their ids are looked up
  // in the main catalog.
  for (const std::string name : kKindSettings) {
    mainBoard.CheckIds("Settings/Remote/" + name + ".json", "", content.Settings(name));
  }
  for (const std::string& file : content.Files(".json")) {
    if (file.starts_with("Settings/Catalogs/")) CatalogCheck(content, file).CheckItems();
  }
}
