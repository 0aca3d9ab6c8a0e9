#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// The little badge of an event on an order, a sale or the info panel.
class CardAdditionalBadgeUIView : public View {
 public:
  using View::View;

  void SetText(std::string_view text) { description_->SetText(text); }
  void SetIcon(std::string_view sprite) { icon_->SetSprite(sprite); }
  Object& BadgePosition() const { return icon_->GetObject(); }  // where its points come from

 private:
  Part<Text> description_{*this, "description"};
  Part<Image> icon_{*this, "icon"};
};
