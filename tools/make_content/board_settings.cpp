/*
 * Turns two tables into settings: board.csv into the board a player starts with, and the sell
 * column of the items into one price for each level. Cells and prices are checked on the way, and
 * a bad one throws with its place in the table. Each object is built in full before its file is
 * written.
 */
#include <map>
#include <stdexcept>

#include "item_table.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

// An empty cell means none and gives -1. Anything but digits throws, a minus sign included, so -1
// can't come from the table itself.
int NumberInCell(const CsvTable::Row& cell, const std::string& column) {
  const std::string& text = cell.at(column);
  if (text.empty()) return -1;
  if (text.find_first_not_of("0123456789") == std::string::npos) return std::stoi(text);
  throw std::runtime_error("board.csv: cell " + cell.at("cell") + " has no number as " + column);
}

json::object FirstItem(const CsvTable::Row& cell, int entryPos) {
  const bool isHidden = cell.at("state") == "hidden";
  // A hidden cell says in its then column what it turns into, and that must be open or cobweb as
  // well.
  const std::string& state = cell.at(isHidden ? "then" : "state");
  if (state != "open" && state != "cobweb") {
    throw std::runtime_error("board.csv: cell " + cell.at("cell") + " is neither open nor cobweb");
  }
  // Rows must be numbered 1, 2, 3 without gaps: if 3 follows 1, entryPos is 2 and this throws.
  if (NumberInCell(cell, "cell") != entryPos) {
    throw std::runtime_error("board.csv: cell " + cell.at("cell") + " is out of its order");
  }
  const int id = NumberInCell(cell, "id");
  return {{"entryPos", entryPos},
          {"id", id},
          {"isLocked", state == "cobweb"},
          {"isHidden", isHidden},
          {"hiddenItemId", isHidden ? NumberInCell(cell, "shows") : -1},
          {"hasItem", id >= 0}};
}

json::object FirstBoard(const Workshop& workshop) {
  json::array items;
  for (const CsvTable::Row& cell : workshop.Table("board.csv").Rows()) {
    items.push_back(FirstItem(cell, static_cast<int>(items.size()) + 1));
  }
  return {{"items", items}};
}

// All items of a level sell for the same.
json::object SalePrices(const Workshop& workshop) {
  std::map<int, int> byLevel;
  for (const ItemRow& item : ReadItemTable(workshop)) {
    if (!item.Has("sell")) continue;
    // emplace keeps a price that is already there, so the first item of a level sets it and later
    // ones are compared with it.
    const int price = byLevel.emplace(item.level, item.Whole("sell")).first->second;
    if (price == item.Whole("sell")) continue;
    throw std::runtime_error("items.csv, " + item.name + ": all items of its level sell for " +
                             std::to_string(price));
  }
  json::array prices;
  // The map is sorted, so prices come out by rising level whatever the order of the items.
  for (const auto& [level, price] : byLevel) {
    prices.push_back(json::object{{"level", level}, {"basePrice", price}});
  }
  return {{"salePrices", prices}};
}

}  // namespace

void MakeBoardSettings(const Workshop& workshop) {
  workshop.WriteSettings("first-board-settings", FirstBoard(workshop));
  workshop.WriteSettings("item-sale-price-settings", SalePrices(workshop));
}
