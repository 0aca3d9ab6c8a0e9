#pragma once

#include <memory>

#include "ui/view/widgets/base_hud_button.h"
#include "ui/view/widgets/notification_icon_view.h"

class ValueTween;

// Leads from the map to the board, and back.
class OpenBoardButton : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  Object& ParticlePivot() const { return *particlePivot_; }
  void SetButtonVisual(bool isBoardOpen);
  void PlayNotificationAnimation() { notification_->PlayShowAndShakeAnimation(); }

  // It gives way to its double while items fly there.
  void PlayShowFadeTween() { FadeTo(1); }
  void PlayHideFadeTween() { FadeTo(0); }

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  struct Place {
    Vec2 at;
    Vec2 size;
  };

  void TakePlace();
  void FadeTo(float opacity);

  Part<Object> particlePivot_{*this, "particlePivot"};
  Part<Object> toBoard_{*this, "toBoard"};
  Part<Object> toMap_{*this, "toMap"};
  Part<NotificationIconView> notification_{*this, "notification"};
  Place onMap_;
  Place onBoard_;
  bool isBoardOpen_ = false;
  std::shared_ptr<ValueTween> fade_;
};

// The double of the board's button: it comes over all screens for as long as items fly to it, and
// wiggles at each.
class BoardButtonAnimatorUIView : public View {
 public:
  using View::View;

  Object& ParticlePivot() const { return *particlePivot_; }
  void ShowBoardItemAnimation();  // one more is on its way
  void PlayWiggleAnimation();     // one has arrived

  Event<> OnBoardItemAnimationFinished;  // the last one has

 private:
  Part<Object> particlePivot_{*this, "particlePivot"};
  Part<ClipPlayer> slide_{*this, "moveTarget"};
  Part<ClipPlayer> wiggle_{*this, "face"};
  int queuedInstances_ = 0;
};
