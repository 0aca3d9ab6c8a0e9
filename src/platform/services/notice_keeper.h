#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/services/notice_plan.h"

// What a keeper needs to know of its game.
struct NoticeKeeperStart {
  std::string planFile;              // one for each folder of saves
  std::vector<std::string> game;     // what a click starts: the program and its options
  std::optional<int> openedBy = {};  // the notice whose click has started this game
};

// Shows the notices of a game that has ended, each in its time, in a small process of its own. It
// ends when the last one is closed or clicked, with the player's session, and when its game starts.
class NoticeKeeper {
 public:
  static constexpr const char* kProgram = "duskward_reminders";  // beside the game
  static constexpr const char* kClicked = "--reminder";          // the option with the notice's id

  // For the game: the keeper begins when the game ends. When the game is there again, the keeper
  // takes its notices away and ends, and the game has those that are still to come.
  static void Start(const NoticeKeeperStart& start, const NoticePlan& plan);
  static NoticePlan TakeOver(const std::string& planFile);

  // For the process.
  static void Run(const NoticeKeeperStart& start);
};
