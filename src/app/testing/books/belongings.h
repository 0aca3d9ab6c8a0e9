#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "base/date_time.h"

class TestGame;
struct OrderData;

// What can be counted. An item is counted under its id, wherever it is kept. Trips, sweeps and
// points are those of an event with a board of its own.
enum Good : int { kCoins = -1, kGems = -2, kEnergy = -3, kTrips = -4, kSweeps = -5, kPoints = -6 };
using Goods = std::map<int, int>;

std::string NameOfGood(int good);
bool IsClover(int good);  // an event lends them for a weekend: they are in no book
std::string NameOfOrder(const OrderData& order);  // its id alone may come again

// All that a player has in one moment, as the running game tells it.
struct Belongings {
  struct Thing {
    int id = 0;  // 0: an empty cell
    bool isBubble = false;
    bool isInCobweb = false;
    bool isUnlockedLuggage = false;
    bool isPlayingMusic = false;
    int sweeps = 0;       // that an obstacle has had
    int eventPoints = 0;  // that it is worth; what still lies there when the event ends counts, too
    std::vector<int> contents = {};

    bool operator==(const Thing&) const = default;
    void CountInto(Goods& goods, int times = 1) const;  // a bubble is not his yet
  };

  struct Board {
    std::vector<Thing> cells = {};  // row by row
    std::vector<int> inRewardBox = {};

    void CountInto(Goods& goods, int times = 1) const;
  };

  // What an event with a board of its own has given him.
  struct EventPurse {
    int trips = 0;
    int sweeps = 0;
    int points = 0;
    int ladder = 0;  // its level

    bool operator==(const EventPurse&) const = default;
    void CountInto(Goods& goods, int times = 1) const;
  };

  static Belongings Of(TestGame& game);
  Goods Count() const;

  // An event with a board of its own has ended meanwhile, and has paid for what lay there.
  bool IsPaidOffSince(const Belongings& earlier) const;

  // Of the things on the board and in the reward box that a live event counts.
  int PointsNotTaken() const;

  // What the store has delivered meanwhile: it may do so before the player sees his game again.
  std::map<std::string, int> PurchasesSince(const Belongings& earlier) const;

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
  std::map<int, Board> boards;          // 0: the main one; the others come and go with events
  std::vector<Thing> stored;
  std::map<int, EventPurse> eventPurses;      // by the board, also before it was seen
  std::optional<std::vector<int>> envelopes;  // while there is an album for them
  std::set<int> eggs;                         // what the hens on the board may lay
  std::set<std::string> openOrders;
  std::map<std::string, DateTime> deadlines;  // of those that run out
  std::map<int, int> eventItems;              // in the reward box, with their points
  std::map<int, int> eventPoints;             // by the uid of the live event
  std::map<std::string, int> purchases;       // by the store's transaction: the gems it brought
};
