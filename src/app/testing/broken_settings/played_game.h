#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "base/ordered_map.h"

// What a player has seen of a game. It can be told by one process to another.

struct SeenPurse {
  int coins = {};
  int gems = {};
  int energy = {};
  int level = {};
  int quests = {};

  bool operator==(const SeenPurse&) const = default;
  static constexpr auto fields =
      Fields(Field{"coins", &SeenPurse::coins}, Field{"gems", &SeenPurse::gems},
             Field{"energy", &SeenPurse::energy}, Field{"level", &SeenPurse::level},
             Field{"quests", &SeenPurse::quests});
};

struct SeenOrder {
  std::vector<int> items = {};
  std::vector<int> pay = {};

  bool operator==(const SeenOrder&) const = default;
  static constexpr auto fields =
      Fields(Field{"items", &SeenOrder::items}, Field{"pay", &SeenOrder::pay});
};

// What one habit of his has brought, each time.
struct SeenDeed {
  int times = {};
  SeenPurse most = {};
  int energySpent = {};  // the most at once

  bool operator==(const SeenDeed&) const = default;
  static constexpr auto fields =
      Fields(Field{"times", &SeenDeed::times}, Field{"most", &SeenDeed::most},
             Field{"energySpent", &SeenDeed::energySpent});
};

struct PlayedGame {
  std::string end = {};  // why it was over too early
  SeenPurse start = {};
  SeenPurse purse = {};  // at the end
  std::vector<SeenOrder> orders = {};
  bool hasBar = {};  // the cards could be seen at the end
  int cards = {};
  int steps = {};
  float longestPause = {};  // in which he found nothing to do, in seconds
  OrderedMap<std::string, SeenDeed> deeds = {};
  std::vector<std::string> prices = {};  // in the shop
  std::vector<std::string> exceptions = {};

  bool operator==(const PlayedGame&) const = default;
  static constexpr auto fields =
      Fields(Field{"end", &PlayedGame::end}, Field{"start", &PlayedGame::start},
             Field{"purse", &PlayedGame::purse}, Field{"orders", &PlayedGame::orders},
             Field{"hasBar", &PlayedGame::hasBar}, Field{"cards", &PlayedGame::cards},
             Field{"steps", &PlayedGame::steps}, Field{"longestPause", &PlayedGame::longestPause},
             Field{"deeds", &PlayedGame::deeds}, Field{"prices", &PlayedGame::prices},
             Field{"exceptions", &PlayedGame::exceptions});
};
