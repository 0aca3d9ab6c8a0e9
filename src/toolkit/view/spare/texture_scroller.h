#pragma once

#include <memory>
#include <string>

#include "platform/engine/scene/component.h"

class Picture;

// Fills its object with a sprite that moves on for ever and comes in again on the other side:
//   <TextureScroller sprite="clouds" scrollSpeed="0.02 0" size="1080 400"/>
class TextureScroller : public Component {
 public:
  explicit TextureScroller(Object& object);

  Vec2 scrollSpeed;  // in sprites a second, to the left and up

  void Read(const Attributes& attributes) override;
  void Update() override;
  void Draw(Painter& painter, const Shown& shown) override;

 private:
  std::string sprite_;
  std::shared_ptr<const Picture> picture_;
  Vec2 offset_;  // from 0 to 1
};
