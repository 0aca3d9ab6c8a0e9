/*
 * Ends subscriptions without disturbing a raise that is walking through the handlers. Cancel and
 * Drop mark the shared EventHandler, set hasEnded_ and call RemoveEnded, which does nothing while
 * a raise is under way; the outermost Raising removes the marked ones when it is destroyed. A
 * cancelled handler still counts for raises numbered below its cancelledAt_, a dropped one for
 * none.
 */
#include "base/event.h"

#include "base/log.h"

Subscription::Subscription(std::shared_ptr<EventListeners> listeners,
                           std::shared_ptr<EventHandler> handler)
    : listeners_(std::move(listeners)), handler_(std::move(handler)) {}

Subscription& Subscription::operator=(Subscription&& other) noexcept {
  if (this == &other) return *this;
  const Subscription old(std::move(*this));  // dies last: its handler may own this very object
  listeners_ = std::move(other.listeners_);
  handler_ = std::move(other.handler_);
  return *this;
}

Subscription::~Subscription() { Drop(); }

void Subscription::Cancel() {
  if (!handler_ || handler_->cancelledAt_ != 0) return;
  // During raise 1 this stores 2: raise 1 still reaches the handler, a raise 2 nested in it does
  // not.
  handler_->cancelledAt_ = listeners_->raises_ + 1;
  listeners_->hasEnded_ = true;
  listeners_->RemoveEnded();
}

bool Subscription::IsActive() const { return handler_ && handler_->cancelledAt_ == 0; }

bool Subscription::IsOver() const { return !IsActive() && !(handler_ && listeners_->IsRaising()); }

void Subscription::Drop() {
  if (!handler_) return;
  // The members are emptied first, so code that runs as the handler dies finds this subscription
  // already without one.
  const auto listeners = std::move(listeners_);
  const auto handler = std::move(handler_);
  handler->dropped_ = true;
  listeners->hasEnded_ = true;
  listeners->RemoveEnded();
}

void Subscriptions::operator+=(Subscription subscription) {
  std::erase_if(list_, [](const Subscription& old) { return old.IsOver(); });
  list_.push_back(std::move(subscription));
}

void Subscriptions::Cancel() {
  // They stay here: a raise under way must still notice when their owner dies.
  for (Subscription& subscription : list_) subscription.Cancel();
}

// The list is emptied before its subscriptions die, since their handlers may come back to this
// object.
void Subscriptions::Drop() { const auto ended = std::exchange(list_, {}); }

Subscription EventListeners::Add(std::shared_ptr<EventHandler> handler) {
  handlers_.push_back(handler);
  return Subscription(shared_from_this(), std::move(handler));
}

bool EventListeners::IsEmpty() const {
  for (const auto& handler : handlers_) {
    if (!handler->dropped_ && handler->cancelledAt_ == 0) return false;
  }
  return true;
}

// Counting up before the number is taken makes the first one 1, which leaves 0 in cancelledAt_ to
// mean not cancelled.
EventListeners::Raising::Raising(EventListeners& raised)
    : listeners(raised), number(++raised.raises_) {
  ++listeners.raisesUnderWay_;
}

EventListeners::Raising::~Raising() {
  --listeners.raisesUnderWay_;
  listeners.RemoveEnded();
}

void EventListeners::RemoveEnded() {
  // A removal during a raise would shift the places that its loop counts through.
  if (raisesUnderWay_ > 0 || !hasEnded_) return;
  hasEnded_ = false;
  // What a handler holds may end further subscriptions while it dies: it dies after the removal.
  std::vector<std::shared_ptr<EventHandler>> ended;
  std::erase_if(handlers_, [&](const std::shared_ptr<EventHandler>& handler) {
    if (!handler->dropped_ && handler->cancelledAt_ == 0) return false;
    ended.push_back(handler);
    return true;
  });
}

void EventListeners::LogFailure() { LogException(std::current_exception(), "a listener failed"); }
