#pragma once

#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// A line that comes and goes by itself and takes no touches. Its clip leaves it unseen.
class ToastNotificationView : public View {
 public:
  using View::View;

  void Show(std::string_view message);  // from the beginning, if it is showing
  bool IsShowing() const { return animation_->IsPlaying(); }
  void SetSkin(std::string_view skin) { pill_->SetSkin(skin); }
  void SetIndicatorActive(bool isActive);

 protected:
  Part<Panel> pill_{*this, "pill"};

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  Part<Text> message_{*this, "message"};
  OptionalPart<Object> indicator_{*this, "indicatorState"};
};

// What a collected item has given, over its cell.
class CollectibleToastNotificationView : public ToastNotificationView {
 public:
  using ToastNotificationView::ToastNotificationView;

  void ShowAt(Vec2 place, std::string_view message);  // pushed in from the screen's edge
};
