#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "base/date_time.h"

class TestGame;
struct OrderData;

// What can be counted. An item is counted under its id, wherever it is kept.
enum Good : int { kCoins = -1, kGems = -2, kEnergy = -3 };
using Goods = std::map<int, int>;

std::string NameOfGood(int good);
std::string NameOfOrder(const OrderData& order);  // its id alone may come again

// All that a player has in one moment, as the running game tells it.
struct Belongings {
  struct Thing {
    int id = 0;  // 0: an empty cell
    bool isBubble = false;
    bool isInCobweb = false;
    bool isUnlockedLuggage = false;
    bool isPlayingMusic = false;
    std::vector<int> contents = {};

    bool operator==(const Thing&) const = default;
    void CountInto(Goods& goods, int times = 1) const;  // a bubble is not his yet
  };

  static Belongings Of(TestGame& game);
  Goods Count() const;

  // Where this differs from `earlier` in a way that the time in between does not explain.
  std::vector<std::string> DifferencesFrom(const Belongings& earlier) const;

  DateTime time;
  int coins = 0;
  int gems = 0;
  bool mayHoldLentGems = false;  // of a lesson
  int energy = 0;
  int mostEnergy = 0;  // that comes back by itself
  double secondsPerEnergy = 0;
  DateTime nextEnergy = {};             // in the past right after an hourglass
  std::map<std::string, int> standing;  // level, quests, slots: what only he can change
  std::vector<Thing> cells;             // row by row
  std::vector<Thing> stored;
  std::vector<int> inRewardBox;
  std::optional<std::vector<int>> envelopes;  // while there is an album for them
  std::set<int> eggs;                         // what the hens on the board may lay
  std::set<std::string> openOrders;
  std::map<int, int> eventPoints;  // by the uid of the live event
};
