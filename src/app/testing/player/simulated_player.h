#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>

#include "app/testing/player/habits.h"
#include "app/testing/player/player_kind.h"
#include "app/testing/player/player_mind.h"
#include "base/event.h"
#include "toolkit/random.h"

// Plays the game as it is shipped, with one finger and without a window: three sittings a day,
// each for as long as he has something to do. What he does stands in habits.cpp, and how he
// goes about it in player_kind.h.
class SimulatedPlayer {
 public:
  explicit SimulatedPlayer(TestGame& game, const PlayerKind& kind = kCarefulPlayer,
                           uint64_t seed = 1);

  // These start the game and leave it, and go on after the last quest. They throw when he is stuck.
  void PlayDay();
  void PlaySitting();

  // In a running game. False: it has not come within that many seconds of play.
  bool PlayUntil(const std::function<bool()>& goal, double seconds);
  bool FinishLessons(double seconds = 60);  // until no act plays or waits
  bool Step();  // looks, and touches one thing at most; false: he has found nothing to do

  int Days() const { return days_; }          // that are over
  int Sittings() const { return sittings_; }  // that are over
  int Steps() const { return steps_; }        // touches; with the seed they name a moment
  double SecondsPlayed() const { return finger_.SecondsPassed(); }
  DateTime SittingBegan() const { return sittingBegan_; }  // when he clicked on the game
  const TutorialSubStepSettings* SubStep() const { return mind_.Lesson(); }  // null: no lesson

  TestGame& game;
  PlayerKind kind;
  bool closesTheGame = true;  // after a sitting; else it waits in the background

  // A listener of the last three may kill or close the game, also with the finger down. He drops
  // what he was doing and starts it again.
  Event<> OnStarted;  // the game is playable; also after a kill, or with the save of the cloud
  Event<> OnLeaving;  // the sitting is over, the game still runs
  Event<const Habit*> OnTouching;
  Event<const Habit*> OnTouched;  // the game has heard of it; things may still fly
  Event<> OnFrame;

 private:
  struct Urge {
    const Habit* habit;
    Gesture gesture;
  };

  void Start();
  void EndFrame();
  void Close();
  bool TouchSomething();
  std::optional<Urge> FirstUrge(std::span<const Habit> habits);
  void Touch(const Urge& urge);
  [[noreturn]] void GiveUp(const std::string& why);

  RandomProvider whim_;
  PlayerFinger finger_;
  PlayerMind mind_;
  int days_ = 0;
  int sittings_ = 0;
  DateTime sittingBegan_;
  int steps_ = 0;
  std::map<const Habit*, int> timesInSitting_;
  const Habit* lastHabit_ = nullptr;
  int repeats_ = 0;  // of the last habit
};
