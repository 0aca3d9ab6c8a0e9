#pragma once

#include <string>
#include <vector>

#include "base/event.h"
#include "toolkit/random.h"

class Books;
class SimulatedPlayer;

// Lets a simulated player buy gems now and then, in the midst of whatever he does. The store sells,
// delivers later, refuses, or never answers.
class GemBuyer {
 public:
  GemBuyer(SimulatedPlayer& player, uint64_t seed);

  int Purchases() const { return purchases_; }  // that he has begun

  // What the store has sold must be paid out, or still wait for that. Asks the running game.
  std::vector<std::string> FaultsIn(const Books& books) const;

 private:
  void Buy();

  SimulatedPlayer& player_;
  RandomProvider lot_;
  double next_;  // in seconds played
  int purchases_ = 0;
  Subscription frames_;
};
