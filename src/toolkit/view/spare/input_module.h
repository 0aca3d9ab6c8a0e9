#pragma once

#include <vector>

#include "base/geometry.h"
#include "base/ref.h"
#include "platform/engine/input/touch_finger.h"
#include "platform/engine/scene/object.h"

class Input;

// How the rules read the pointer: a test can hand them one of its own.
class IInputProvider {
 public:
  virtual ~IInputProvider() = default;
  virtual Vec3 MousePosition() const = 0;
  virtual Finger GetTouch(int index) const = 0;  // throws when there are fewer
  virtual bool GetMouseButtonDown(int button) const = 0;
  virtual bool GetMouseButtonUp(int button) const = 0;
};

class InputProvider : public IInputProvider {
 public:
  explicit InputProvider(const Input& input) : input_(input) {}

  Vec3 MousePosition() const override;
  Finger GetTouch(int index) const override;
  bool GetMouseButtonDown(int button) const override;
  bool GetMouseButtonUp(int button) const override;

 private:
  const Input& input_;
};

enum class SceneLayer { World, UI };

SceneLayer LayerOf(const Object& object);

// Where a pointer is, and the frontmost object there.
struct PointerEventData {
  int pointerId = 0;
  Vec2 position = {};
  Ref<Object> entered = {};
};

// The pointer together with what lies under it. Only the left button, 0, is ever pressed: it is
// also the first finger on the screen.
class IVantorelInputModule {
 public:
  virtual ~IVantorelInputModule() = default;
  virtual PointerEventData GetCurrentPointerEventData(int button) const = 0;
  virtual PointerEventData GetCurrentPointerEventData(int button, bool& pressed,
                                                      bool& released) const = 0;
  virtual PointerEventData GetTouchEventData(const Finger& touch, bool& pressed,
                                             bool& released) const = 0;
  virtual bool IsPointerOverLayer(int button, SceneLayer layer) const = 0;
};

class VantorelInputModule : public IVantorelInputModule {
 public:
  explicit VantorelInputModule(const Input& input) : input_(input) {}

  PointerEventData GetCurrentPointerEventData(int button) const override;
  PointerEventData GetCurrentPointerEventData(int button, bool& pressed,
                                              bool& released) const override;
  PointerEventData GetTouchEventData(const Finger& touch, bool& pressed,
                                     bool& released) const override;
  bool IsPointerOverLayer(int button, SceneLayer layer) const override;

 private:
  const Input& input_;
};

// Finds what belongs to one canvas, from front to back.
class GraphicRaycaster {
 public:
  GraphicRaycaster(const Input& input, Object& canvas) : input_(input), canvas_(canvas) {}
  void Raycast(const PointerEventData& eventData, std::vector<Ref<Object>>& resultAppendList) const;

 private:
  const Input& input_;
  Ref<Object> canvas_;
};
