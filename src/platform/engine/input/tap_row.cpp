#include "platform/engine/input/tap_row.h"

#include <algorithm>
#include <utility>

#include "platform/engine/input/button.h"
#include "platform/engine/input/touch_hits.h"
#include "platform/engine/scene/stage.h"

namespace {

constexpr float kSameSpot = 90;

// A frame that took longer was the machine's rest, not the finger's.
double SecondsOf(const FrameClock& frame) {
  constexpr double kLongestFrame = 0.35;
  return std::min(frame.RealDeltaTime(), kLongestFrame);
}

Vec2 NearestPlace(const Rect& area, Vec2 to) {
  return {std::clamp(to.x, area.x, area.x + area.width),
          std::clamp(to.y, area.y, area.y + area.height)};
}

}  // namespace

bool TapRow::Continues(Vec2 at) const {
  return rest_ + SecondsOf(stage_.Clock()) < kRest && Length(at - spot_) < kSameSpot;
}

void TapRow::Add(Vec2 at) {
  if (!Continues(at)) newcomers_.clear();
  spot_ = at;
  rest_ = 0;
}

bool TapRow::IsEcho(Vec2 at) const {
  return !newcomers_.empty() && Continues(at) && IsNew(hits_.Front(at));
}

void TapRow::HasCome(const Object& newcomer) {
  if (rest_ < kRest && std::ranges::count(newcomers_, Ref(newcomer)) == 0) {
    newcomers_.emplace_back(newcomer);
  }
}

bool TapRow::IsNew(const Object* touched) const {
  const Object& object = touched ? *touched : stage_.Root();
  return std::ranges::any_of(newcomers_, [&](const Ref<const Object>& newcomer) {
    return newcomer && object.IsBelow(*newcomer);
  });
}

void TapRow::Step(bool isTouched) {
  rest_ = isTouched ? 0 : rest_ + SecondsOf(stage_.Clock());
  for (const Ref<Button>& button : std::exchange(pale_, ButtonsThatWait())) {
    if (button) button->SetPale(false);
  }
  for (const Ref<Button>& button : pale_) button->SetPale(true);
}

// All that the next tap of the row might hit.
std::vector<Ref<Button>> TapRow::ButtonsThatWait() const {
  std::vector<Ref<Button>> waiting;
  if (newcomers_.empty() || rest_ >= kRest) return waiting;
  const auto nearest = [&](const Object& button) {
    return NearestPlace(button.WorldRect(), spot_);
  };
  for (const Shown& shown : stage_.CollectShown()) {
    if (Length(nearest(*shown.object) - spot_) >= kSameSpot || !IsNew(shown.object)) continue;
    if (Button* button = shown.object->Get<Button>()) waiting.emplace_back(*button);
  }
  std::erase_if(waiting, [&](const Ref<Button>& button) {
    const Object* touched = hits_.Front(nearest(button->GetObject()));
    return !touched || !touched->IsBelow(button->GetObject());
  });
  return waiting;
}
