/*
 * Answers questions about the pointer, single fingers and the objects under them from the engine's
 * input. Nothing is stored between calls: presses and releases are read from the phase that a
 * finger has now, and objects are looked up anew at its place.
 */
#include "toolkit/view/spare/input_module.h"

#include "base/error.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/camera.h"

namespace {

// False for every button but 0, and also when there is no pointer.
bool IsPointerIn(const Input& input, int button, FingerPhase phase) {
  const Finger* pointer = input.Pointer();
  return button == 0 && pointer && pointer->phase == phase;
}

}  // namespace

Vec3 InputProvider::MousePosition() const {
  const Vec2 place = input_.PointerPlace();
  return {place.x, place.y, 0};
}

Finger InputProvider::GetTouch(int index) const {
  const std::vector<Finger>& fingers = input_.Fingers();
  // The signed size matters: compared with an unsigned one, a negative index would turn into a
  // huge number.
  if (index < 0 || index >= std::ssize(fingers)) throw ArgumentError("there is no such touch");
  return fingers[index];
}

bool InputProvider::GetMouseButtonDown(int button) const {
  return IsPointerIn(input_, button, FingerPhase::Began);
}

bool InputProvider::GetMouseButtonUp(int button) const {
  return IsPointerIn(input_, button, FingerPhase::Ended);
}

SceneLayer LayerOf(const Object& object) {
  // What has no world root above it counts as UI.
  return object.InParents<WorldRoot>() ? SceneLayer::World : SceneLayer::UI;
}

PointerEventData VantorelInputModule::GetCurrentPointerEventData(int button) const {
  const Vec2 place = input_.PointerPlace();
  return {button, place, input_.ObjectAt(place)};
}

PointerEventData VantorelInputModule::GetCurrentPointerEventData(int button, bool& pressed,
                                                                 bool& released) const {
  pressed = IsPointerIn(input_, button, FingerPhase::Began);
  released = IsPointerIn(input_, button, FingerPhase::Ended);
  return GetCurrentPointerEventData(button);
}

PointerEventData VantorelInputModule::GetTouchEventData(const Finger& touch, bool& pressed,
                                                        bool& released) const {
  // The phase comes from the finger given, not from the pointer, so this also works for a second
  // finger.
  pressed = touch.phase == FingerPhase::Began;
  released = touch.phase == FingerPhase::Ended;
  return {touch.finger, touch.at, input_.ObjectAt(touch.at)};
}

bool VantorelInputModule::IsPointerOverLayer(int button, SceneLayer layer) const {
  const PointerEventData data = GetCurrentPointerEventData(button);
  // With nothing under the pointer the answer is false for both layers.
  return data.entered && LayerOf(*data.entered) == layer;
}

void GraphicRaycaster::Raycast(const PointerEventData& eventData,
                               std::vector<Ref<Object>>& resultAppendList) const {
  // Once the canvas is destroyed, nothing is found and the list stays as it was.
  if (!canvas_) return;
  for (Object* object : input_.ObjectsAt(eventData.position)) {
    // Hits are added behind what the list already holds; a caller that reuses it must clear it
    // first.
    if (object->IsBelow(*canvas_)) resultAppendList.push_back(object);
  }
}
