// What orders pay for each item, and the line that a card without a portrait shows for it.
#include "item_table.h"
#include "workshop.h"

namespace json = boost::json;

void MakeOrderPrices(const Workshop& workshop) {
  const json::value portugueseNames = workshop.HandWritten("../Texts/pt/catalog.json");
  json::object prices, english, portuguese;
  for (const ItemRow& item : ReadItemTable(workshop)) {
    const std::string id = std::to_string(item.id);
    if (item.Has("price")) prices[id] = item.Whole("price");
    if (!item.kind.ends_with("Drop")) continue;

    const std::string term = "Main/order_action_" + id;
    english[term] = item.name;
    const json::value* name = portugueseNames.as_object().if_contains("Main/item_" + id + "_name");
    if (name) portuguese[term] = *name;
  }
  workshop.WriteSettings("order-item-price-settings", json::object{{"prices", prices}});
  workshop.WriteTexts("en", "order_items", english);
  workshop.WriteTexts("pt", "order_items", portuguese);
}
