/*
 * Draws one item slot, with SetState working out frame, tick, scale and opacity afresh each time,
 * so any state can follow any other.
 */
#include "orders/view/order_item_view.h"

static constexpr float kAwaitedItemOpacity = 0.25f;
static constexpr float kFramelessItemScale = 1.09f;

void OrderItemView::SetItem(int itemId, std::string_view sprite) {
  itemId_ = itemId;
  icon_->SetSprite(sprite);
}

void OrderItemView::SetState(State state) {
  state_ = state;
  frame_->GetObject().SetActive(state != State::Ready);
  frame_->SetSkin(state == State::There ? "slot-there" : "slot");
  tick_->SetActive(state == State::There);
  const float scale = state == State::Ready ? kFramelessItemScale : 1;
  Icon().scale = {scale, scale};
  Icon().opacity = state == State::Awaited ? kAwaitedItemOpacity : 1;
}

void OrderItemView::SetInteractable(bool isInteractable) {
  // While the override is on, a request to switch the button off leaves it on.
  button_->SetInteractable(isInteractable || isAlwaysOn_);
}

void OrderItemView::OverrideInteractable(bool isAlwaysOn) {
  isAlwaysOn_ = isAlwaysOn;
  // Ending the override also switches the button off, until SetInteractable(true) is called.
  SetInteractable(isAlwaysOn);
}

void OrderItemView::OnCreated() {
  Listen(button_->OnClick.Subscribe([this] { OnClick.Raise(itemId_); }));
}
