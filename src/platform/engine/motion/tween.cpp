/*
 * Turns passing time into values. Step decides how much of a frame counts and Advance adds it to
 * the position; GoTo splits the position into delay, rounds and the time within a round, and
 * ShowRound applies the kind of loop. Show then does the work: a ValueTween writes one value, a
 * TweenSequence passes the time on to its tweens. Prepare runs when a tween is started or
 * appended, Begin after its delay, and the way of a tween depends on what it reads at these
 * moments.
 */
#include "platform/engine/motion/tween.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/engine/engine.h"
#include "platform/engine/scene/object.h"

namespace {

constexpr int kEndless = std::numeric_limits<int>::max();
constexpr double kShortestRound = 0.001;  // a shorter one cannot go on for ever

}  // namespace

int Tween::RoundCount() const {
  // 0 rounds count as one.
  if (rounds >= 0) return std::max(1, rounds);
  return RoundLength() < kShortestRound ? 1 : kEndless;
}

double Tween::Length() const { return delay + RoundLength() * RoundCount(); }

bool Tween::Step(double seconds) {
  if (IsOver()) return false;
  if (IsOrphan()) {
    Kill();
    return false;
  }
  if (update == TweenUpdate::Manual) return true;
  if (update == TweenUpdate::Fixed) {
    const double all = fixedRest_ + seconds;
    // Only whole fixed steps are passed on; the rest waits for the next frame.
    fixedRest_ = std::fmod(all, Engine::kFixedStep);
    seconds = all - fixedRest_;
  }
  Advance(seconds);
  return !IsOver();
}

void Tween::Advance(double seconds) {
  if (IsPlaying()) GoTo(position_ + seconds);
}

void Tween::GoTo(double position) {
  position_ = position;
  // Once begun, a position within the delay shows the start instead of nothing, which Rewind
  // relies on.
  if (isKilled_ || (position < delay && !isBegun_)) return;
  if (!isBegun_) {
    isBegun_ = true;
    Begin();
    OnStarted.Raise();
  }
  const double length = RoundLength();
  const int count = RoundCount();
  const double time = std::max(0.0, position - delay);
  const bool isAtEnd = position >= Length();
  // With a delay of 0.5 and three rounds of 1 second, position 2 gives a time of 1.5: one round
  // finished, 0.5 into the next. The limit of count - 1 keeps the last round open until isAtEnd
  // says otherwise.
  const int finished =
      isAtEnd ? count : static_cast<int>(length > 0 ? std::min(time / length, count - 1.0) : 0);
  // A late frame still shows each round at its end: listeners find things as they expect them.
  while (finishedRounds_ < finished && !isKilled_) {
    ShowRound(finishedRounds_++, length);
    OnRoundFinished.Raise();
  }
  if (isKilled_) return;
  // Going back lowers the count, so rounds that are passed again are told again.
  finishedRounds_ = finished;
  const bool wasFinished = std::exchange(isFinished_, isAtEnd);
  if (!isAtEnd) {
    ShowRound(finished, time - finished * length);
  } else if (!wasFinished) {
    OnFinished.Raise();
  }
}

void Tween::ShowRound(int round, double time) {
  const bool isOnWayBack = loop == TweenLoop::Yoyo && round % 2 == 1;
  // Odd rounds of a Yoyo run backwards, and isInverted swaps the directions. Incremental passes
  // the number of the round, so that whole ways are added up.
  Show(isOnWayBack != isInverted ? RoundLength() - time : time,
       loop == TweenLoop::Incremental ? round : 0);
}

void Tween::Complete() {
  if (IsOver()) return;
  if (RoundCount() == kEndless) return Kill();
  GoTo(Length());
}

void Tween::Restart(bool withDelay) {
  Rewind(withDelay);
  isWaiting_ = false;
}

void Tween::Rewind(bool withDelay) {
  if (IsOver()) return;
  isWaiting_ = true;
  position_ = withDelay ? 0 : delay;
  // A tween that has not begun has changed nothing that would need to be taken back.
  if (isBegun_) GoTo(position_);
}

// Makes the tween read its start again at its next turn but go the same way: one from 0 to 10 then
// leads from 10 to 20.
void Tween::BeginAnew() {
  KeepWay();
  finishedRounds_ = 0;
  isBegun_ = false;
  isFinished_ = false;
}

