#pragma once

#include <string>
#include <vector>

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/view.h"

// Rows of a list take these skins in turn: alternates="cell-light cell-dark".
class AlternatingBackground : public Component {
 public:
  using Component::Component;

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  std::vector<std::string> skins_;
};

// A picture that is costly to make: it tells its maker when nobody sees it.
class CullableRawImage : public Image {
 public:
  using Image::Image;

  bool IsVisible() const { return isVisible_; }
  void SetVisible(bool isVisible);

  Event<> OnVisibilityChanged;

  void Draw(Painter& painter, const Shown& shown) override;

 private:
  bool isVisible_ = true;
};

// A pointer that is drawn by the game: "idle", or "click" while it presses.
class CursorSprite : public View {
 public:
  using View::View;

  Vec2 Position() const { return container_->WorldCenter(); }
  void SetPosition(Vec2 place) { container_->SetWorldCenter(place); }
  void SetIdle() { ShowPressed(false); }
  void SetClick() { ShowPressed(true); }

 private:
  void ShowPressed(bool isPressed);

  Part<Object> container_{*this, "container"};
  Part<Object> idle_{*this, "idle"};
  Part<Object> click_{*this, "click"};
};
