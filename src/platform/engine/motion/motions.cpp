/*
 * Keeps the list of running motions and steps each of them once a frame. Start pairs a motion with
 * an ending and prepares it at once, and the tween shortcuts all lead there through Change. A
 * motion that is over hands its ending to the EndingQueue, which announces it later, and then
 * leaves the list.
 */
#include "platform/engine/motion/motions.h"

#include <algorithm>

#include "base/frame_clock.h"
#include "base/log.h"

Motions::Motions(const FrameClock& clock, EndingQueue& endings, const Resources& resources)
    : clips(resources), clock_(clock), endings_(endings) {}

Motions::~Motions() = default;

Ending Motions::Start(std::shared_ptr<Motion> motion) {
  const Ending ending = endings_.Begin();
  moving_.push_back({motion, ending, clock_.Frame(), false});
  motion->Prepare();
  return ending;
}

Ending Motions::Change(TweenValue value, Vec2 end, double seconds, const TweenOptions& options) {
  auto tween = std::make_shared<ValueTween>(std::move(value), end, seconds);
  tween->delay = options.delay;
  tween->ease = options.ease;
  tween->rounds = options.rounds;
  tween->loop = options.loop;
  tween->isRealTime = options.isRealTime;
  return Start(std::move(tween));
}

Ending Motions::Move(Object& object, Vec2 at, double seconds, const TweenOptions& options) {
  return Change(PlaceOf(object), at, seconds, options);
}

Ending Motions::Scale(Object& object, Vec2 scale, double seconds, const TweenOptions& options) {
  return Change(ScaleOf(object), scale, seconds, options);
}

Ending Motions::Turn(Object& object, float angle, double seconds, const TweenOptions& options) {
  // A single number travels in x; y is unused.
  return Change(AngleOf(object), {angle, 0}, seconds, options);
}

Ending Motions::Fade(Object& object, float opacity, double seconds, const TweenOptions& options) {
  return Change(OpacityOf(object), {opacity, 0}, seconds, options);
}

void Motions::Step() {
  const size_t count = moving_.size();  // what starts now moves from the next frame on
  for (size_t i = 0; i < count; ++i) StepOne(i);
  // What an ended motion holds may start others while it dies: it dies after the removal.
  std::erase_if(moving_, [this](Moving& moving) {
    if (moving.isOver) ended_.push_back(std::move(moving.motion));
    return moving.isOver;
  });
  ended_.clear();
}

void Motions::StepOne(size_t index) {
  // This refers to the motion itself, not to its entry: a step may start others, and moving_ may
  // then move its entries. That is also why the entry is looked up by index again below.
  Motion& motion = *moving_[index].motion;
  const bool isFirst = moving_[index].firstFrame == clock_.Frame();
  const double passed = motion.isRealTime ? clock_.RealDeltaTime() : clock_.DeltaTime();
  bool goesOn = false;
  try {
    goesOn = motion.Step(isFirst ? 0 : passed);
  } catch (...) {
    // goesOn is still false here, so a motion that throws is removed and its ending still comes.
    LogException(std::current_exception(), "a motion failed");
  }
  if (goesOn) return;
  moving_[index].isOver = true;
  endings_.Finish(moving_[index].ending);
}
