#pragma once

#include <functional>
#include <map>
#include <string>

#include "app/testing/board_moves.h"

class TestGame;

// Plays the real game without a window, as somebody would who buys nothing: three sittings a day,
// each for as long as he has something to do. What he does stands in habits.cpp.
class SimulatedPlayer {
 public:
  explicit SimulatedPlayer(TestGame& game) : game(game), hand(game) {}

  // These begin and end with the game closed.
  void PlayDay();
  void PlaySitting();

  bool Step();  // the first of his habits that applies; false: none does

  int Days() const { return days_; }
  int TimesOf(const std::string& habit) const;

  TestGame& game;
  BoardMoves hand;
  std::function<void()> afterStart = [] {};
  std::function<void()> afterStep = [] {};

 private:
  int days_ = 0;
  std::map<std::string, int> times_;
};
