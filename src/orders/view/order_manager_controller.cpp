/*
 * Keeps the cards of the order bar in step with the active orders. Most model events only queue a
 * refresh or an animation; when the queue is idle it raises OnRefresh, and SyncView hands out,
 * sorts and frees the cards. A rewarded order is put into deliveries_, which keeps its card shown,
 * until FinishDelivery takes it out and plays its rewards. Cards are reused, so routines look
 * again at a card's order after a wait.
 */
#include "orders/view/order_manager_controller.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "base/log.h"
#include "board/active_board.h"
#include "economy/collect_announcer.h"
#include "orders/order_item_move_model.h"
#include "orders/special/special_order_manager_model.h"
#include "orders/view/order_bar_buttons.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_portraits.h"

// What an event pays, the event shows.
static bool FliesFromCard(const GenericRewardSettings& reward) {
  if (reward.itemReward && reward.itemReward->source == RewardSource::Event) return false;
  const auto& liveOps = reward.genericLiveOpsReward;
  // A reward without live ops data flies. One with it flies only if it has no smart reward and its
  // pack id is 0.
  return !liveOps || (!liveOps->smartReward && liveOps->eventCardPackId == 0);
}

OrderManagerController::OrderManagerController(
    IOrderManagerModel& orders, const SpecialOrderManagerModel& specialOrders,
    OrderItemMoveModel& flights, CollectAnnouncer& collected,
    const ActiveBoardChangeNotifier& activeBoard, OrderManagerView& view, OrderBarButtons& buttons,
    OrderCardServices& cardServices, BoardPresenters& presenters, ICoroutineRunner& runner)
    : orders_(orders),
      specialOrders_(specialOrders),
      flights_(flights),
      collected_(collected),
      activeBoard_(activeBoard),
      view_(view),
      buttons_(buttons),
      cardServices_(cardServices),
      presenters_(presenters),
      animations_(runner, [&view] { return view.IsTapped(); }) {}

void OrderManagerController::Initialize() {
  const auto tellScrolled = [this] { orders_.OnScrollValueChanged.Raise(); };
  subscriptions_ += view_.ScrollView().OnScrollStartDrag.Subscribe(tellScrolled);
  subscriptions_ += view_.ScrollView().OnScrollEndDrag.Subscribe(tellScrolled);
  subscriptions_ += animations_.OnRefresh.Subscribe([this](bool clears) { SyncView(clears); });
  presenters_.Join(BoardPresenterId::OrderBar, *this);
}

void OrderManagerController::Enable() {
  view_.GetObject().SetActive(!activeBoard_.IsAlt());
  // On the alternative board the bar is hidden and listens to no orders.
  if (activeBoard_.IsAlt()) return;
  Listen();
  buttons_.Enable();
  view_.ResetScrollPosition();
  OrderManagerHaltView& halt = view_.HaltNotification();
  halt.SetPortraitSprite(
      cardServices_.portraits.SpriteOf(halt.ShownCharacter(), halt.ShownReaction()));
  // Called directly, so the cards are there as soon as the board opens. Animations that it queues
  // wait until the queue is enabled below.
  SyncView(true);
  animations_.Enable();
}

void OrderManagerController::Disable() {
  whileOpen_.Drop();
  animations_.Disable();
  // A delivery whose routine was stopped too early is still in the map and has its rewards played
  // now; one that had got that far has already left it, so nothing plays twice. This must come
  // before the cards are disabled, as PlayRewards finds the card by its order.
  for (const auto& [order, delivery] : std::exchange(deliveries_, {})) PlayRewards(order, delivery);
  flights_.ClearActiveInstances();
  for (const auto& card : cards_) card->Disable();
  buttons_.Disable();
}

OrderController* OrderManagerController::FindCard(OrderInstanceId order) const {
  for (const auto& card : cards_) {
    if (card->Order() && card->Order()->InstanceId() == order) return card.get();
  }
  return nullptr;
}

void OrderManagerController::SetDebugDifficultyActiveForOrders(bool isActive) {
  cardServices_.showsDebugDifficulty = isActive;
  animations_.EnqueueRefresh(false);
}

void OrderManagerController::Listen() {
  const auto refresh = [this] { animations_.EnqueueRefresh(false); };
  // Keeps a second Enable from subscribing everything twice.
  whileOpen_.Drop();
  whileOpen_ += orders_.OnOrderSortingChanged.Subscribe(refresh);
  whileOpen_ += specialOrders_.OnSpecialOrderUpdated.Subscribe(refresh);
  whileOpen_ += orders_.OnOrdersUpdated.Subscribe([this] { animations_.EnqueueRefresh(true); });
  whileOpen_ += orders_.OnOrderProgressCompleted.Subscribe([this](const OrderPtr&) {
    animations_.EnqueueAnimation([this] { return ShowFirstCard(*this); });
  });
  whileOpen_ += orders_.OnOrderRewarded.Subscribe(
      [this](const OrderPtr& order, const auto& rewards) { HandleOrderRewarded(order, rewards); });
}

