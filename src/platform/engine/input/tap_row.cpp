/*
 * Tells taps meant for what is on the screen from those that hit something which came up under a
 * finger already tapping. Quick taps near one place form a row; IsNew compares its start with the
 * times stamped by MarkNew and MarkScreenNew, all on the clock that Step advances. Step also turns
 * those buttons pale that would take the next tap for an echo.
 */
#include "platform/engine/input/tap_row.h"

#include <algorithm>
#include <utility>

#include "platform/engine/input/button.h"
#include "platform/engine/input/touch_hits.h"
#include "platform/engine/scene/stage.h"

// A little inside, for the edge of something that grows is not always touched.
static Vec2 NearestPlace(const Rect& area, Vec2 to) {
  const Vec2 nearest = {std::clamp(to.x, area.x, area.x + area.width),
                        std::clamp(to.y, area.y, area.y + area.height)};
  return nearest + (area.Center() - nearest) * 0.05f;
}

void TapRow::MarkNew(Object& newcomer) { newcomer.newSince = lastMark_ = now_; }

void TapRow::MarkScreenNew() { screenNewSince_ = lastMark_ = now_; }

bool TapRow::Add(Vec2 at) {
  // Judged before the fields below change, since IsInRow compares with the tap before this one.
  // For the same reason rowStart_ is settled before spot_ and lastTap_.
  const bool isEcho = IsEcho(at);
  if (!IsInRow(at)) rowStart_ = now_;
  spot_ = at;
  lastTap_ = now_;
  return isEcho;
}

void TapRow::Move(Vec2 at) {
  if (!IsInRow(at)) rowStart_ = now_;
}

bool TapRow::IsInRow(Vec2 at) const {
  constexpr float kFingertip = 90;
  return Length(at - spot_) < kFingertip && now_ - lastTap_ < kRest;
}

bool TapRow::IsEcho(Vec2 at) const {
  const Object* touched = hits_.Front(at);
  return IsNew(touched ? *touched : stage_.Root(), at);
}

bool TapRow::IsNew(const Object& touched, Vec2 at) const {
  double come = 0;
  bool costs = false;
  // A child is as new as the newest object around it, and costs if one of them does.
  for (const Object* object = &touched; object; object = object->Parent()) {
    come = std::max(come, object->newSince);
    const auto* touchable = object->Get<Touchable>();
    costs = costs || (touchable && touchable->Costs());
  }
  const bool isInRow = IsInRow(at);
  // What costs is new for as long as the row lasts in which it came, and for kGlance even without
  // a row. Anything else, a changed screen included, needs both a row and a recent change.
  if (costs && isInRow && come > rowStart_) return true;
  if (costs && now_ - come < kGlance) return true;
  const double changed = std::max(come, screenNewSince_);
  return isInRow && changed > rowStart_ && now_ - changed < (costs ? kRest : kMoment);
}

void TapRow::Step() {
  // A frame that took longer was the machine's rest, not the finger's.
  constexpr double kLongestFrame = 0.35;
  now_ += std::min(stage_.Clock().RealDeltaTime(), kLongestFrame);
  // Pale buttons keep this going after the last mark has aged, so that they get their colour back.
  if (pale_.empty() && now_ - lastMark_ > kRest) return;
  const std::vector<Ref<Button>> before = std::exchange(pale_, ButtonsThatWait());
  for (const Ref<Button>& button : pale_) button->SetPale(true);
  for (const Ref<Button>& button : before) {
    if (button) button->SetPale(false);
  }
}

// All that the next tap might hit, as much of each as its list shows.
std::vector<Ref<Button>> TapRow::ButtonsThatWait() const {
  const auto isDeafAt = [this](const Object& object, Vec2 place) {
    if (!IsNew(object, place)) return false;
    const Object* touched = hits_.Front(place);
    return touched && touched->IsBelow(object);
  };
  std::vector<Ref<Button>> buttons;
  for (const Shown& shown : std::vector(stage_.CollectShown())) {
    const Object& object = *shown.object;
    auto* button = object.Get<Button>();
    if (!button || !button->OnClick.HasListeners()) continue;  // houses only make a sound
    const Rect seen = Intersection(object.WorldRect(), shown.clip);
    if (seen.Size() == Vec2()) continue;
    // The place nearest to the last tap decides whether a wide button is within the row: its
    // centre may be more than a fingertip away. The centre is tried too, as something may cover
    // the nearest place.
    const bool isDeaf =
        isDeafAt(object, NearestPlace(seen, spot_)) || isDeafAt(object, seen.Center());
    if (isDeaf && hits_.IsReachable(object)) buttons.emplace_back(*button);
  }
  return buttons;
}
