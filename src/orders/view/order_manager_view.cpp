#include "orders/view/order_manager_view.h"

#include <algorithm>

#include "platform/engine/layout/layout.h"
#include "platform/engine/scene/templates.h"

static constexpr float kCardAreaWidth = 912;  // to the edge of the screen
static constexpr float kCardAreaWidthBesideButtons = 744;
static constexpr float kHaltWidth = 888;

std::vector<OrderView*> OrderManagerView::GetActiveOrderViews() const {
  return content_->Collect<OrderView>(false);
}

OrderView* OrderManagerView::GetFirstOrderView() const {
  return content_->InChildren<OrderView>(false);
}

OrderView* OrderManagerView::GetOrderViewById(int orderId) const {
  for (OrderView* card : GetActiveOrderViews()) {
    if (card->Id() == orderId) return card;
  }
  return nullptr;
}

OrderView& OrderManagerView::CreateOrderView() {
  return Service<Templates>().Create<OrderView>("Orders/OrderCard", *content_, false);
}

void OrderManagerView::MoveToEnd(OrderView& card) {
  card.GetObject().SetSiblingIndex(static_cast<int>(content_->Children().size()) - 1);
}

void OrderManagerView::Arrange() {
  RebuildLayout(*content_);
  for (OrderView* card : GetActiveOrderViews()) card->GlideToPlace();
}

void OrderManagerView::ResetScrollPosition() { scroll_->SetPosition({0, scroll_->Position().y}); }

void OrderManagerView::ScrollToFirstCard() {
  const OrderView* first = GetFirstOrderView();
  if (!first) return ResetScrollPosition();
  const Object& card = first->GetObject();
  const float left = card.at.x - card.pivot.x * card.size.x;
  if (left + card.size.x <= cardArea_->size.x) return ResetScrollPosition();  // beside the badges
  const float furthest = std::max(0.0f, content_->size.x - cardArea_->size.x);
  scroll_->SetPosition({-std::min(left, furthest), scroll_->Position().y});
}

void OrderManagerView::SetRightColumn(Object& column) {
  rightColumn_ = column;
  SetUpdating(true);
}

void OrderManagerView::SetInteractable(bool isInteractable) {
  isInteractable_ = isInteractable;
  scroll_->scrollsX = isInteractable;
  for (IInteractable* each : GetObject().Collect<IInteractable>()) {
    if (each != this) each->SetInteractable(isInteractable);
  }
}

void OrderManagerView::SetItemInfoButtonsInteractable(bool isInteractable) {
  areItemsInteractable_ = isInteractable;
  for (OrderView* card : GetActiveOrderViews()) card->SetItemInfoButtonInteractable(isInteractable);
}

void OrderManagerView::OnCreated() {
  questsButton_ = Service<Templates>().Create<OpenQuestsButtonOrders>(
      "Quests/OpenQuestsButtonOrders", FindPart("questsSlot"));
}

void OrderManagerView::LateUpdate() {
  const bool hasBadges =
      std::ranges::any_of(badges_->Children(), [](const auto& badge) { return badge->IsActive(); });
  if (hasBadges != badges_->IsActive()) {
    badges_->SetActive(hasBadges);
    Arrange();
  }
  const bool hasButtons = rightColumn_ && rightColumn_->InChildren<Button>(false);
  cardArea_->size.x = hasButtons ? kCardAreaWidthBesideButtons : kCardAreaWidth;
  columnShelf_->SetActive(hasButtons);
  halt_->size.x = hasButtons ? kCardAreaWidthBesideButtons : kHaltWidth;
}
