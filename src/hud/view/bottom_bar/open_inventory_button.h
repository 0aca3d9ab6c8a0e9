/*
 * Declares the storage button with its mark, and the controller that listens to the storage and
 * switches that mark.
 */
#pragma once

#include "ui/view/widgets/base_hud_button.h"

class IStorageInventoryModel;
class OpenStorageInventoryModel;

// The button of the storage. Its mark says that something in there is wanted.
class OpenInventoryButton : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;
  void SetNotificationActive(bool isActive) override;

 private:
  Part<ClipPlayer> check_{*this, "check"};
};

class OpenInventoryButtonUIController final : public BaseHUDButtonController {
 public:
  OpenInventoryButtonUIController(OpenStorageInventoryModel& model, OpenInventoryButton& view,
                                  const IStorageInventoryModel& storage);
  void Initialize() override;

 private:
  void ShowNotification();

  Ref<OpenInventoryButton> view_;
  // Only read here, and held by plain reference, so the storage has to outlive this controller.
  const IStorageInventoryModel& storage_;
  // Its callback captures this and must not run once the controller is gone.
  Subscriptions subscriptions_;
};
