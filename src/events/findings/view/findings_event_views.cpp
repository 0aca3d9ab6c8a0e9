/*
 * Sizes and prices one box, checking the button and the price tag before use because a box may
 * lack either.
 */
#include "events/findings/view/findings_event_views.h"

void FindingsEventPackUIView::SetItemCount(int count) {
  constexpr float kAlone = 1.4f;
  // One item on the box with the button is drawn at 1.4; two items there, or one on a box behind,
  // stay at 1.
  const float scale = purchaseButton_ && count == 1 ? kAlone : 1;
  items_->scale = {scale, scale};
  items_->SetActive(count > 0);
  if (purchaseButton_) purchaseButton_->GetObject().SetActive(count > 0);
}

void FindingsEventPackUIView::SetPrice(const std::string& text, ButtonColors color, bool canBuy) {
  if (priceTag_) priceTag_->SetText(text);
  if (!purchaseButton_) return;
  purchaseButton_->GetButton().SetCosts(color != ButtonColors::Blue);  // that one is free
  purchaseButton_->SetPriceText(text);
  purchaseButton_->SetButtonColor(color);
  purchaseButton_->SetInteractable(canBuy);
}
