// What orders pay for each item, and the line that a card without a portrait shows for it.
#include "item_table.h"
#include "toolkit/languages.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

// The names of the items, as orders ask for them.
json::object OrderLines(const json::object& catalog, const std::vector<ItemRow>& items) {
  json::object lines;
  for (const ItemRow& item : items) {
    const std::string id = std::to_string(item.id);
    const json::value* name = catalog.if_contains("Main/item_" + id + "_name");
    if (name && item.kind.ends_with("Drop")) lines["Main/order_action_" + id] = *name;
  }
  return lines;
}

}  // namespace

void MakeOrderPrices(const Workshop& workshop) {
  const std::vector<ItemRow> items = ReadItemTable(workshop);
  json::object prices, english;
  for (const ItemRow& item : items) {
    const std::string id = std::to_string(item.id);
    if (item.Has("price")) prices[id] = item.Whole("price");
    english["Main/item_" + id + "_name"] = item.name;
  }
  workshop.WriteSettings("order-item-price-settings", json::object{{"prices", prices}});
  workshop.WriteTexts("en", "order_items", OrderLines(english, items));
  for (const LanguageInfo& language : kLanguages) {
    const std::string name = std::string(language.texts);
    const std::string catalog = "../Texts/" + name + "/catalog.json";
    if (!workshop.Has(catalog)) continue;
    workshop.WriteTexts(name, "order_items",
                        OrderLines(workshop.HandWritten(catalog).as_object(), items));
  }
}
