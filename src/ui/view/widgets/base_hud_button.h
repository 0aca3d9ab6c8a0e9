#pragma once

#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "ui/interactable.h"

class BaseHUDButtonModel;

// A button of the bars, or a badge. It is paler while it is switched off:
//   <MyButton size="148 148" animation="UI/HudButton">
//     <Button id="body" skin="button-blue" stretch="both" sound="button">
//       <NotificationIcon id="notification" active="no"/>
class BaseHUDButton : public View, public IInteractable {
 public:
  using View::View;

  bool IsInteractable() const override { return button_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override { button_->SetInteractable(isInteractable); }
  virtual void SetNotificationActive(bool isActive);
  void SetBounceAnimationActive(bool isActive);

  Event<> OnClick;

  void OnCreated() override;  // a subclass calls it first

 protected:
  Ref<Button> button_ = GetObject().InChildren<Button>();  // the first there is
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();

 private:
  OptionalPart<Object> notification_{*this, "notification"};
};

// Shows a button as its model says, and makes a press a Toggle.
class BaseHUDButtonController {
 public:
  BaseHUDButtonController(BaseHUDButtonModel& model, BaseHUDButton& view)
      : openButton_(model), button_(view) {}
  explicit BaseHUDButtonController(BaseHUDButtonModel& model)  // SetupView brings the view later
      : openButton_(model) {}
  virtual ~BaseHUDButtonController() = default;

  virtual void Initialize();

 protected:
  void SetupView(BaseHUDButton& view);
  virtual void OnClickHandler();

 private:
  void ShowActive();
  void ShowInteractable();

  BaseHUDButtonModel& openButton_;
  Ref<BaseHUDButton> button_;
  Subscription click_;
  Subscriptions modelChanges_;
};
