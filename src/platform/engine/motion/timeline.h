#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/motion/ending.h"
#include "platform/engine/scene/component.h"
#include "platform/engine/scene/templates.h"

class BoundClip;
class ComponentMotion;
struct Clip;

// Something that happens on a timeline, for a time or at one moment.
struct TimelineSpan {
  std::string kind;  // "Clip" and "Active" are shown; "Sound", "Message" and the like are told
  double from = 0;
  double to = 0;
  Attributes attributes;       // all that the file says of it
  const Clip* clip = nullptr;  // of the kind "Clip"
};

struct Timeline {
  double length = 0;
  std::vector<TimelineSpan> spans;  // in the order in which they begin

  std::vector<const TimelineSpan*> Spans(std::string_view kind) const;
};

// Plays a timeline on the objects below it: <Object timeline="Story/Intro"/>
class TimelinePlayer : public Component {
 public:
  explicit TimelinePlayer(Object& object);
  ~TimelinePlayer() override;

  void SetTimeline(std::string_view name);

  // From its start. The ending comes once, however it stops: at its end, stopped, hidden (the last
  // pose is shown) or destroyed.
  Ending Play();
  void Pause() { isPaused_ = true; }
  void Resume() { isPaused_ = false; }
  void Stop();
  bool IsPlaying() const { return run_ != nullptr; }  // also while it is paused
  bool IsPaused() const { return isPaused_; }

  double Time() const { return time_; }
  double Length() const { return timeline_ ? timeline_->length : 0; }
  void SetTime(double seconds);  // what begins on the way is not told; its end stops it

  // Who pauses here finds the time standing at the beginning of the span. The spans live as long
  // as the game.
  Event<const TimelineSpan*> OnSpanBegan;
  Event<const TimelineSpan*> OnSpanEnded;  // only of those that began, also when it stops early

  bool isRealTime = false;

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  struct Bound {  // a span with what it changes
    const TimelineSpan* span;
    std::unique_ptr<BoundClip> clip;
    Ref<Object> object;
    bool isTold = false;
  };

  bool Step(double seconds);
  bool BeginSpans(double until);  // false: somebody paused, moved or stopped it
  void EndSpans(double now);
  void Show();
  void Bind();

  std::string name_;
  const Timeline* timeline_ = nullptr;
  std::shared_ptr<std::vector<Bound>> bound_;  // shared: who is shown may play anew
  std::shared_ptr<ComponentMotion> run_;
  size_t next_ = 0;  // the span that begins next
  double time_ = 0;
  double shownTime_ = 0;
  int jumps_ = 0;
  bool isPaused_ = false;
  bool isAtEnd_ = false;  // somebody moved it there
};
