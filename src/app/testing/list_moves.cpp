/*
 * Turns the ids of the built board-item settings into a one-section encyclopedia asset that pays
 * one Hard per entry, and keeps them in file order for Items(). Read() raises the board-change
 * event by hand, and Find() discovers an item before it unlocks it.
 */
#include "app/testing/list_moves.h"

#include <boost/json.hpp>
#include <fstream>

#include "app/testing/test_game.h"
#include "board/active_board.h"
#include "board/discovery/item_discovery_tracker.h"

ListMoves::ListMoves(TestGame& game) : game_(game) {
  std::ifstream file("build/assets/Settings/Remote/board-item-settings.json");
  std::string entries;
  const boost::json::value board = boost::json::parse(file);
  for (const auto& item : board.at("items").as_array()) {
    items_.push_back(item.at("id").to_number<int>());
    // The comma stands before each entry but the first: ids 5 and 7 give {5…},{7…}, with none
    // trailing.
    entries += fmt::format(
        R"({}{{"id": {}, "rewards": [{{"currencyReward": {{"currencyType": "Hard", "currencyAmount": 1}}}}]}})",
        entries.empty() ? "" : ",", items_.back());
  }
  game.WriteAsset("Settings/Remote/encyclopedia-settings.json",
                  R"({"enabled": true, "title": "Main/attic_list_title", "sections": [
                      {"name": "Main/attic_list_toys", "entries": [)" +
                      entries + "]}]}");
}

void ListMoves::Read() { game_.Get<ActiveBoardChangeNotifier>().OnChange.Raise(); }

void ListMoves::Find(int itemId) {
  game_.Get<IItemDiscoveryTracker>().DiscoverItem(itemId);
  game_.Get<IItemDiscoveryTracker>().UnlockItem(itemId);
}
