#pragma once

#include "platform/engine/input/touch.h"
#include "platform/engine/scene/component.h"

// Opens the link that is tapped in the text of its object: <Text links="yes">…</Text>
class HyperlinkListener : public Component, public Touchable {
 public:
  using Component::Component;

  bool OnPress(const Touch& touch) override;  // only on a link
  void OnClick(const Touch& touch) override;

 private:
  std::string LinkAt(Vec2 point) const;
};
