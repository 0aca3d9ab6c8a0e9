/*
 * Checks that orders can be fulfilled and that what they wait for exists. The constructor of
 * OrdersCheck collects the known items, characters and quests, and the three public checks compare
 * the settings with these tables. Written orders come in groups, in a pool and as special orders;
 * all three go through CheckOrders and share one set of ids. CheckPrices and CheckNeighbours need
 * only the tables, not the written orders.
 */
#include <map>
#include <set>

#include "checks.h"
#include "json_values.h"

namespace json = boost::json;

namespace {

constexpr char kOrderScript[] = "rigged-order-settings";
constexpr char kSpecialOrders[] = "special-order-settings";
constexpr int kFirstOrderItemType = 5;  // the four kinds of drops that generated orders ask for
constexpr int kLastOrderItemType = 8;

class OrdersCheck {
 public:
  explicit OrdersCheck(Content& content) : content_(content) {
    for (const json::value& item : List(Member(content.Settings("board-item-settings"), "items"))) {
      itemTypes_[Whole(item, "id")] = Whole(item, "itemType");
    }
    const json::value characters = content.Json("Databases/CharactersDatabase.json");
    for (const json::value& character : List(Member(characters, "entries"))) {
      // Kept as serialized JSON, quotes included; CheckCharacter must serialize the name it looks
      // for in the same way or nothing would match.
      characters_.insert(json::serialize(Member(character, "name")));
    }
    for (const json::value& quest : List(Member(content.Settings("quest-settings"), "quests"))) {
      // Requirements name a quest by its uid, not by its id.
      quests_.insert(Whole(quest, "uid"));
    }
  }

  void CheckWrittenOrders() {
    const json::value script = content_.Settings(kOrderScript);
    std::set<int> groups;
    for (const json::value& group : List(Member(script, "riggedOrders"))) {
      const int id = Whole(group, "groupId");
      groups.insert(id);
      CheckRequirements(std::string(kOrderScript) + ", group " + std::to_string(id), group);
      CheckOrders(kOrderScript, Member(group, "orders"));
    }
    CheckOrders(kOrderScript, Member(script, "poolOrders"));
    CheckOrders(kSpecialOrders, Member(content_.Settings(kSpecialOrders), "specialOrders"));

    // Comes after the loop because groups has to be complete: with group 1 alone, a requirement of
    // 2 is never met.
    if (!groups.contains(Whole(content_.Settings("order-config-settings"), "minPoolRequirement"))) {
      content_.Report("order-config-settings",
                      "generated orders wait for a group that is not there");
    }
  }

  void CheckPrices() {
    const json::value prices = Member(content_.Settings("order-item-price-settings"), "prices");
    for (const auto& [id, type] : itemTypes_) {
      // Items of other types need no price, as generated orders do not ask for them. Both ends of
      // the range are included.
      if (type < kFirstOrderItemType || type > kLastOrderItemType) continue;
      // Prices are members named by the item's id, as in {"101001": 9}, so the number has to
      // become text first. A price of 0 counts as none.
      if (Whole(prices, std::to_string(id)) > 0) continue;
      content_.Report("order-item-price-settings", "item " + std::to_string(id) + " has no price");
    }
  }

  void CheckNeighbours() {
    const json::value settings = content_.Settings("order-portrait-view-settings");
    for (const json::value& name : List(Member(settings, "fallbackCharacterPortraits"))) {
      CheckCharacter("order-portrait-view-settings", name);
    }
  }

 private:
  static int Whole(const json::value& value, std::string_view name) {
    return static_cast<int>(Number(Member(value, name)));
  }

  void CheckOrders(const std::string& file, const json::value& orders) {
    for (const json::value& order : List(orders)) {
      const std::string where = file + ", order " + std::to_string(Whole(order, "id"));
      // A delivered order drops every saved one with its id, of whatever kind.
      if (!orderIds_.insert(Whole(order, "id")).second) content_.Report(where, "its id is taken");
      CheckRequirements(where, order);
      // The character is optional: an order without one is fine, but one that is named must exist.
      if (!Member(order, "characterId").is_null())
        CheckCharacter(where, Member(order, "characterId"));

      const json::array items = List(Member(order, "itemObjectives"));
      // Repeats count: the same item four times is too many. The items are still looked up one by
      // one after this report.
      if (items.empty() || items.size() > 3) content_.Report(where, "must ask for 1 to 3 items");
      for (const json::value& item : items) {
        if (itemTypes_.contains(static_cast<int>(Number(item)))) continue;
        content_.Report(where, "there is no item " + json::serialize(item));
      }
    }
  }

  void CheckRequirements(const std::string& where, const json::value& waiting) {
    for (const json::value& requirement : List(Member(waiting, "requirements"))) {
      // For other types the value is not the number of a quest, so they are passed over.
      if (Member(requirement, "requirementType") != "QuestCompleted") continue;
      const int quest = Whole(requirement, "requirementValue");
      if (quests_.contains(quest)) continue;
      content_.Report(where, "no quest has the number " + std::to_string(quest));
    }
  }

  void CheckCharacter(const std::string& where, const json::value& name) {
    if (characters_.contains(json::serialize(name))) return;
    content_.Report(where, "there is no character " + json::serialize(name));
  }

  Content& content_;
  std::map<int, int> itemTypes_;
  std::set<std::string> characters_;
  std::set<int> quests_;  // their numbers
  // Spans groups, pool and special orders, and is never cleared: a second run of
  // CheckWrittenOrders on the same object would find every id taken.
  std::set<int> orderIds_;
};

}  // namespace

void CheckOrders(Content& content) {
  OrdersCheck check(content);
  check.CheckWrittenOrders();
  check.CheckPrices();
  check.CheckNeighbours();
}
