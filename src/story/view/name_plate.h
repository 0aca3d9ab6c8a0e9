#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// The name of who speaks, on a plate of his colour. It grows with a long name.
class NamePlate : public View {
 public:
  using View::View;

  void Setup(std::string_view name, Color color);
  void OnCreated() override { leastWidth_ = GetObject().size.x; }

 private:
  Part<Image> background_{*this, "background"};
  Part<Text> name_{*this, "name"};
  float leastWidth_ = 0;
};
