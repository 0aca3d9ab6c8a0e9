/*
 * Turns reports that come at any time into one state of the fingers per frame. Step() drops the
 * fingers that ended in the last frame, sets the others to rest, applies the waiting reports and
 * the wheel, raises the key events and then hands the fingers to the dispatch. Fingers with
 * negative numbers belong to the wheel: they appear in Fingers(), but stay away from dispatch, tap
 * memory and pointer. While the game is paused Step() returns at once and the queues keep what
 * they have.
 */
#include "platform/engine/input/input.h"

#include <algorithm>
#include <utility>

#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/stage.h"

namespace {

// The fingers of the wheel stand left and right of the mouse.
constexpr int kLeftPinch = -1;
constexpr int kRightPinch = -2;
constexpr float kPinchStart = 60;
constexpr float kPinchPerNotch = 15;
constexpr float kPinchLeast = 10;
constexpr float kPinchMost = 300;

// Several reports may fall into one frame, so `moved` adds up. A report of the same place leaves
// the phase alone.
void MoveFinger(Finger& finger, Vec2 at) {
  if (finger.at == at) return;
  finger.moved += at - finger.at;
  finger.at = at;
  finger.phase = FingerPhase::Moved;
}

}  // namespace

void Input::Press(int finger, Vec2 at) { Report({Act::Press, finger, at}); }
void Input::Move(int finger, Vec2 at) { Report({Act::Move, finger, at}); }
void Input::Release(int finger, Vec2 at) { Report({Act::Release, finger, at}); }

void Input::Report(const FingerReport& report) {
  // A paused game must not collect every step of the mouse.
  const bool isNextStep = report.act == Act::Move && !reports_.empty() &&
                          reports_.back().act == Act::Move &&
                          reports_.back().finger == report.finger;
  // Only neighbours of the same finger merge, so a move stays behind the press it followed.
  if (isNextStep) reports_.pop_back();
  reports_.push_back(report);
}

void Input::Wheel(Vec2 at, float notches) {
  // A component that takes the wheel gets it at once; the notches that none takes add up for
  // Pinch().
  if (dispatch_.Wheel(at, notches)) return;
  pinchCenter_ = at;
  pinchNotches_ += notches;
}

void Input::Key(InputKey key) {
  keys_.push_back([this, key] { key == InputKey::Back ? OnBack.Raise() : OnKey.Raise(key); });
}

void Input::Type(std::string text) {
  keys_.push_back([this, text = std::move(text)] { OnType.Raise(text); });
}

void Input::Step() {
  const FrameClock& clock = stage_.Clock();
  if (clock.isPaused) return;
  std::erase_if(fingers_, [](const Finger& finger) { return !finger.IsDown(); });
  // Frees the role of the pointer before new presses are taken, so that the next finger can have
  // it.
  if (pointer_ && !Find(*pointer_)) pointer_.reset();
  for (Finger& finger : fingers_) {
    finger.phase = FingerPhase::Still;
    finger.moved = {};
    finger.seconds += clock.DeltaTime();
  }
  TakeReports();
  Pinch();

  // Emptied before the events are raised: a key that a handler reports waits for the next frame
  // and does not disturb this loop.
  for (const auto& raise : std::exchange(keys_, {})) raise();
  for (const Finger& finger : std::vector(fingers_)) {
    if (finger.finger >= 0) dispatch_.Handle(finger);
  }
  taps_.Step();
}

void Input::TakeReports() {
  std::vector<FingerReport> waiting;
  for (const FingerReport& report : reports_) {
    // Once a report waits, the later ones of its finger wait too, else a release could overtake
    // its press. Other fingers go on.
    const bool isBehind =
        std::ranges::find(waiting, report.finger, &FingerReport::finger) != waiting.end();
    if (isBehind || !Take(report)) waiting.push_back(report);
  }
  reports_ = std::move(waiting);
}

