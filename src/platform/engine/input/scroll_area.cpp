/*
 * Lets finger, wheel or calls move an object's first child, the content, within that object, and
 * brings it back from beyond its edges. Span derives from the content's pose how far it can go and
 * how far outside it stands. During a drag OnDrag places the content while LateUpdate measures its
 * speed; after release LateUpdate lets it coast or spring back. A glide is a distance still to go,
 * worked off before any coasting. SetPosition cancels both motions, so a new one has to be set
 * after it.
 */
#include "platform/engine/input/scroll_area.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/error.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

namespace {

constexpr float kSpeedLeftAfterASecond = 0.135f;
constexpr float kSlowest = 4;        // pixels a second: it stands
constexpr float kReadable = 100;     // pixels a second: one can aim at what passes
constexpr float kSpringRate = 12;    // how quickly it comes back from beyond an edge
constexpr float kGlideRate = 7;      // and glides to what it has to show
constexpr float kNotch = 160;        // pixels
constexpr float kNearEnough = 0.5f;  // pixels

// The further it is drawn beyond an edge, the less it follows.
float Stretched(float beyond, float view) {
  // The result grows with `beyond` but stays below `view`: 200 pixels in a view of 400 give 400 *
  // (1 - 1 / 1.275), about 86.
  if (view <= 0) return 0;
  const float share = 1 - 1 / (std::abs(beyond) * 0.55f / view + 1);
  return std::copysign(share * view, beyond);
}

}  // namespace

ScrollArea::ScrollArea(Object& object) : Component(object) {
  object.clips = true;
  SetUpdating(true);
}

void ScrollArea::Read(const Attributes& attributes) {
  const std::string_view axes = attributes.Text("scrolls", "both");
  scrollsX = axes != "y";
  scrollsY = axes != "x";
  hasInertia = attributes.Flag("inertia", true);
  isElastic = attributes.Flag("elastic", true);
}

Object& ScrollArea::Content() const {
  const auto& children = GetObject().Children();
  if (children.empty()) throw InvalidOperationError(Name() + " has nothing to scroll");
  return *children.front();
}

float ScrollArea::Span::Room() const { return std::max(0.0f, content - view); }

// Positive for a gap before the content, negative for one after it: view 400 and content 1000
// leave a room of 600, so a start of -650 is -50 beyond. Content shorter than the view has no room
// and belongs at 0.
float ScrollArea::Span::Beyond() const {
  if (start > 0) return start;
  return std::min(0.0f, start + Room());
}

ScrollArea::Span ScrollArea::SpanX() const {
  const Object& content = Content();
  return {GetObject().Size().x, content.Size().x * content.scale.x, content.LocalPose().at.x};
}

ScrollArea::Span ScrollArea::SpanY() const {
  const Object& content = Content();
  return {GetObject().Size().y, content.Size().y * content.scale.y, content.LocalPose().at.y};
}

Vec2 ScrollArea::Beyond() const {
  return {scrollsX ? SpanX().Beyond() : 0, scrollsY ? SpanY().Beyond() : 0};
}

void ScrollArea::Shift(Vec2 pixels) {
  if (scrollsX) Content().at.x += pixels.x;
  if (scrollsY) Content().at.y += pixels.y;
}

// Ignores the edges and the scrolling axes. lastPosition_ moves along so that LateUpdate does not
// take a jump during a drag for the finger's speed.
void ScrollArea::SetPosition(Vec2 position) {
  Content().at = position;
  lastPosition_ = position;
  velocity_ = glide_ = {};
}

Vec2 ScrollArea::NormalizedPosition() const {
  const auto share = [](const Span& span) {
    return span.Room() > 0 ? std::clamp(-span.start / span.Room(), 0.0f, 1.0f) : 0.0f;
  };
  return {share(SpanX()), 1 - share(SpanY())};
}

void ScrollArea::SetNormalizedPosition(Vec2 position) {
  const Span x = SpanX();
  const Span y = SpanY();
  Shift({-position.x * x.Room() - x.start, -(1 - position.y) * y.Room() - y.start});
  SetPosition(Position());
}

Vec2 ScrollArea::PositionToShow(const Object& target) const {
  // Where the target stands within the content does not change while that moves.
  const Rect place = target.WorldRect();
  const Pose view = GetObject().World();
  const Vec2 from = view.Inverse(place.Corner());
  const Vec2 to = view.Inverse({place.Right(), place.Bottom()});
  // Shifts no more than needed: a target from 700 to 800 in a view of 400 gives -400. If that
  // would cut off its start, the start wins. The clamp keeps the content within its edges.
  const auto way = [](float start, float end, const Span& span) {
    float shift = std::min(0.0f, span.view - end);
    if (start + shift < 0) shift = -start;
    return std::clamp(span.start + shift, -span.Room(), 0.0f) - span.start;
  };
  Vec2 position = Position();
  if (scrollsX) position.x += way(from.x, to.x, SpanX());
  if (scrollsY) position.y += way(from.y, to.y, SpanY());
  return position;
}

