#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "platform/engine/input/blockers.h"
#include "platform/engine/input/tap_row.h"
#include "platform/engine/input/touch_dispatch.h"
#include "platform/engine/input/touch_finger.h"
#include "platform/engine/input/touch_hits.h"

class Stage;

enum class InputKey { Back, Enter, Backspace, Delete, Left, Right, Home, End };  // Escape is Back

// What the player does with fingers, mouse and keys. It is told at any time and handed on at the
// beginning of the next frame; while the game is paused it waits.
class Input {
 public:
  explicit Input(Stage& stage) : stage_(stage) {}

  // Told by the window, or by a test. Places are those of the 1080 x 1920 screen; the mouse is
  // finger 0, which moves without being pressed, too.
  void Press(int finger, Vec2 at);
  void Move(int finger, Vec2 at);
  void Release(int finger, Vec2 at);
  void Wheel(Vec2 at, float notches);  // above 0: away from the player, which brings things nearer
  void Key(InputKey key);
  void Type(std::string text);

  void Step();  // begins a frame

  // The fingers of this frame, in the order in which they came down; with those just released. A
  // wheel that no component takes is a pinch of two more, which touch none.
  const std::vector<Finger>& Fingers() const { return fingers_; }

  // The one that counts where only one does: the mouse, or the first finger on the screen. None
  // while it is up.
  const Finger* Pointer() const;
  Vec2 PointerPlace() const { return pointerPlace_; }  // its last one

  // The frontmost object that fingers reach at this point. Where the input is blocked it is the
  // screen's root, as if a pane of glass lay over everything.
  Object* ObjectAt(Vec2 at) const;
  std::vector<Object*> ObjectsAt(Vec2 at) const { return hits_.All(at); }  // front to back
  bool IsOverScreenObject(Vec2 at) const;  // else the world lies there

  // To be told when a screen has come or gone, and when a control does something else now: no
  // finger has meant that yet (docs/screens.md). Popups and prices tell it themselves.
  void MarkNew() { taps_.MarkScreenNew(); }
  void MarkNew(Object& control) { taps_.MarkNew(control); }
  bool IsEcho(Vec2 at) const { return taps_.IsEcho(at); }  // a tap there now
  Vec2 LastTap() const { return taps_.Spot(); }            // far away: there was none
  // It was marked new long enough ago.
  bool CanHaveBeenSeen(const Object& newcomer) const { return taps_.CanHaveBeenSeen(newcomer); }
  // He has tapped on there without a rest since before it came, a moment ago.
  bool WasTappingBefore(const Object& newcomer) const { return taps_.BeganBefore(newcomer); }

  Blockers blockers;

  Event<> OnBack;         // Escape, or the back key of a phone
  Event<InputKey> OnKey;  // all others
  Event<std::string> OnType;
  Event<std::string> OnSound;  // a button was clicked that has this sound
  Event<> OnRefused;           // a finger has touched what is blocked

 private:
  enum class Act { Press, Move, Release };
  struct FingerReport {
    Act act;
    int finger;
    Vec2 at;
  };

  void Report(const FingerReport& report);
  void TakeReports();
  bool Take(const FingerReport& report);  // false: it has to wait for the next frame
  void Begin(int finger, Vec2 at);
  void Pinch();
  Finger* Find(int finger);

  Stage& stage_;
  std::vector<FingerReport> reports_;
  std::vector<std::function<void()>> keys_;  // raise their events
  std::vector<Finger> fingers_;
  std::optional<int> pointer_;
  Vec2 pointerPlace_;
  Vec2 pinchCenter_;
  float pinchNotches_ = 0;
  TouchHits hits_{stage_, blockers};
  TapRow taps_{stage_, hits_};
  TouchDispatch dispatch_{hits_};
};
