#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/testing/story_moves.h"

// What a player does about quests and looks.
class TownMoves {
 public:
  explicit TownMoves(TestGame& game) : game_(game), story_(game) {}

  // Starts a game in which so many are done, without their rewards; their generators he has had.
  void StartAfter(int quest);
  void EarnCoins(int coins);

  void OpenQuest();  // by the button on the map
  void PayQuest();   // the active one, on screen, and goes through all that follows
  void Settle();     // until the map is his again

  // One tap towards paying the active quest, or none where he has to wait.
  void TapOnward();
  bool IsFree() const;

  // The looks that he takes, by their uids, of those that a place offers.
  std::vector<int> favouriteLooks = {1001, 1004};

 private:
  bool TapThrough();
  bool ChooseLook();
  bool TryPress(const std::string& name);
  void PlayUntil(const std::function<bool()>& isDone, bool pays);

  TestGame& game_;
  StoryMoves story_;
};
