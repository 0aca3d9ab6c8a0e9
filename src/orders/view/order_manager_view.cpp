/*
 * Lays out the strip of order cards and adapts it to what stands beside it. Once SetRightColumn
 * has named the column and turned updating on, LateUpdate notes touches, counts the buttons and
 * the active event badges, and sets the widths from them. It arranges the cards anew only when the
 * number of badge columns changes; whoever adds, removes or moves cards calls Arrange himself.
 */
#include "orders/view/order_manager_view.h"

#include <algorithm>
#include <memory>

#include "platform/engine/input/input.h"
#include "platform/engine/layout/layout.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/view/scrolling.h"

static constexpr float kCardAreaWidth = 912;  // to the edge of the screen
static constexpr float kCardAreaWidthBesideButtons = 744;
static constexpr float kHaltWidth = 888;

void OrderManagerHaltView::Read(const Attributes& attributes) {
  shownCharacter_ = static_cast<int>(attributes.Number("character"));
  shownReaction_ = static_cast<int>(attributes.Number("reaction"));
}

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

// Sibling indices start at 0, so with five children the last one is 4.
void OrderManagerView::MoveToEnd(OrderView& card) {
  card.GetObject().SetSiblingIndex(static_cast<int>(content_->Children().size()) - 1);
}

// The layout is rebuilt first because GlideToPlace compares each card's new x with the one it
// remembered from the last arrangement.
void OrderManagerView::Arrange() {
  RebuildLayout(*content_);
  for (OrderView* card : GetActiveOrderViews()) card->GlideToPlace();
}

void OrderManagerView::ResetScrollPosition() { scroll_->SetPosition({0, scroll_->Position().y}); }

void OrderManagerView::ScrollToFirstCard() {
  const OrderView* first = GetFirstOrderView();
  if (!first) return;
  const Vec2 toStart = GetPositionToScroll(*scroll_, first->GetObject());
  // Never below 0, so content narrower than the card area stays at its start, and the lower bound
  // given to clamp below cannot exceed the upper one.
  const float furthest = std::max(0.0f, content_->size.x - cardArea_->size.x);
  // Scroll positions run from 0 at the start down to -furthest. With content 1400 wide in an area
  // of 912, furthest is 488: a target of -1000 + 456 = -544 is held at -488, and one of -100 + 456
  // = 356 at 0.
  scroll_->SetPosition({std::clamp(toStart.x + cardArea_->size.x / 2, -furthest, 0.0f), toStart.y});
}

bool OrderManagerView::IsTapped() const {
  constexpr double kRest = 1;  // seconds
  // NoteTouch renews the time in each update while a finger is on the cards, so a long press
  // counts throughout and for one second after. The initial lastTouch_ lies so far back that an
  // untouched strip gives false.
  return GetStage().Clock().Time() - lastTouch_ < kRest;
}

void OrderManagerView::SetRightColumn(Object& column) {
  rightColumn_ = column;
  SetUpdating(true);
}

void OrderManagerView::SetInteractable(bool isInteractable) {
  isInteractable_ = isInteractable;
  scroll_->scrollsX = isInteractable;
  for (IInteractable* each : GetObject().Collect<IInteractable>()) {
    // The collection may hold this view as well, and calling itself here would never end.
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
  NoteTouch();
  const auto buttons =
      !rightColumn_ ? 0
                    : std::ranges::count_if(
                          rightColumn_->Children(), [](const std::unique_ptr<Object>& child) {
                            return child->IsActive() && child->InChildren<Button>(false);
                          });
  // Runs before the badges are counted, since a badge on the shelf is no longer a child of badges_
  // and needs no column.
  PutBadgeOnShelf(buttons == 1);
  const auto badges = std::ranges::count_if(badges_->Children(),
                                            [](const auto& badge) { return badge->IsActive(); });
  // Rounds up to pairs: one or two badges take one column, three take two. An empty badgeColumns_
  // differs from any number, so the first update after opening always arranges.
  if (const int columns = (static_cast<int>(badges) + 1) / 2; columns != badgeColumns_) {
    // The first arrangement after opening does not count, as no card has moved under a finger yet.
    haveMadeWay_ = badgeColumns_.has_value();
    badgeColumns_ = columns;
    badges_->Get<LayoutGroup>()->columns = columns;
    badges_->SetActive(columns > 0);
    Arrange();
  }
  // The flag stays set while something covers the strip, so the cards are marked only once they
  // can be seen in their new places.
  if (haveMadeWay_ && IsInSight()) {
    for (OrderView* card : GetActiveOrderViews()) card->WaitUntilSeen();
    haveMadeWay_ = false;
  }
  const bool hasButtons = buttons > 0;
  cardArea_->size.x = hasButtons ? kCardAreaWidthBesideButtons : kCardAreaWidth;
  columnShelf_->SetActive(hasButtons);
  halt_->GetObject().size.x = hasButtons ? kCardAreaWidthBesideButtons : kHaltWidth;
  // Fades in with the distance scrolled: at x = -10 an edge 40 wide has opacity 0.25, and from -40
  // on it is full.
  leftEdge_->opacity = std::clamp(-scroll_->Position().x / leftEdge_->size.x, 0.0f, 1.0f);
}

void OrderManagerView::OnDisabled() {
  badgeColumns_.reset();
  haveMadeWay_ = false;
}

// Not while an event's screen lies over it, whose badge has gone meanwhile.
bool OrderManagerView::IsInSight() const {
  // Tests a single point, the middle of the card area. If nothing is found there, the strip counts
  // as out of sight.
  const Object* front = Service<Input>().ObjectAt(cardArea_->WorldCenter());
  return front && front->IsBelow(GetObject());
}

void OrderManagerView::NoteTouch() {
  const Rect cards = cardArea_->WorldRect();
  const auto touches = [&](const Finger& finger) { return cards.Contains(finger.at); };
  if (std::ranges::any_of(Service<Input>().Fingers(), touches)) {
    lastTouch_ = GetStage().Clock().Time();
  }
}

// The first badge of an event stands below the button in the right column, where it takes no room
// from the cards.
void OrderManagerView::PutBadgeOnShelf(bool isShelfFree) {
  // Takes the badge back when the shelf is needed or the badge is no longer active. In the second
  // case the loop below may put another one there at once.
  if (shelfBadge_ && !(isShelfFree && shelfBadge_->IsActive())) {
    shelfBadge_->SetParent(*badges_);
    shelfBadge_ = {};
  }
  if (!isShelfFree || shelfBadge_) return;
  for (const auto& badge : badges_->Children()) {
    if (!badge->IsActive()) continue;
    shelfBadge_ = *badge;
    shelfBadge_->SetParent(*columnShelf_);
    shelfBadge_->at = columnShelf_->size / 2;
    // Moving the badge has changed the list this loop runs over, so it must end here.
    return;
  }
}
