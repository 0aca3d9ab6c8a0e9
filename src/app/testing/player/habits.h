#pragma once

#include <limits>
#include <span>

#include "app/testing/player/player_mind.h"

class BoardSight;

// One thing that the simulated player does whenever he can, one touch at a time. He keeps no plan:
// what takes several touches goes on from what the screen shows, also after a restart.
struct Habit {
  const char* name;
  double seconds;  // that a person takes to make up his mind

  // One of these two.
  Intent (*onScreen)(PlayerMind& he) = nullptr;                          // unless the board is his
  Intent (*onBoard)(PlayerMind& he, const BoardSight& board) = nullptr;  // while it is

  int mostInASitting = std::numeric_limits<int>::max();
  bool takesGreetings = false;  // see greetings.h
  bool costsMoney = false;      // real money, or the gems that come with it
  bool isUpstairs = false;      // on an event's board instead of the main one
};

// What he likes most comes first. A new feature gives him a new row.
std::span<const Habit> PlayerHabits();
