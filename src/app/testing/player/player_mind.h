#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "app/testing/player/player_finger.h"
#include "app/testing/player/player_kind.h"
#include "app/testing/test_game.h"
#include "values/currency_type.h"

class IRandomProvider;
class Object;
struct TutorialSubStepSettings;

using Intent = std::optional<Gesture>;  // none: not now

// What the simulated player's habits go by. They look, and change nothing in the game.
class PlayerMind {
 public:
  PlayerMind(TestGame& game, const PlayerKind& kind, PlayerFinger& finger, IRandomProvider& whim)
      : kind(kind), whim(whim), game_(game), finger_(finger) {}

  template <class T>
  const T& See() const {
    return game_.Get<T>();
  }
  const Object* Find(std::string_view name) const;  // null: it is not shown
  std::string Read(std::string_view name) const;    // empty: it is not shown
  int Purse(CurrencyType currency) const;
  const TutorialSubStepSettings* Lesson() const;  // null: none runs
  bool IsStoryOn() const;
  bool IsUpstairs() const;  // on the board of an event
  bool IsBoardHis() const;  // it is open, nothing covers it, and nobody is telling him anything

  // None where a finger would not reach it.
  Intent Tap(const Object& object) const;
  Intent Press(std::string_view name) const;
  Intent TapWhenRead(const Object& object);  // it is pale until then
  Intent PressWhenRead(std::string_view name);
  Intent PressOneOf(std::initializer_list<std::string_view> names) const;
  Intent PressPicture(std::string_view sprite) const;
  Intent PressFrontmost(std::string_view id) const;  // of several screens with such a button

  void Watch() { finger_.Wait(PlayerFinger::kShortFrame); }
  void Think(double seconds) { finger_.Think(seconds); }

  const PlayerKind& kind;
  IRandomProvider& whim;  // his own chance, not the game's
  std::string lastLine;   // of a lesson; he reads none twice

 private:
  TestGame& game_;
  PlayerFinger& finger_;
};
