#include "orders/view/order_reward_view.h"

#include <string>

void OrderRewardView::SetLook(bool isOnButton, bool isOneOfSeveral) {
  amount_->SetStyle(std::string(isOnButton ? "price" : "reward") + (isOneOfSeveral ? "-two" : ""));
  icon_->GetObject().size = isOneOfSeveral ? Vec2{36, 36} : Vec2{44, 44};
  GetObject().RequestLayout();
}

// A card only ever pays, and has no room for saying so.
void OrderRewardView::SetRewardText(std::string_view text) {
  if (text.starts_with('+')) text.remove_prefix(1);
  amount_->SetText(text);
}