namespace {

// `member` is one of the object's own numbers or pairs.
template <class T>
TweenValue MemberOf(Object& object, T Object::*member) {
  Object* known = &object;  // only used while the tween finds its owner alive
  if constexpr (std::is_same_v<T, Vec2>) {
    return {[=] { return known->*member; }, [=](Vec2 value) { known->*member = value; }, object};
  } else {
    return {[=] {
              return Vec2{known->*member, 0};
            },
            [=](Vec2 value) { known->*member = value.x; }, object};
  }
}

}  // namespace

TweenValue PlaceOf(Object& object) { return MemberOf(object, &Object::at); }
TweenValue SizeOf(Object& object) { return MemberOf(object, &Object::size); }
TweenValue ScaleOf(Object& object) { return MemberOf(object, &Object::scale); }
TweenValue AngleOf(Object& object) { return MemberOf(object, &Object::angle); }
TweenValue OpacityOf(Object& object) { return MemberOf(object, &Object::opacity); }

TweenValue WorldPlaceOf(Object& object) {
  Object* known = &object;
  return {[=] { return known->WorldCenter(); }, [=](Vec2 place) { known->SetWorldCenter(place); },
          object};
}

void ValueTween::Prepare() {
  Tween::Prepare();
  if (IsOrphan()) return;
  const Vec2 now = value_.read();
  if (isSpeedBased) {
    const float distance = ::Length(isRelative ? end_ : end_ - now);
    // Until now seconds_ held the speed: a distance of 100 at 50 a second takes 2 seconds.
    seconds_ = seconds_ > 0 ? distance / seconds_ : 0;
  }
  if (!isFrom) return;
  from_ = isRelative ? now + end_ : end_;
  way_ = now - from_;
  // The value jumps to its start already here, before the delay.
  value_.write(from_);
}

void ValueTween::Begin() {
  if (isFrom || IsOrphan()) return;
  // Read after the delay, so a tween in a sequence starts where the one before it left the value.
  from_ = value_.read();
  way_ = isRelative ? end_ : end_ - from_;
  // From 350 to 10 the way is -340, which becomes 20.
  if (isShortestTurn) way_.x = std::remainder(way_.x, 360.0f);
}

void ValueTween::Show(double time, int repeats) {
  if (IsOrphan()) return;
  // Without a length the tween is at its end at once, and nothing is divided by 0.
  const float share = seconds_ > 0 ? static_cast<float>(time / seconds_) : 1;
  const float eased = curve ? curve->At(share) : EaseAt(ease, share, amplitude, period);
  // In the third round `repeats` is 2: from 0 with a way of 8 it ends at 8 * (1 + 2) = 24.
  value_.write(from_ + way_ * (eased + static_cast<float>(repeats)));
}

void ValueTween::KeepWay() {
  end_ = way_;
  isRelative = true;
  isFrom = false;
}

void TweenSequence::Append(std::shared_ptr<Tween> tween) {
  if (tween->rounds < 0) tween->rounds = 1;  // the others would never have their turn
  tween->Prepare();
  tweens_.push_back(std::move(tween));
}

double TweenSequence::RoundLength() const {
  double length = interval_;
  for (const auto& tween : tweens_) length += tween->Length();
  return length;
}

void TweenSequence::Show(double time, int repeats) {
  // The number grows from round to round only with Incremental. The tweens then start from where
  // the last round left their values.
  if (repeats > std::exchange(repeats_, repeats)) {
    for (const auto& tween : tweens_) tween->BeginAnew();
    shown_ = 0;
  }
  const double before = std::exchange(shown_, time);
  if (time >= before) {
    double start = interval_;
    for (size_t i = 0; i < tweens_.size() && start <= time; ++i) {
      const double length = tweens_[i]->Length();
      const double end = start + length;
      // Tweens that ended before the last shown time are left alone. Those passed in this step go
      // to their exact end, first to last, so that each next one begins from a finished value.
      if (end >= before) tweens_[i]->GoTo(time >= end ? length : time - start);
      start = end;
    }
    return;
  }
  double start = RoundLength();
  // Backwards the last tween is taken back first, so that the earliest one touched has the last
  // word on a value they share. A tween that lies wholly after `time` returns to its start.
  for (size_t i = tweens_.size(); i-- > 0;) {
    const double end = start;
    start -= tweens_[i]->Length();
    if (end > time && start <= before) tweens_[i]->GoTo(std::max(0.0, time - start));
  }
}

void TweenSequence::KeepWay() {
  for (const auto& tween : tweens_) tween->BeginAnew();
}

bool TweenSequence::IsOrphan() const {
  // One living tween is enough to go on, and a sequence of nothing but an interval still runs.
  return !tweens_.empty() &&
         std::ranges::all_of(tweens_, [](const auto& tween) { return tween->IsOrphan(); });
}
