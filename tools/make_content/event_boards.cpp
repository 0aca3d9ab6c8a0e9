// The Attic: its numbers stand in attic.json, its rows in attic.csv, its things among the items.
#include "item_table.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

constexpr int kColumns = 7;

// Rows marked "again" come back, from the first, for as long as the board moves.
void AddRows(const Workshop& workshop, json::object& participation) {
  const std::vector<ItemRow> items = ReadItemTable(workshop);
  json::array first, again, later;
  for (const CsvTable::Row& row : workshop.Table("attic.csv").Rows()) {
    for (int column = 1; column <= kColumns; ++column) {
      const std::string& name = row.at(std::to_string(column));
      const int id = name.empty() ? 0 : ItemNamed(items, name);
      first.push_back({{"id", id}, {"hasItem", id != 0}});
      // Of these only the id counts, and saves hold a copy of them all.
      if (row.at("where") == "again") again.push_back({{"id", id}});
    }
  }
  json::object& scrolling = participation["scrollingCatalogSettings"].as_object();
  size_t cells = 0;
  for (const json::value& move : scrolling["scrollingConfiguration"].as_array()) {
    cells += kColumns * move.at("scrollingRowAmount").as_int64();
  }
  while (later.size() < cells) later.push_back(again[later.size() % again.size()]);
  participation["firstBoardSettings"] = {{"items", first}};
  scrolling["scrollingItemSettings"] = {{"items", later}};
}

}  // namespace

void MakeEventBoards(const Workshop& workshop) {
  json::object balance = workshop.HandWritten("attic.json").as_object();
  json::object& participation = balance["participationSettings"].as_object();
  participation["boardItemsSettings"] = {{"items", AtticItems(workshop)}};
  AddRows(workshop, participation);
  workshop.WriteSettings("live-ops-balance-catalog-settings-2000",
                         {{"entries", json::array{balance}}});
}
