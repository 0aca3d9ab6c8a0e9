#include "platform/engine/input/touch_dispatch.h"

#include <algorithm>
#include <utility>

#include "base/log.h"
#include "platform/engine/input/scroll_area.h"
#include "platform/engine/input/touch_hits.h"
#include "platform/engine/scene/camera.h"

namespace {

constexpr float kDragDistance = 24;  // pixels of the screen: less is a trembling finger

// Calls a component that may have died meanwhile, or that fails.
template <class Call>
bool TellTouched(const Ref<Component>& component, const Call& call) {
  if (!component) return false;
  Component& told = *component;
  try {
    return call(dynamic_cast<Touchable&>(told));
  } catch (...) {
    LogException(std::current_exception(), told.GetObject().name + ": handling a touch failed");
    return false;
  }
}

void TellAll(const std::vector<Ref<Component>>& components, const Touch& touch,
             void (Touchable::*what)(const Touch&)) {
  for (const Ref<Component>& component : components) {
    TellTouched(component, [&](Touchable& touchable) {
      (touchable.*what)(touch);
      return true;
    });
  }
}

}  // namespace

void TouchDispatch::Handle(const Finger& finger) {
  if (finger.phase == FingerPhase::Began) {
    grips_.push_back(Press(finger));
    return;
  }
  const auto found = std::ranges::find(grips_, finger.finger, &Grip::finger);
  if (found == grips_.end()) return;
  Grip grip = std::move(*found);
  grips_.erase(found);

  CheckClick(grip, finger);
  CheckDrag(grip, finger);
  Drag(grip, finger);
  if (finger.IsDown()) {
    grips_.push_back(std::move(grip));
  } else {
    Release(grip, finger);
  }
}

bool TouchDispatch::Wheel(Vec2 at, float notches) const {
  const Ref<Object> touched = hits_.Front(at);
  return !Ask(touched, [&](Touchable& touchable) { return touchable.OnWheel(notches); }).empty();
}

// The first object, from `first` upwards, of which a component says yes.
template <class Question>
TouchDispatch::Takers TouchDispatch::Ask(const Ref<Object>& first, const Question& question) const {
  for (Ref<Object> object = first; object; object = object ? object->Parent() : nullptr) {
    if (!hits_.IsReachable(*object)) continue;
    Takers asked;
    for (const auto& component : object->Components()) {
      if (dynamic_cast<Touchable*>(component.get())) asked.push_back(component.get());
    }
    Takers takers;
    for (const Ref<Component>& component : asked) {
      if (TellTouched(component, question)) takers.push_back(component);
    }
    if (!takers.empty()) return takers;
  }
  return {};
}

TouchDispatch::Grip TouchDispatch::Press(const Finger& finger) const {
  Grip grip;
  grip.finger = finger.finger;
  grip.touched = hits_.Front(finger.at);
  // Who stops a gliding list has not aimed at what happens to pass.
  ScrollArea* list = grip.touched ? grip.touched->InParents<ScrollArea>() : nullptr;
  if (list && list->Catch()) return grip;
  // One that is switched off, or does not hear yet, keeps the press from its parents, but they may
  // be dragged by it.
  if (finger.isEcho || !grip.touched || !hits_.IsReachable(*grip.touched)) return grip;
  grip.pressed = Ask(grip.touched, [&](Touchable& touchable) { return touchable.OnPress(finger); });
  grip.canClick = !grip.pressed.empty();
  return grip;
}

bool TouchDispatch::IsReachable(const Takers& takers) const {
  return std::ranges::any_of(takers, [&](const Ref<Component>& component) {
    return component && hits_.IsReachable(component->GetObject());
  });
}

// What was destroyed, hidden, switched off, covered, left or changed under the finger is not
// clicked.
void TouchDispatch::CheckClick(Grip& grip, const Finger& finger) const {
  if (!grip.canClick) return;
  if (!finger.isEcho && IsReachable(grip.pressed)) {
    const auto alive = std::ranges::find_if(grip.pressed, [](const auto& c) { return bool(c); });
    const Object& pressed = (*alive)->GetObject();
    const Object* under = hits_.Front(finger.at, &pressed);
    if (under && under->IsBelow(pressed)) return;
  }
  LosePress(grip, finger);
}

void TouchDispatch::LosePress(Grip& grip, const Touch& touch) const {
  if (!std::exchange(grip.canClick, false)) return;
  TellAll(grip.pressed, touch, &Touchable::OnExit);
}

void TouchDispatch::CheckDrag(Grip& grip, const Touch& touch) const {
  if (grip.wasDragAsked || Length(touch.at - touch.start) < kDragDistance) return;
  grip.wasDragAsked = true;
  const Ref<Object> touched = grip.touched;
  if (!touched) return;
  grip.dragged = Ask(touched, [&](Touchable& touchable) { return touchable.OnDragBegin(touch); });
  if (grip.dragged.empty()) {
    // On the ground it moves the map, and what stands there travels with the finger.
    if (touched && touched->InParents<WorldRoot>()) LosePress(grip, touch);
    return;
  }
  const bool isOwnDrag = std::ranges::any_of(grip.dragged, [&](const Ref<Component>& component) {
    return std::ranges::find(grip.pressed, component) != grip.pressed.end();
  });
  if (isOwnDrag) {
    grip.canClick = false;
  } else {
    LosePress(grip, touch);
  }
}

void TouchDispatch::Drag(Grip& grip, const Finger& finger) const {
  if (grip.dragged.empty()) return;
  if (!IsReachable(grip.dragged)) {
    TellAll(std::exchange(grip.dragged, {}), finger, &Touchable::OnDragEnd);
    return;
  }
  // Also while the finger rests: who follows its speed must see it stop. But not in the frame of
  // its release, or every swing would end in a rest.
  if (finger.IsDown() || finger.moved != Vec2()) {
    TellAll(grip.dragged, finger, &Touchable::OnDrag);
  }
}

void TouchDispatch::Release(Grip& grip, const Touch& touch) const {
  TellAll(grip.dragged, touch, &Touchable::OnDragEnd);
  TellAll(grip.pressed, touch, &Touchable::OnRelease);
  if (grip.canClick && !ShowsThing(grip)) TellAll(grip.pressed, touch, &Touchable::OnClick);
}

// Nobody pays for what he can't see: the list around its price glides there first.
bool TouchDispatch::ShowsThing(const Grip& grip) const {
  const auto price = std::ranges::find_if(grip.pressed, [](const Ref<Component>& component) {
    return component && dynamic_cast<const Touchable&>(*component).Costs();
  });
  if (price == grip.pressed.end()) return false;
  const Object& object = (*price)->GetObject();
  const Vec2 way = hits_.WayToThing(object);
  return way != Vec2() && object.InParents<ScrollArea>()->Glide(way);
}
