#pragma once

#include <string>

class TestGame;

// What a player does while the story plays. Where a look is asked for, he takes the first.
class StoryMoves {
 public:
  explicit StoryMoves(TestGame& game) : game_(game) {}

  bool IsBusy() const;  // an act plays, or waits for its turn

  // Until no act is left; both throw when that does not come. Reading takes two seconds a tap.
  void SkipActs();
  void ReadActs();

  // One tap on what the screen offers. False: there is nothing to tap.
  bool Skip();
  bool GoOn();

 private:
  bool TryPress(const std::string& button);
  bool AnswerPopup();
  bool ChooseLook();
  void PlayUntilFree(bool (StoryMoves::*tap)(), double secondsBetweenTaps);

  TestGame& game_;
};