void OrderManagerController::SyncView(bool clearsNewOrders) {
  std::vector<OrderPtr> shown = orders_.ActiveOrders();
  // Tested before the filter below, so an order without a card, such as a special one behind its
  // button, still keeps the halt notice away.
  view_.HaltNotification().GetObject().SetActive(shown.empty());
  std::erase_if(shown, [this](const OrderPtr& order) { return !IsShown(*order); });
  std::vector<std::pair<Object*, int>> leaving;  // and where they stand
  for (const auto& card : cards_) {
    if (std::find(shown.begin(), shown.end(), card->Order()) != shown.end()) continue;
    const OrderPtr& order = card->Order();
    if (order && order->Type() == OrderType::TimedOrder && !order->IsDelivered()) {  // too late
      Object& view = card->View().GetObject();
      // The card stays until HideCard has played. Its place is noted because the moves below would
      // push it to the front.
      leaving.emplace_back(&view, view.SiblingIndex());
      animations_.EnqueueAnimation([this, &card = *card] { return HideCard(*this, card); });
    } else {
      card->Disable();
    }
  }

  for (const OrderPtr& order : shown) {
    // Must be asked before TryShow and MoveToEnd, since it compares the places that the cards have
    // had until now.
    const bool getsInBeforeOthers = GetsInBeforeOthers(*order);
    OrderController* card = TryShow(order);
    if (!card) continue;
    if (getsInBeforeOthers) card->View().WaitUntilSeen();
    // Moving each card to the end in turn leaves them in the sequence of the list: after A, B and
    // C have been moved, they stand as A, B, C.
    view_.MoveToEnd(card->View());
  }
  for (const auto& [view, place] : leaving) view->SetSiblingIndex(place);
  buttons_.EvaluateSpecialOrdersButton();
  view_.Arrange();
  // Comes last, because TakeCardFor still asks which orders are new.
  if (clearsNewOrders) orders_.ClearNewOrders();
}

// A special order has no card while it waits behind its button, nor during its last act.
bool OrderManagerController::IsShown(const IOrderModel& order) const {
  if (order.IsDelivered()) return deliveries_.contains(order.InstanceId());
  return order.Type() != OrderType::SpecialOrder || !specialOrders_.HasPendingSpecialOrder();
}

OrderController* OrderManagerController::TryShow(const OrderPtr& order) {
  // An order that throws is logged and loses its card, and the remaining orders are still shown.
  try {
    OrderController* card = FindCard(order->InstanceId());
    if (!card) return &TakeCardFor(order);
    Refresh(*card);
    return card;
  } catch (...) {
    LogException(std::current_exception(), fmt::format("showing order {}", order->Id()));
    if (OrderController* card = FindCard(order->InstanceId())) card->Disable();
    return nullptr;
  }
}

OrderController& OrderManagerController::TakeCardFor(const OrderPtr& order) {
  auto unused = std::find_if(cards_.begin(), cards_.end(), [](auto& c) { return !c->Order(); });
  if (unused == cards_.end()) {
    unused = cards_.insert(
        unused, std::make_unique<OrderController>(view_.CreateOrderView(), cardServices_));
    // Subscribed once for each card created. The handler reads the card's order at the time of the
    // click, so it stays right when the card is reused. The captured reference survives a growing
    // vector, since the cards are held by pointer.
    subscriptions_ += (*unused)->OnCompleteButtonClick.Subscribe([this, &card = **unused] {
      if (orders_.CanCompleteOrder(*card.Order())) (void)orders_.CompleteOrder(*card.Order());
    });
  }
  OrderController& card = **unused;
  card.Setup(order);
  card.View().SetInteractable(view_.IsInteractable());
  card.View().SetItemInfoButtonInteractable(view_.IsInteractable() &&
                                            view_.AreItemInfoButtonsInteractable());
  // A new order that is already complete skips the entrance and goes straight to Refresh.
  if (orders_.IsNewOrder(*order) && !order->IsProgressComplete()) {
    // Hidden until the queue gets to ShowNewCard, so the card does not appear before its entrance.
    card.View().Conceal();
    animations_.EnqueueAnimation([this, &card] { return ShowNewCard(*this, card); });
  } else {
    Refresh(card);
  }
  return card;
}

void OrderManagerController::Refresh(OrderController& card) {
  const IOrderModel& order = *card.Order();
  const bool isReady = orders_.CanCompleteOrder(order);
  // Only an order that becomes ready for the first time goes this way. ShowReadyCard sets
  // wasPreviouslyCompleted and calls Refresh again, which then passes this branch and plays the
  // idle animation.
  if (isReady && !order.wasPreviouslyCompleted) {
    return animations_.EnqueueAnimation([this, &card] { return ShowReadyCard(*this, card); });
  }
  card.SyncView();
  if (isReady) {
    card.View().PlayReadyToCompleteIdleAnimation();
  } else {
    card.View().ResetState();
  }
}

