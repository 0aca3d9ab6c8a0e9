#pragma once

#include <string>

#include "platform/engine/scene/component.h"

// Softens the cut after a screen that has to be gone at once: afterimage="Board/Afterimage" shows
// that template beside it, for as long as the template's clip plays.
class Afterimage : public Component {
 public:
  using Component::Component;

  void Read(const Attributes& attributes) override;
  void OnEnabled() override;
  void OnStarted() override { hasBeenSeen_ = true; }
  void OnDisabled() override;
  void OnDestroyed() override { Remove(); }

 private:
  void Remove();

  std::string template_;
  Ref<Object> image_;
  Subscription fading_;
  bool hasBeenSeen_ = false;  // a screen may be made and put away within one frame
};
