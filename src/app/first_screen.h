#pragma once

#include <string>

class ApplicationSession;
class Engine;
class Shell;

// Waits for the first screen on which the player can do something, keeps a picture of it and closes
// the game.
class FirstScreen {
 public:
  static constexpr double kLongestWait = 60;  // seconds

  FirstScreen(Shell& shell, ApplicationSession& session, std::string file);

  bool IsKept() const { return isKept_; }

 private:
  void Look();
  void Keep();
  std::string WhatIsMissing() const;

  Shell& shell_;
  Engine& engine_;
  ApplicationSession& session_;
  const std::string file_;
  bool isKept_ = false;
};
