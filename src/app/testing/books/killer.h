#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "base/event.h"
#include "toolkit/random.h"

class SimulatedPlayer;

// Kills the game of a simulated player in frames drawn by lot, spread over his next days. Now and
// then he strikes again while it starts.
class Killer {
 public:
  static constexpr const char* kMoments[] = {"start", "lesson", "scene", "popup",
                                             "touch", "flight", "rest"};

  Killer(SimulatedPlayer& player, int kills, int days, uint64_t seed);

  int KillsLeft() const { return killsLeft_; }
  int KillsIn(const std::string& moment) const {
    return moments_.contains(moment) ? moments_.at(moment) : 0;
  }

 private:
  bool IsItTime(const std::string& moment);
  const char* Moment() const;
  void Kill(const char* moment);

  SimulatedPlayer& player_;
  RandomProvider lot_;
  int killsLeft_;
  const int days_;
  int frames_ = 0;
  int framesOfPastDays_ = 0;
  int pastDays_ = 0;
  bool isFingerDown_ = false;
  std::string lastMoment_;  // no weight for it, or he would never get through a lesson
  double lastTouch_ = -1;   // in seconds played
  std::map<std::string, int> moments_;
  Subscriptions subscriptions_;
};
