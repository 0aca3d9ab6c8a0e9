#pragma once

#include "base/event.h"

// What the map tells about the player; the values are those of a new game.
struct PlayerCounters {
  int energy = 100;
  int maximumEnergy = 100;
  int coins = 0;
  int gems = 50;
  int level = 1;
};

class IPlayerCounters {
 public:
  virtual ~IPlayerCounters() = default;
  virtual PlayerCounters Counters() const = 0;
  Event<> OnChanged;
};

// Nobody has earned or spent anything yet.
class NewPlayerCounters : public IPlayerCounters {
 public:
  PlayerCounters Counters() const override { return {}; }
};
