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

// A little inside, for the edge of something that grows is not always touched.
Vec2 NearestPlace(const Rect& area, Vec2 to) {
  const Vec2 nearest = {std::clamp(to.x, area.x, area.x + area.width),
                        std::clamp(to.y, area.y, area.y + area.height)};
  return nearest + (area.Center() - nearest) * 0.05f;
}

bool CostsSomething(const Object& touched) {
  for (const Object* object = &touched; object; object = object->Parent()) {
    const auto* touchable = object->Get<Touchable>();
    if (touchable && touchable->Costs()) return true;
  }
  return false;
}

}  // namespace

bool TapRow::GoesOn(const Newcomer& newcomer) const {
  return rest_ + SecondsOf(stage_.Clock()) < newcomer.rest;
}

bool TapRow::IsOnSpot(Vec2 at) const { return Length(at - spot_) < kSameSpot; }

bool TapRow::IsEcho(Vec2 at) const { return IsNew(hits_.Front(at), IsOnSpot(at)); }

bool TapRow::Add(Vec2 at) {
  const Object* touched = hits_.Front(at);
  if (IsOnSpot(at) && rest_ < kInsisting) {
    std::erase_if(newcomers_, [](const Newcomer& known) {
      return known.isAnywhere && known.age >= kRestToRead;
    });
  }
  const bool isEcho = IsNew(touched, IsOnSpot(at));
  if (!IsOnSpot(at)) {
    std::erase_if(newcomers_, [](const Newcomer& known) { return !known.isAnywhere; });
  }
  spot_ = at;
  rest_ = 0;
  return isEcho;
}

void TapRow::HasCome(const Object& newcomer, double rest) {
  Note({.object = newcomer, .rest = rest});
}

// What a window asks when it opens has not changed.
void TapRow::HasChanged(const Object& control) {
  Note({.object = control, .rest = HasJustComeWithWindow(control) ? kRest : kRestAfterChange});
}

void TapRow::HasUncovered() {
  const Object& all = stage_.Root();
  Note({.object = all, .rest = 0});
  Note({.object = all, .part = Part::Buttons});
  HasNewPrices();
}

void TapRow::HasNewPrices() {
  const Object& all = stage_.Root();
  Note({.object = all, .part = Part::Prices, .rest = kRestAfterChange});
  Note({.object = all, .part = Part::Prices, .isAnywhere = true, .rest = kRestToRead});
}

void TapRow::HasNewPrice(const Object& control) {
  Note({.object = control, .isAnywhere = true, .rest = kRestToRead});
}

void TapRow::Note(Newcomer newcomer) {
  const auto known = std::ranges::find_if(newcomers_, [&](const Newcomer& other) {
    return other.object == newcomer.object && other.part == newcomer.part &&
           other.isAnywhere == newcomer.isAnywhere;
  });
  if (known != newcomers_.end()) {
    newcomer.rest = std::max(newcomer.rest, known->rest);
    newcomers_.erase(known);
  }
  newcomer.isOfRow = GoesOn(newcomer);
  newcomers_.push_back(std::move(newcomer));
}

bool TapRow::HasJustComeWithWindow(const Object& control) const {
  return std::ranges::any_of(newcomers_, [&](const Newcomer& window) {
    return window.object && window.object != &control && control.IsBelow(*window.object) &&
           window.part == Part::All && window.rest > 0 && window.age < kReaction;
  });
}

bool TapRow::IsNew(const Object* touched, bool isOnSpot) const {
  if (newcomers_.empty()) return false;
  const Object& object = touched ? *touched : stage_.Root();
  const bool isButton = object.InParents<Button>() != nullptr;  // it can be pale
  return std::ranges::any_of(newcomers_, [&](const Newcomer& newcomer) {
    if (!(newcomer.isAnywhere ? isButton : isOnSpot)) return false;
    if (!newcomer.object || !object.IsBelow(*newcomer.object) || IsOver(newcomer)) return false;
    if (newcomer.part == Part::Buttons) return isButton;
    return newcomer.part == Part::All || CostsSomething(object);
  });
}

bool TapRow::IsOver(const Newcomer& newcomer) const {
  if (newcomer.age < (newcomer.isAnywhere ? kRestToRead : kReaction)) return false;
  const bool isTooLate = newcomer.isAnywhere && newcomer.age >= kLongestWait;
  return !newcomer.isOfRow || !GoesOn(newcomer) || isTooLate;
}

void TapRow::Step(bool isTouched) {
  const double passed = SecondsOf(stage_.Clock());
  rest_ = isTouched ? 0 : rest_ + passed;
  for (Newcomer& newcomer : newcomers_) newcomer.age += passed;
  std::erase_if(newcomers_, [this](const Newcomer& newcomer) { return IsOver(newcomer); });
  for (const Ref<Button>& button : std::exchange(pale_, ButtonsThatWait())) {
    if (button) button->SetPale(false);
  }
  for (const Ref<Button>& button : pale_) button->SetPale(true);
}

// All that the next tap might hit.
std::vector<Ref<Button>> TapRow::ButtonsThatWait() const {
  std::vector<Ref<Button>> waiting;
  if (newcomers_.empty()) return waiting;
  const auto nearest = [&](const Object& button) {
    return NearestPlace(button.WorldRect(), spot_);
  };
  for (const Shown& shown : stage_.CollectShown()) {
    Button* button = shown.object->Get<Button>();
    if (!button) continue;
    const bool isOnSpot = Length(nearest(*shown.object) - spot_) < kSameSpot;
    if (IsNew(shown.object, isOnSpot)) waiting.emplace_back(*button);
  }
  std::erase_if(waiting, [&](const Ref<Button>& button) {
    const Object* touched = hits_.Front(nearest(button->GetObject()));
    return !touched || !touched->IsBelow(button->GetObject());
  });
  return waiting;
}
