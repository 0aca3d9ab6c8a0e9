/*
 * Draws sprites and painted panels. Image fetches its picture when it is enabled or renamed, and
 * Draw fetches it if that has not happened; Panel waits for Draw, as it needs the size.
 */
#include "platform/engine/drawing/image.h"

#include <algorithm>
#include <utility>

#include "platform/engine/drawing/painter.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

void Image::SetSprite(std::string_view name) {
  // An empty name goes on even when nothing changes, because sprite_ is also empty after
  // SetPicture and that picture must go.
  if (sprite_ == name && !name.empty()) return;
  sprite_ = name;
  picture_ = nullptr;
  if (IsEnabled()) FetchPicture();
}

void Image::SetPicture(std::shared_ptr<const Picture> picture) {
  // Without a name, neither FetchPicture nor Draw replaces the given picture.
  sprite_.clear();
  picture_ = std::move(picture);
}

void Image::SetFill(float fraction) { fill_ = std::clamp(fraction, 0.0f, 1.0f); }

void Image::Read(const Attributes& attributes) {
  SetSprite(attributes.Text("sprite"));
  tint_ = attributes.GetColor("tint");
  border_ = attributes.Number("border");
  isMirrored_ = attributes.Flag("mirrored");
  fillsUp_ = attributes.Text("fill") == "up";
}

void Image::OnEnabled() { FetchPicture(); }

// All pictures of a screen are decoded at the same time, before the first is drawn.
void Image::FetchPicture() {
  Painter* painter = GetStage().painter;
  if (painter && !sprite_.empty()) picture_ = painter->Sprite(sprite_);
}

void Image::Draw(Painter& painter, const Shown& shown) {
  if (!picture_ && !sprite_.empty()) picture_ = painter.Sprite(sprite_);
  if (!picture_ || fill_ == 0) return;
  DrawStyle style;
  style.opacity = shown.opacity;
  style.tint = tint_;
  style.flash = flash_;
  style.border = border_;
  style.mirrored = isMirrored_;
  // Filled to 0.25, this is the lowest quarter {0, 0.75, 1, 0.25} or the left one {0, 0, 0.25, 1}.
  style.part = fillsUp_ ? Rect{0, 1 - fill_, 1, fill_} : Rect{0, 0, fill_, 1};
  painter.Draw(*picture_, shown.pose, shown.size, style);
}

void Panel::SetSkin(std::string_view name) {
  if (skin_ == name) return;
  skin_ = name;
  picture_ = nullptr;
}

void Panel::Read(const Attributes& attributes) { SetSkin(attributes.Text("skin")); }

void Panel::Draw(Painter& painter, const Shown& shown) {
  if (skin_.empty()) return;
  // A skin is painted for one exact size, so an object that changes its size is painted anew.
  if (!picture_ || paintedSize_ != shown.size) {
    picture_ = painter.Skin(skin_, shown.size);
    paintedSize_ = shown.size;
  }
  if (!picture_) return;
  DrawStyle style;
  style.opacity = shown.opacity;
  painter.Draw(*picture_, shown.pose, shown.size, style);
}
