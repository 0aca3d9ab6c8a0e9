#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "base/event.h"
#include "base/geometry.h"
#include "base/ref.h"
#include "platform/engine/motion/easing.h"
#include "platform/engine/motion/motion.h"

class Object;

enum class TweenLoop { Restart, Yoyo, Incremental };
// When it moves. Motions are the last to move anything in a frame, so Late is Normal; a Manual one
// waits for Advance.
enum class TweenUpdate { Normal, Late, Fixed, Manual };

// Runs from a start to an end: after a delay, in one or more rounds. It goes on while its object is
// hidden, and ends when that is destroyed.
class Tween : public Motion {
 public:
  double delay = 0;
  int rounds = 1;  // below 0: endless; 0 is 1
  TweenLoop loop = TweenLoop::Restart;
  bool isInverted = false;  // runs from its end to its start
  TweenUpdate update = TweenUpdate::Normal;

  Event<> OnStarted;        // the delay is over
  Event<> OnRoundFinished;  // the last one too
  Event<> OnFinished;       // came to its end; a killed one does not

  void Kill() { isKilled_ = true; }  // stays where it is, for good
  void Complete();                   // jumps to its end; an endless one has none and is killed
  void Restart(bool withDelay = true);
  void Rewind(bool withDelay = true);  // back to its start, where it waits for Restart
  void Advance(double seconds);

  bool IsOver() const { return isKilled_ || isFinished_; }
  bool IsPlaying() const { return isPrepared_ && !IsOver() && !isWaiting_; }
  double Length() const;  // with the delay and all rounds

 protected:
  friend class TweenSequence;

  void Prepare() override { isPrepared_ = true; }
  bool Step(double seconds) override;
  void GoTo(double position);

  virtual double RoundLength() const = 0;
  virtual void Begin() = 0;                         // the delay is over: sees where it starts
  virtual void Show(double time, int repeats) = 0;  // after so many incremental rounds
  virtual void KeepWay() = 0;                       // next time it goes as far from where it begins
  virtual bool IsOrphan() const = 0;                // what it changes is destroyed

 private:
  int RoundCount() const;
  void BeginAnew();
  void ShowRound(int round, double time);

  double position_ = 0;
  double fixedRest_ = 0;
  int finishedRounds_ = 0;
  bool isPrepared_ = false;
  bool isBegun_ = false;
  bool isWaiting_ = false;
  bool isFinished_ = false;
  bool isKilled_ = false;
};

// What a tween changes: one number (x) or two.
struct TweenValue {
  std::function<Vec2()> read;
  std::function<void(Vec2)> write;
  std::optional<Ref<Object>> owner;  // absent: what is read and written outlives the tween
};

TweenValue PlaceOf(Object& object);
TweenValue WorldPlaceOf(Object& object);
TweenValue SizeOf(Object& object);
TweenValue ScaleOf(Object& object);
TweenValue AngleOf(Object& object);
TweenValue OpacityOf(Object& object);

// Changes one value from what it is to `end`.
class ValueTween : public Tween {
 public:
  ValueTween(TweenValue value, Vec2 end, double seconds)
      : value_(std::move(value)), end_(end), seconds_(seconds) {}

  Ease ease = Ease::OutQuad;
  float amplitude = kEaseAmplitude;
  float period = 0;
  std::optional<Curve> curve;  // instead of the ease

  bool isFrom = false;          // jumps to `end` and comes back
  bool isRelative = false;      // `end` is the way, not the place
  bool isSpeedBased = false;    // `seconds` is a speed: units a second
  bool isShortestTurn = false;  // of angles: never more than half a turn

 protected:
  void Prepare() override;
  double RoundLength() const override { return seconds_; }
  void Begin() override;
  void Show(double time, int repeats) override;
  void KeepWay() override;
  bool IsOrphan() const override { return value_.owner && !*value_.owner; }

 private:
  TweenValue value_;
  Vec2 end_;
  double seconds_;
  Vec2 from_;
  Vec2 way_;
};

// Tweens one after another. They are played by the sequence alone.
class TweenSequence : public Tween {
 public:
  void Append(std::shared_ptr<Tween> tween);
  void PrependInterval(double seconds) { interval_ += seconds; }

 protected:
  double RoundLength() const override;
  void Begin() override {}
  void Show(double time, int repeats) override;
  void KeepWay() override;
  bool IsOrphan() const override;

 private:
  std::vector<std::shared_ptr<Tween>> tweens_;
  double interval_ = 0;
  double shown_ = 0;
  int repeats_ = 0;
};