// Pressing and releasing are one frame each, however quick the finger was: who looks once a frame
// would never know of a tap.
bool Input::Take(const FingerReport& report) {
  Finger* finger = Find(report.finger);
  if (!finger) {
    // A move or release of a finger that is not down is used up here without effect, but for the
    // mouse's place.
    if (report.act == Act::Press) Begin(report.finger, report.at);
    if (report.finger == 0 && !pointer_) pointerPlace_ = report.at;  // the mouse passes by
    return true;
  }
  // Press, release, press, release reported at once take four frames: the release waits for Began
  // to pass, the second press until the ended finger is gone.
  if (finger->phase == FingerPhase::Began || !finger->IsDown()) return false;
  MoveFinger(*finger, report.at);
  taps_.Move(report.at);
  if (report.act == Act::Release) {
    finger->phase = FingerPhase::Ended;
    finger->isEcho |= taps_.IsEcho(report.at);  // it may have changed under the finger
  }
  if (pointer_ == report.finger) pointerPlace_ = report.at;
  return true;
}

void Input::Begin(int id, Vec2 at) {
  Finger finger;
  finger.finger = id;
  finger.at = finger.start = at;
  finger.phase = FingerPhase::Began;
  finger.isEcho = id >= 0 && taps_.Add(at);
  fingers_.push_back(finger);
  const Object* touched = id >= 0 ? hits_.Front(at) : nullptr;
  // The finger is kept all the same, and Fingers() shows it.
  if (touched && !blockers.LetThrough(*touched)) OnRefused.Raise();
  if (id < 0 || pointer_) return;
  pointer_ = id;
  pointerPlace_ = at;
}

// Two fingers come down, go apart or together as long as the wheel turns, and are lifted.
void Input::Pinch() {
  const float notches = std::exchange(pinchNotches_, 0);
  Finger* left = Find(kLeftPinch);
  if (!left) {
    // While real fingers are down the notches are lost. Otherwise the pair begins 60 to each side
    // of the mouse and the notches are put back, to move it a frame later.
    if (notches == 0 || !fingers_.empty()) return;
    Begin(kLeftPinch, pinchCenter_ - Vec2{kPinchStart, 0});
    Begin(kRightPinch, pinchCenter_ + Vec2{kPinchStart, 0});
    pinchNotches_ = notches;
    return;
  }
  // Both begin and end together, so where the left one is, the right one is too.
  Finger* right = Find(kRightPinch);
  const float reach = (right->at.x - left->at.x) / 2;
  const float next = std::clamp(reach + notches * kPinchPerNotch, kPinchLeast, kPinchMost);
  // No turning, a limit reached or a real finger beside the two ends the pinch. One notch goes
  // from 60 to 75.
  if (next == reach || fingers_.size() > 2) {
    left->phase = right->phase = FingerPhase::Ended;
    pinchNotches_ = notches;  // begins anew
    return;
  }
  const Vec2 middle = (left->at + right->at) / 2;
  MoveFinger(*left, middle - Vec2{next, 0});
  MoveFinger(*right, middle + Vec2{next, 0});
}

Finger* Input::Find(int id) {
  const auto found = std::ranges::find(fingers_, id, &Finger::finger);
  return found == fingers_.end() ? nullptr : &*found;
}

const Finger* Input::Pointer() const {
  // An empty `pointer_` equals no number.
  const auto found = std::ranges::find_if(
      fingers_, [this](const Finger& finger) { return pointer_ == finger.finger; });
  return found == fingers_.end() ? nullptr : &*found;
}

Object* Input::ObjectAt(Vec2 at) const {
  Object* front = hits_.Front(at);
  // Over an object only the blocks that refuse it count; over empty space one block of whatever
  // kind is enough.
  const bool isBlocked = front ? !blockers.LetThrough(*front) : blockers.IsBlocking();
  return isBlocked ? &stage_.Root() : front;
}

bool Input::IsOverScreenObject(Vec2 at) const {
  const Object* object = ObjectAt(at);
  return object && !object->InParents<WorldRoot>();
}
