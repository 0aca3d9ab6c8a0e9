#pragma once

#include <optional>

#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "ui/canvas_id.h"

class PopupUI;

// A pointing hand, for hints and lessons: "Hints/Hand". Its place is that of its fingertip.
class IndicatorHandView : public View {
 public:
  using View::View;

  void Show() { GetObject().SetActive(true); }
  void Hide();
  void ShowSprite() { pointer_->SetActive(true); }
  void HideSprite() { pointer_->SetActive(false); }
  void SetSortingOrder(CanvasId canvas);

  void SetPosition(Vec2 pixel);
  // It stays over the target wherever that goes. Without an angle it points up, but at the bottom
  // of the screen it comes from above.
  void PlacePointer(Object& target, CanvasId canvas, Vec2 offset = {},
                    std::optional<float> angle = {});
  // The same, and shows the hand, when the popup that is opening now stands still.
  void PlacePointer(Object& target, CanvasId canvas, const PopupUI& popup, Vec2 offset = {},
                    std::optional<float> angle = {});
  void PlacePointerOverBackButton(Object& button, CanvasId canvas);  // it points left

  Ending PlayPressAnimation();
  Ending PlayReleaseAnimation();
  void HandLoopingPressAnimation();

  void LateUpdate() override;

 private:
  Part<Object> pointer_{*this, "pointer"};
  Part<ClipPlayer> clips_{*this, "hand"};
  Ref<Object> target_;
  Vec2 offset_;
  std::optional<float> angle_;
  Subscription popupOpening_;
};