void ScrollArea::ScrollBy(Vec2 pixels) {
  Shift(-pixels);
  Shift(-Beyond());
  SetPosition(Position());
}

// Finds the end by really scrolling there, edges included, then goes back and leaves the
// difference to LateUpdate. glide_ is set last because SetPosition clears it. The minus is there
// because ScrollBy moves the content against its argument.
bool ScrollArea::Glide(Vec2 way) {
  const Vec2 start = Position();
  ScrollBy(-way / GetObject().World().scale);
  const Vec2 end = Position();
  SetPosition(start);
  glide_ = end - start;
  return Length(glide_) > kNearEnough;
}

void ScrollArea::OnDisabled() {
  EndDrag();
  velocity_ = glide_ = {};
}

void ScrollArea::LateUpdate() {
  if (GetObject().Children().empty()) return;
  const float seconds = static_cast<float>(GetStage().Clock().DeltaTime());
  if (seconds <= 0) return;
  if (isDragged_) {
    // Smoothed: one frame alone says little about the speed of a finger.
    const Vec2 speed = (Position() - lastPosition_) / seconds;
    // At 60 frames a second the newest speed weighs a third, from 0.05 seconds on it counts alone.
    // This also runs while the finger rests, so the speed fades before a late release.
    velocity_ = Lerp(velocity_, speed, std::min(1.0f, seconds * 20));
    lastPosition_ = Position();
    return;
  }
  if (glide_ != Vec2()) {
    // The last bit is taken whole, which makes glide_ exactly zero and ends this branch.
    const bool isThere = Length(glide_) < kNearEnough;
    const Vec2 step = isThere ? glide_ : glide_ * (1 - std::exp(-kGlideRate * seconds));
    glide_ -= step;
    return Shift(step);
  }
  const float slowing = std::pow(kSpeedLeftAfterASecond, seconds);
  const auto move = [&](float& velocity, float beyond) {
    if (beyond != 0) {
      velocity = 0;
      const bool isThere = !isElastic || std::abs(beyond) < kNearEnough;
      return isThere ? -beyond : -beyond * (1 - std::exp(-kSpringRate * seconds));
    }
    velocity *= slowing;
    if (std::abs(velocity) < kSlowest) velocity = 0;
    return velocity * seconds;
  };
  const Vec2 beyond = Beyond();
  if (beyond == Vec2() && velocity_ == Vec2()) return;
  Shift({move(velocity_.x, beyond.x), move(velocity_.y, beyond.y)});
  if (isElastic) return;
  // Without elasticity the overshoot is undone in the same frame, and only the axis that met its
  // edge loses its speed.
  const Vec2 tooFar = Beyond();
  Shift(-tooFar);
  if (tooFar.x != 0) velocity_.x = 0;
  if (tooFar.y != 0) velocity_.y = 0;
}

bool ScrollArea::Catch() {
  // A glide's speed is what is left times its rate: 20 pixels left make 140 a second, which counts
  // as moving.
  const Vec2 gliding = std::exchange(glide_, {}) * kGlideRate;
  return Length(std::exchange(velocity_, {}) + gliding) > kReadable;
}

bool ScrollArea::OnDragBegin(const Touch& touch) {
  if (GetObject().Children().empty()) return false;
  // Across its only direction the drag is meant for somebody around it.
  const Vec2 way = touch.at - touch.start;
  if (!scrollsY && std::abs(way.y) > std::abs(way.x)) return false;
  if (!scrollsX && std::abs(way.x) > std::abs(way.y)) return false;
  isDragged_ = true;
  velocity_ = glide_ = {};
  grabbedAt_ = touch.at;
  dragFrom_ = lastPosition_ = Position();
  OnScrollStartDrag.Raise();
  return true;
}

void ScrollArea::OnDrag(const Touch& touch) {
  if (!isDragged_) return;
  const Pose view = GetObject().World();
  // Worked out anew from where the drag began; adding to the present place would stretch what is
  // already stretched.
  Content().at = dragFrom_;
  Shift(view.Inverse(touch.at) - view.Inverse(grabbedAt_));
  const Vec2 beyond = Beyond();
  Shift(-beyond);
  if (isElastic) Shift({Stretched(beyond.x, SpanX().view), Stretched(beyond.y, SpanY().view)});
}

void ScrollArea::OnDragEnd(const Touch& touch) { EndDrag(); }

void ScrollArea::EndDrag() {
  // Both OnDragEnd and OnDisabled come here, and the exchange raises the event once for each drag.
  // Without inertia the spring still works, as it needs no speed.
  if (!std::exchange(isDragged_, false)) return;
  if (!hasInertia) velocity_ = {};
  OnScrollEndDrag.Raise();
}

bool ScrollArea::OnWheel(float notches) {
  if (GetObject().Children().empty()) return false;
  const float pixels = -notches * kNotch;
  ScrollBy(scrollsY ? Vec2{0, pixels} : Vec2{pixels, 0});
  return true;
}
