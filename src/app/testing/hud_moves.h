#pragma once

#include <string>

class TestGame;

// What a player does with the bars and their popups.
class HudMoves {
 public:
  explicit HudMoves(TestGame& game) : game_(game) {}

  void Escape();
  std::string Counter(const std::string& name) const;  // "coins", "gems", "energy" or "level"
  std::string OpenScreens() const;                     // their ids from the bottom, with spaces
  int TakeLevels();  // sees all celebrations that are due to their end; how many there were

 private:
  TestGame& game_;
};
