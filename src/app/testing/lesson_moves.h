#pragma once

#include <string>
#include <vector>

#include "app/testing/player/simulated_player.h"

// Watches a stranger through his lessons, and gets in his way.
class LessonMoves {
 public:
  enum class Interruption {
    None,
    KillBeforeTouch,  // once in every sub-step, when all that it lends and lights is there
    CloseAfterTouch,  // at once, while things still fly
  };

  explicit LessonMoves(TestGame& game) : stranger(game, kStranger), game_(game) {}

  // Until `goal`; false: it has not come. The pictures are named after `film`.
  bool Play(const std::function<bool()>& goal, Interruption interruption,
            const std::string& film = "");

  std::vector<std::string> WhatIsStillHeld();  // of all that a lesson may lock, lift or override
  std::string Outcome();                       // purse, buttons and recorded lessons, to compare

  SimulatedPlayer stranger;
  int restarts = 0;
  double longestResume = 0;  // seconds of the game, from a playable map to the running lesson

 private:
  static constexpr PlayerKind kStranger = {.name = "new", .longestFrame = 1.0 / 60};

  void AwaitLesson();

  TestGame& game_;
};
