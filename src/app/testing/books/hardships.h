#pragma once

#include <string>

#include "base/event.h"
#include "toolkit/random.h"

class SimulatedPlayer;

// What happens around a game, some times a day, by lot: its disk fills up, and its backend cannot
// be reached, or answers late or with nonsense.
class Hardships {
 public:
  Hardships(SimulatedPlayer& player, uint64_t seed);

  int FullDisks() const { return fullDisks_; }
  int Outages() const { return outages_; }

  static bool IsToBeExpected(const std::string& error);  // in the log

 private:
  void EndFrame();
  void ChangeDisk();
  void ChangeNetwork();

  SimulatedPlayer& player_;
  RandomProvider lot_;
  double nextDisk_;     // in seconds played
  double nextNetwork_;  // in seconds played
  int fullDisks_ = 0;
  int outages_ = 0;
  Subscription frames_;
};
