/*
 * Small widgets whose state follows from their markup or from one setter.
 */
#include "ui/view/widgets/small_views.h"

#include <utility>

#include "base/error.h"
#include "platform/engine/drawing/painter_values.h"
#include "platform/engine/scene/templates.h"

void AlternatingBackground::Read(const Attributes& attributes) {
  for (const std::string_view skin : SplitWords(attributes.Text("alternates"))) {
    skins_.emplace_back(skin);
  }
  // An empty list would make OnCreated divide by zero in its modulo.
  if (skins_.empty()) throw FormatError(GetObject().name + " alternates between no skins");
}

void AlternatingBackground::OnCreated() {
  auto* panel = GetObject().Get<Panel>();
  // With two skins, siblings 0, 1 and 2 take skins 0, 1 and 0.
  if (panel) panel->SetSkin(skins_[GetObject().SiblingIndex() % skins_.size()]);
}

void CullableRawImage::SetVisible(bool isVisible) {
  // The new value is stored before listeners hear of it, and an unchanged one raises nothing.
  if (std::exchange(isVisible_, isVisible) != isVisible) OnVisibilityChanged.Raise();
}

void CullableRawImage::Draw(Painter& painter, const Shown& shown) {
  if (isVisible_) Image::Draw(painter, shown);
}

void CursorSprite::ShowPressed(bool isPressed) {
  idle_->SetActive(!isPressed);
  click_->SetActive(isPressed);
}
