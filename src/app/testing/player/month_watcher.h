#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/event.h"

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
  int quests = 0;                       // all that are done by now
  std::vector<int> greetings;           // by day: windows that he met before he came to play
  std::map<std::string, int> greeters;  // their screens
};

class MonthWatcher {
 public:
  explicit MonthWatcher(SimulatedPlayer& player);

  const std::vector<MonthOfPlay>& Months() const { return months_; }

 private:
  void ListenToGame();
  void NoteTouch(const Habit& habit);
  void NoteSitting();

  SimulatedPlayer& player_;
  std::vector<MonthOfPlay> months_;
  MonthOfPlay before_;          // of the purses: all that was earned and spent in earlier months
  bool isBeingGreeted_ = true;  // he has done nothing of his own in this sitting
  std::string lastGreeting_;
  Subscriptions whileRunning_;
  Subscriptions subscriptions_;
};
