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

bool TapRow::GoesOn() const { return rest_ + SecondsOf(stage_.Clock()) < kRest; }

bool TapRow::IsOnSpot(Vec2 at) const { return Length(at - spot_) < kSameSpot; }

bool TapRow::IsEcho(Vec2 at) const {
  return !newcomers_.empty() && IsOnSpot(at) && IsNew(hits_.Front(at));
}

bool TapRow::Add(Vec2 at) {
  const bool isEcho = IsEcho(at);
  if (!IsOnSpot(at)) newcomers_.clear();
  spot_ = at;
  rest_ = 0;
  return isEcho;
}

void TapRow::HasCome(const Object& newcomer) {
  std::erase_if(newcomers_, [&](const Newcomer& known) { return known.object == &newcomer; });
  newcomers_.push_back({newcomer, 0, GoesOn()});
}

void TapRow::HasUncovered() {
  const Ref<const Object> all = stage_.Root();
  const auto known = std::ranges::find(newcomers_, all, &Newcomer::object);
  known == newcomers_.end() ? newcomers_.push_back({all}) : static_cast<void>(known->age = 0);
}

bool TapRow::IsNew(const Object* touched) const {
  const Object& object = touched ? *touched : stage_.Root();
  return std::ranges::any_of(newcomers_, [&](const Newcomer& newcomer) {
    return newcomer.object && object.IsBelow(*newcomer.object) &&
           (newcomer.age < kReaction || (newcomer.isOfRow && GoesOn()));
  });
}

void TapRow::Step(bool isTouched) {
  const double passed = SecondsOf(stage_.Clock());
  rest_ = isTouched ? 0 : rest_ + passed;
  for (Newcomer& newcomer : newcomers_) newcomer.age += passed;
  std::erase_if(newcomers_, [this](const Newcomer& newcomer) {
    return newcomer.age >= kReaction && !(newcomer.isOfRow && rest_ < kRest);
  });
  for (const Ref<Button>& button : std::exchange(pale_, ButtonsThatWait())) {
    if (button) button->SetPale(false);
  }
  for (const Ref<Button>& button : pale_) button->SetPale(true);
}

// All that the next tap of the row might hit.
std::vector<Ref<Button>> TapRow::ButtonsThatWait() const {
  std::vector<Ref<Button>> waiting;
  if (newcomers_.empty()) return waiting;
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
