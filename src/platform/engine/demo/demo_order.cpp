/*
 * Fills an order card in one pass; a price above 0 turns the amounts, their style and the price
 * tag to ready together.
 */
#include "platform/engine/demo/demo_order.h"

#include <string>

void DemoOrder::Show(const Content& content) {
  const bool isReady = content.price > 0;
  who_->SetSprite(content.who);
  firstItem_->SetSprite(content.first);
  secondItem_->SetSprite(content.second);
  for (Text* amount : {firstAmount_.Get(), secondAmount_.Get()}) {
    amount->SetText(isReady ? "2/2" : "1/2");
    amount->SetStyle(isReady ? "enough" : "missing");
  }
  second_->SetActive(!content.second.empty());
  // A lone item moves to half the card's width.
  if (content.second.empty()) first_->at.x = GetObject().Size().x / 2;
  price_->SetActive(isReady);
  priceAmount_->SetText(std::to_string(content.price));
}
