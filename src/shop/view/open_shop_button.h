#pragma once

#include "ui/view/widgets/base_hud_button.h"
#include "ui/view/widgets/notification_icon_view.h"

class IShopModel;
class OpenShopModel;

// The shop's button on the map. It wears a mark while the shop has something new. While a treasure
// waits it is golden, and the mark comes afterwards.
class OpenShopButton : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  void SetNotificationActive(bool isActive) override;
  void SetButtonActive(bool isActive) { container_->SetActive(isActive); }
  void SetButtonState(bool isGolden);

 private:
  void ShowNews();

  bool hasNews_ = false;
  Part<Object> container_{*this, "buttonContainer"};
  Part<Object> default_{*this, "defaultButton"};
  Part<Object> golden_{*this, "goldenButton"};
  Part<NotificationIconView> notificationIcon_{*this, "notificationAnim"};
};

class OpenShopButtonUIController : public BaseHUDButtonController {
 public:
  OpenShopButtonUIController(OpenShopModel& model, OpenShopButton& view, IShopModel& shop);

  void Initialize() override;

 private:
  void OnClickHandler() override;
  void ShowNotification();

  OpenShopModel& model_;
  Ref<OpenShopButton> view_;
  IShopModel& shop_;
  Subscription news_;
};
