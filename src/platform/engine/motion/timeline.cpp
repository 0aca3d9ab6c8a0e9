/*
 * Plays the spans of a timeline on the objects below its own. Play starts a motion that calls Step
 * each frame: Step tells the spans that begin, moves the time, shows the poses and tells the spans
 * that ended. Listeners may pause, jump, stop or play anew from within these events, so after each
 * of them the code compares run_ and jumps_ with what it knew before.
 */
#include "platform/engine/motion/timeline.h"

#include <algorithm>
#include <limits>

#include "platform/engine/motion/clip.h"
#include "platform/engine/motion/motions.h"

// The pointers lead into `spans` and hold as long as that vector is unchanged.
std::vector<const TimelineSpan*> Timeline::Spans(std::string_view kind) const {
  std::vector<const TimelineSpan*> found;
  for (const TimelineSpan& span : spans) {
    if (span.kind == kind) found.push_back(&span);
  }
  return found;
}

TimelinePlayer::TimelinePlayer(Object& object) : Component(object) {}

TimelinePlayer::~TimelinePlayer() = default;

void TimelinePlayer::Read(const Attributes& attributes) {
  name_ = attributes.Text("timeline");
  isRealTime = attributes.Flag("realtime");
}

void TimelinePlayer::OnCreated() {
  if (!timeline_ && !name_.empty()) SetTimeline(name_);
}

void TimelinePlayer::SetTimeline(std::string_view name) {
  Stop();
  timeline_ = Service<Motions>().clips.FindTimeline(name);
}

Ending TimelinePlayer::Play() {
  Stop();
  time_ = 0;
  next_ = 0;
  isPaused_ = false;
  isAtEnd_ = false;
  const auto run = run_ =
      std::make_shared<ComponentMotion>(*this, [this](double seconds) { return Step(seconds); });
  run->isRealTime = isRealTime;
  const Ending ending = Service<Motions>().Start(run);
  Bind();
  Show();
  return ending;
}

void TimelinePlayer::Bind() {
  bound_ = std::make_shared<std::vector<Bound>>();
  // A time before all spans, so that the next Show treats none of them as shown already.
  shownTime_ = -1;
  if (!timeline_) return;
  for (const TimelineSpan& span : timeline_->spans) {
    Bound& bound = bound_->emplace_back(Bound{&span, nullptr, {}});
    bound.object = FindPartOf(GetObject(), span.attributes.Text("of"));
    if (!span.clip || !bound.object) continue;
    bound.clip = std::make_unique<BoundClip>(*span.clip, *bound.object);
  }
}

void TimelinePlayer::Stop() {
  if (!run_) return;
  // run_ is emptied before the events are raised, so a listener that calls Stop again finds
  // nothing to do. Infinity lies outside every span and so ends all that were told.
  std::exchange(run_, nullptr)->Stop();
  EndSpans(std::numeric_limits<double>::infinity());
}

void TimelinePlayer::OnDestroyed() { Stop(); }

void TimelinePlayer::SetTime(double seconds) {
  if (!run_ || !timeline_) return;
  ++jumps_;
  time_ = std::clamp(seconds, 0.0, Length());
  isAtEnd_ = time_ == Length();
  // Spans that begin exactly at the new time are still to be told, earlier ones are skipped. At
  // the end of the timeline all are skipped.
  next_ = std::ranges::lower_bound(timeline_->spans, time_, {}, &TimelineSpan::from) -
          timeline_->spans.begin();
  if (isAtEnd_) next_ = timeline_->spans.size();
  shownTime_ = -1;
  Show();
}

bool TimelinePlayer::Step(double seconds) {
  // A hidden player goes straight to its last pose, and isAtEnd_ then carries it past a pause.
  if (!IsEnabled()) SetTime(Length());
  if (isPaused_ && !isAtEnd_) return true;
  const auto run = run_;
  // Without a timeline the length is 0, so this first step is also the last.
  const bool isUndisturbed = !timeline_ || BeginSpans(time_ + seconds);
  // Another run means that a listener stopped or restarted the player; the new state must not be
  // touched by the old step.
  if (run_ != run) return false;
  if (isUndisturbed) time_ = std::min(time_ + seconds, Length());
  Show();
  if (run_ != run) return false;
  EndSpans(time_);
  if (run_ != run) return false;
  if (!isUndisturbed || time_ < Length()) return true;
  Stop();
  return false;
}

bool TimelinePlayer::BeginSpans(double until) {
  const auto run = run_;
  const int jumps = jumps_;
  const bool reachesEnd = until >= Length();
  while (next_ < timeline_->spans.size()) {
    const TimelineSpan& span = timeline_->spans[next_];
    // The end of a step does not belong to it, except at the end of the timeline, where a span
    // that begins at the very end has its last chance.
    if (span.from >= until && !reachesEnd) break;
    // Listeners find the time at the start of the span. If one pauses, it stays there; otherwise
    // the old time returns for the next span.
    const double before = std::exchange(time_, span.from);
    (*bound_)[next_++].isTold = true;
    OnSpanBegan.Raise(&span);
    if (run_ != run || jumps_ != jumps || isPaused_) return false;
    time_ = before;
  }
  return true;
}

void TimelinePlayer::EndSpans(double now) {
  // The copy keeps the list alive when a listener plays anew and bound_ is replaced.
  const auto all = bound_;
  for (Bound& bound : *all) {
    // A span whose from and to are equal is never inside, so it ends at the first call after it
    // was told.
    const bool isInside = now < bound.span->to && now >= bound.span->from;
    if (!isInside && std::exchange(bound.isTold, false)) OnSpanEnded.Raise(bound.span);
  }
}

void TimelinePlayer::Show() {
  const double before = std::exchange(shownTime_, time_);
  const double now = time_;
  const auto all = bound_;
  for (const Bound& bound : *all) {
    // Activating an object may have started a new play, whose poses must not be overwritten.
    if (bound_ != all) return;
    const TimelineSpan& span = *bound.span;
    if (span.kind == "Active" && bound.object) {
      // Several spans may share the object.
      bound.object->SetActive(std::ranges::any_of(*all, [&](const Bound& other) {
        return other.span->kind == "Active" && other.object == bound.object &&
               now >= other.span->from && now < other.span->to;
      }));
    }
    // One that has ended is shown once more, in its last pose.
    if (bound.clip && now >= span.from && before <= span.to) {
      bound.clip->Show(std::min(now, span.to) - span.from);
    }
  }
}
