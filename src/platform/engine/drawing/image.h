#pragma once

#include <memory>
#include <string>

#include "base/geometry.h"
#include "platform/engine/scene/component.h"

class Picture;

// Shows a sprite: <Image sprite="energy" size="84 84" tint="#FFFFFF" border="12"/>
class Image : public Component {
 public:
  using Component::Component;

  void SetSprite(std::string_view name);  // empty: nothing is shown
  const std::string& Sprite() const { return sprite_; }
  void SetPicture(std::shared_ptr<const Picture> picture);  // instead of a sprite
  void SetTint(Color tint) { tint_ = tint; }
  void SetFlash(float flash) { flash_ = flash; }  // light added over the picture, 0 to 1
  void SetMirrored(bool isMirrored) { isMirrored_ = isMirrored; }
  // How much of it is seen, from the left, or from the bottom with fill="up".
  void SetFill(float fraction);
  float Fill() const { return fill_; }

  void Read(const Attributes& attributes) override;
  void OnEnabled() override;
  void Draw(Painter& painter, const Shown& shown) override;

 private:
  void FetchPicture();

  std::string sprite_;
  std::shared_ptr<const Picture> picture_;  // fetched when it is shown or changed
  Color tint_ = kWhite;
  float flash_ = 0;
  float fill_ = 1;
  float border_ = 0;
  bool isMirrored_ = false;
  bool fillsUp_ = false;
};

// A painted panel behind what stands on the object: any element with skin="pill".
class Panel : public Component {
 public:
  using Component::Component;

  void SetSkin(std::string_view name);
  const std::string& Skin() const { return skin_; }

  void Read(const Attributes& attributes) override;
  void Draw(Painter& painter, const Shown& shown) override;

 private:
  std::string skin_;
  std::shared_ptr<const Picture> picture_;
  Vec2 paintedSize_;
};
