#pragma once

#include <sys/types.h>

#include <map>
#include <string>

#include "app/testing/broken_settings/played_game.h"
#include "app/testing/player/player_kind.h"
#include "app/testing/test_game.h"

// By the keys under which the server has them.
using RemoteTexts = std::map<std::string, std::string>;

// All live events run at once, so that their settings are used. Instead of the shipped calendar.
RemoteTexts AllEventsAtOnce();

// Gives them to the game's server, with these events.
void Offer(TestGame& game, const RemoteTexts& settings);

// How games with broken settings are tried.
struct TrialPlan {
  std::string data;     // a player's folder on that morning; empty: he is new
  int day = 1;          // of the calendar
  double seconds = 0;   // that he plays with the settings
  bool isLive = false;  // they come while he plays, instead of at the start
  PlayerKind kind = kCustomer;
};

// Plays a game with other settings from the server, again and again from the same moment on. Each
// time it is a process of its own: it may crash, freeze or eat all memory.
class GameTrial {
 public:
  explicit GameTrial(const TrialPlan& plan);
  ~GameTrial();  // whatever it does
  GameTrial(const GameTrial&) = delete;

  void Begin(const RemoteTexts& settings);
  bool IsOver();
  PlayedGame Result() const;  // when it is

 private:
  void Start();
  PlayedGame Play(const RemoteTexts& settings);
  std::string Data() const { return game_.folder.Path("data"); }

  const TrialPlan plan_;
  TestGame game_;
  const TemporaryFolder before_;  // what lay on the disk at that moment
  pid_t process_ = 0;             // 0: it is over
  std::string end_;               // how the process has died; empty: it has told everything
};
