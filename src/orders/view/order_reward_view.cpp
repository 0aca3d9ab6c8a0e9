#include "orders/view/order_reward_view.h"

#include <string>

void OrderRewardView::SetLook(bool isOnButton, bool isOneOfSeveral) {
  amount_->SetStyle(std::string(isOnButton ? "price" : "reward") + (isOneOfSeveral ? "-two" : ""));
  const float width = isChest_ ? 60.0f : isOneOfSeveral ? 28.0f : 44.0f;
  icon_->GetObject().size = {width, width};
  // On the button it is no larger than it looks: most taps there mean the order.
  infoButton_->GetObject().size = isOnButton ? Vec2{36, 36} : Vec2{80, 80};
  GetObject().RequestLayout();
}

void OrderRewardView::SetChest(bool isChest) {
  isChest_ = isChest;
  infoButton_->GetObject().SetActive(isChest);
}
