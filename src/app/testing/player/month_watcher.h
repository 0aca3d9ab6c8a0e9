#pragma once

#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "base/event.h"

class ICloseable;
class SimulatedPlayer;
struct Habit;

// What thirty days have brought a player, have taken, and have left him with.
struct MonthOfPlay {
  struct Purse {
    int earned = 0;
    int spent = 0;
    int left = 0;
  };

  Purse coins, gems;
  int taps = 0;  // each has cost an energy
  int energyLeft = 0;
  int orders = 0;
  std::pair<double, std::string> oldestCard;          // days on the bar, and what it asks for
  double dollars = 0;                                 // of real money
  std::map<std::string, int> products;                // that he has paid with it
  int offers = 0;                                     // that Toast has put aside for him
  int quests = 0;                                     // all that are done by now
  std::vector<std::vector<std::string>> greetings;    // by day: windows before he came to play
  std::vector<std::pair<double, std::string>> waits;  // seconds until then, and for what
};

class MonthWatcher {
 public:
  explicit MonthWatcher(SimulatedPlayer& player);

  const std::vector<MonthOfPlay>& Months() const { return months_; }

 private:
  void ListenToGame();
  void NoteTouch(const Habit& habit);
  void NotePurchase(const std::string& productId);
  void NoteSitting();

  SimulatedPlayer& player_;
  const double usualFrame_;
  std::vector<MonthOfPlay> months_;
  MonthOfPlay before_;          // of the purses: all that was earned and spent in earlier months
  bool isBeingGreeted_ = true;  // he has done nothing of his own in this sitting
  std::set<const ICloseable*> seen_;  // windows, in this sitting
  std::string waitsFor_;              // their names
  Subscriptions whileRunning_;
  Subscriptions subscriptions_;
};