// They were ready already, and a finger may be on its way to where they stand.
bool OrderManagerController::GetsInBeforeOthers(const IOrderModel& order) const {
  const auto placeOf = [this](const IOrderModel& each) {
    const OrderController* card = FindCard(each.InstanceId());
    // A card not yet handed out counts as standing behind all others.
    return card ? card->View().GetObject().SiblingIndex() : std::numeric_limits<int>::max();
  };
  const int place = placeOf(order);
  const std::vector<OrderPtr> orders = orders_.ActiveOrders();
  const auto self = std::ranges::find(orders, &order, &OrderPtr::get);
  // Looks at the orders that are to follow this one. If a new order is listed before a ready one
  // at place 0, then 0 is less than its own maximum and the answer is true. For an order that is
  // last in the list only itself is compared, which gives false.
  return std::any_of(self, orders.end(), [&](const OrderPtr& other) {
    return other->wasPreviouslyCompleted && orders_.CanCompleteOrder(*other) &&
           placeOf(*other) < place;
  });
}

Routine OrderManagerController::ShowNewCard(OrderManagerController& self, OrderController& card) {
  co_await card.View().PlayShowAnimation();
  const OrderPtr order = card.Order();
  // The card may have been freed during the animation.
  if (!order) co_return;
  order->wasPreviouslyCompleted |= order->IsProgressComplete();  // it has come with its button
  self.Refresh(card);
}

Routine OrderManagerController::ShowReadyCard(OrderManagerController& self, OrderController& card) {
  const OrderPtr order = card.Order();
  if (!order || order->IsDelivered()) co_return;
  card.SyncView();
  // Tests and marks in one step, so if several runs are queued for the same order, only the first
  // plays the start animation.
  if (order->IsProgressComplete() && !std::exchange(order->wasPreviouslyCompleted, true)) {
    co_await card.View().PlayReadyToCompleteStartAnimation();
  }
  if (card.Order() && !order->IsDelivered()) self.Refresh(card);
}

Routine OrderManagerController::HideCard(OrderManagerController& self, OrderController& card) {
  co_await card.View().PlayHideAnimation();
  // Arrange moves the remaining cards, which must not happen under a finger.
  co_await Until([&view = self.view_] { return !view.IsTapped(); });
  card.Disable();
  self.view_.Arrange();
}

// What is ready stands first.
Routine OrderManagerController::ShowFirstCard(OrderManagerController& self) {
  co_await Until([&view = self.view_] { return !view.IsTapped(); });
  self.view_.ScrollToFirstCard();
}

void OrderManagerController::HandleOrderRewarded(const OrderPtr& order,
                                                 std::vector<GenericRewardSettings> rewards) {
  const OrderInstanceId delivered = order->InstanceId();
  OrderController* deliveredCard = FindCard(delivered);
  if (!deliveredCard) return;
  // Stored before the routine is queued, because FinishDelivery counts on finding this entry.
  deliveries_[delivered] = {orders_.HoldOrder(*order), std::move(rewards)};
  animations_.EnqueueAnimation([this, delivered] { return FinishDelivery(*this, delivered); });
  deliveredCard->View().SetItemInfoButtonInteractable(false);
  Refresh(*deliveredCard);

  // The others may have counted on the same items, except those that leave the bar.
  for (const OrderPtr& other : orders_.ActiveOrders()) {
    // Only orders that have a card are refreshed. Without this test TryShow would hand out new
    // cards here, outside SyncView, which puts them in their places.
    if (!other->IsDelivered() && FindCard(other->InstanceId())) TryShow(other);
  }
}

// The order leaves the bar when this ends, in whatever way.
Routine OrderManagerController::FinishDelivery(OrderManagerController& self,
                                               OrderInstanceId order) {
  co_await Until([&] { return !self.flights_.IsMoving(order); });
  // The card is looked up by id again after the wait, as it may have been freed.
  OrderController* unopened = self.FindCard(order);
  if (unopened && unopened->HasChests()) co_await unopened->OpenChests();
  // Once out of the map the order no longer counts as shown, and Disable cannot play its rewards
  // again. What HoldOrder returned is kept until this routine ends.
  const Delivery delivery = std::move(self.deliveries_.extract(order).mapped());
  // Can be asked for this early, because the queue raises no refresh while this routine is
  // running.
  self.animations_.EnqueueRefresh(false);
  self.PlayRewards(order, delivery);
  // Its place stays free until the refresh, which may give it to a new order.
  if (OrderController* card = self.FindCard(order)) co_await card->View().PlayHideAnimation();
}

void OrderManagerController::PlayRewards(OrderInstanceId order, const Delivery& delivery) {
  const OrderController* card = FindCard(order);
  // Without a card there is no place for the rewards to start from, so none is announced.
  if (!card) return;
  for (const GenericRewardSettings& reward : delivery.rewards) {
    if (!FliesFromCard(reward)) continue;
    const Vec3 origin = FlightToGround(ScreenToFlight(card->PositionOf(reward)));
    collected_.Collect(origin, reward, RewardType::Order);
  }
}
