#pragma once

#include <span>

class SimulatedPlayer;

// One thing that the simulated player does whenever he can.
struct Habit {
  const char* name;
  double seconds;                          // that it takes a person
  bool (*tryIt)(SimulatedPlayer& player);  // false: not now, nothing done
};

// What he likes most comes first. A new feature gives him a new row.
std::span<const Habit> PlayerHabits();
