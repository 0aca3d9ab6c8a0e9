#pragma once

#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "ui/canvas_id.h"

// A pointing hand, for hints and lessons: "Hints/Hand". Its place is that of its fingertip.
class IndicatorHandView : public View {
 public:
  using View::View;

  void Show() { GetObject().SetActive(true); }
  void Hide() { GetObject().SetActive(false); }
  void ShowSprite() { pointer_->SetActive(true); }
  void HideSprite() { pointer_->SetActive(false); }
  void SetSortingOrder(CanvasId canvas);

  void SetPosition(Vec2 pixel);
  // It stays over the target wherever that goes. At the bottom of the screen it comes from above.
  void PlacePointer(Object& target, CanvasId canvas, Vec2 offset = {});

  Ending PlayPressAnimation();
  Ending PlayReleaseAnimation();
  void HandLoopingPressAnimation();

  void LateUpdate() override;

 private:
  Part<Object> pointer_{*this, "pointer"};
  Part<ClipPlayer> clips_{*this, "hand"};
  Ref<Object> target_;
  Vec2 offset_;
};
