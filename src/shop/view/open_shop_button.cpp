/*
 * Keeps the shop button's mark and golden look in step. News from the shop model sets a flag on
 * the view, and each change of flag or look passes through ShowNews, which decides about the mark.
 */
#include "shop/view/open_shop_button.h"

#include "hud/open_shop_model.h"
#include "shop/shop.h"

void OpenShopButton::SetNotificationActive(bool isActive) {
  hasNews_ = isActive;
  ShowNews();
}

void OpenShopButton::ShowNews() {
  // News that comes while the button is golden is remembered: hasNews_ stays true, and
  // SetButtonState(false) brings the mark out.
  const bool isShown = hasNews_ && !golden_->IsActive();
  notificationIcon_->SetActive(isShown);
  if (!isShown) return;
  notificationIcon_->SetTextActive(false);
  notificationIcon_->SetHighLightActive(false);
  notificationIcon_->PlayShowAndShakeAnimation();
}

void OpenShopButton::SetButtonState(bool isGolden) {
  golden_->SetActive(isGolden);
  default_->SetActive(!isGolden);
  ShowNews();
}

OpenShopButtonUIController::OpenShopButtonUIController(OpenShopModel& model, OpenShopButton& view,
                                                       IShopModel& shop)
    : BaseHUDButtonController(model, view), model_(model), view_(view), shop_(shop) {}

void OpenShopButtonUIController::Initialize() {
  BaseHUDButtonController::Initialize();
  // Its slot was empty when the bar looked for buttons.
  view_->GetObject().Parent()->SetActive(model_.IsActive());
  news_ = shop_.SaleItemsUpdated.Subscribe([this] { ShowNotification(); });
  // The sale may have changed before the subscription, so the present state is shown at once.
  ShowNotification();
}

void OpenShopButtonUIController::OnClickHandler() {
  view_->SetNotificationActive(false);
  // Marks the items as seen in the model too, or the next ShowNotification would bring the mark
  // back.
  shop_.SetNewItemsViewed();
  BaseHUDButtonController::OnClickHandler();
}

void OpenShopButtonUIController::ShowNotification() {
  if (view_) view_->SetNotificationActive(!shop_.ViewedSaleItems());
}
