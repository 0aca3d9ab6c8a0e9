#pragma once

#include <mutex>
#include <optional>
#include <string>

#include "app/testing/broken_settings/played_game.h"
#include "base/event.h"
#include "base/log.h"

class SimulatedPlayer;
class TestGame;

// Writes down what happens to a player.
class GameWatcher {
 public:
  explicit GameWatcher(SimulatedPlayer& player);

  void LookAtStart();
  void LookAtEnd();
  PlayedGame Seen() const;

 private:
  void NoteDeed(const std::string& name);
  void NoteOrders();
  void LookAtShop();
  void NoteException(const LogEntry& entry);

  SimulatedPlayer& player_;
  TestGame& game_;
  PlayedGame seen_;
  std::optional<SeenPurse> before_;  // what he is about to do
  int shopFrames_ = 0;
  mutable std::mutex exceptionsMutex_;  // workers log, too
  Subscriptions subscriptions_;
  LogListener log_;
};
