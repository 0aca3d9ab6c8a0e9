#pragma once

#include "camera/camera_drag.h"
#include "platform/engine/input/button.h"

// A marker on the map, with its "button". It keeps its size on the screen.
class BaseWorldUIView : public View {
 public:
  using View::View;

  Button& GetButton() const { return *button_; }
  void MoveTo(const Object& pivot) { SetGroundPlace(GetObject(), GroundPlace(pivot)); }
  void Scale(const ICameraDrag& camera) {
    const float scale = camera.CurrentZoom() / camera.DefaultOrthographicSize();
    GetObject().scale = {scale, scale};
  }

 private:
  Part<Button> button_{*this, "button"};
};
