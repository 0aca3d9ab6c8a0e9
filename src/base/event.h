#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

// Events tell whoever subscribed that something has happened. Main thread only.
//
//   Event<int> OnEnergyChanged;                                   // a public member
//   subscriptions_ += energy.OnEnergyChanged.Subscribe([this](int amount) { Show(amount); });
//
// A raise reaches those who were subscribed when it began, in their order: later arrivals wait for
// the next one, a subscription cancelled meanwhile is still called, one that was destroyed with its
// owner never is. A handler that throws is logged and the others still run. The object that raises
// may die during the raise.

class EventListeners;

class EventHandler {
 public:
  virtual ~EventHandler() = default;

 private:
  friend class EventListeners;
  friend class Subscription;
  unsigned long cancelledAt_ = 0;  // number of the first raise that no longer reaches it
  bool dropped_ = false;
};

class Subscription {
 public:
  Subscription() = default;
  Subscription(Subscription&& other) noexcept = default;
  Subscription& operator=(Subscription&& other) noexcept;
  ~Subscription();

  void Cancel();  // no further raise reaches it; one that is under way still does
  bool IsActive() const;
  bool IsOver() const;  // nothing can reach it any more, not even a raise under way

 private:
  friend class EventListeners;
  Subscription(std::shared_ptr<EventListeners> listeners, std::shared_ptr<EventHandler> handler);
  void Drop();

  std::shared_ptr<EventListeners> listeners_;
  std::shared_ptr<EventHandler> handler_;
};

// Holds what one object listens to. A class declares it last, so that it dies first.
class Subscriptions {
 public:
  void operator+=(Subscription subscription);
  void Cancel();
  void Drop();

 private:
  std::vector<Subscription> list_;
};

// The part of an event that does not depend on its arguments.
class EventListeners : public std::enable_shared_from_this<EventListeners> {
 public:
  Subscription Add(std::shared_ptr<EventHandler> handler);
  bool IsEmpty() const;
  bool IsRaising() const { return raisesUnderWay_ > 0; }

  template <class Call>
  static void Raise(std::shared_ptr<EventListeners> self, const Call& call) {
    const size_t count = self->handlers_.size();
    const Raising raising(*self);
    for (size_t i = 0; i < count; ++i) {
      // The list may grow during a call, so the handler itself is held, not its place.
      const std::shared_ptr<EventHandler> handler = self->handlers_[i];
      if (!self->IsReached(*handler, raising.number)) continue;
      try {
        call(*handler);
      } catch (...) {
        LogFailure();
      }
    }
  }

 private:
  friend class Subscription;

  struct Raising {
    explicit Raising(EventListeners& listeners);
    ~Raising();
    EventListeners& listeners;
    unsigned long number;
  };

  bool IsReached(const EventHandler& handler, unsigned long raise) const {
    return !handler.dropped_ && (handler.cancelledAt_ == 0 || handler.cancelledAt_ > raise);
  }
  void RemoveEnded();
  static void LogFailure();

  std::vector<std::shared_ptr<EventHandler>> handlers_;
  unsigned long raises_ = 0;
  int raisesUnderWay_ = 0;
  bool hasEnded_ = false;
};

template <class... A>
class Event {
 public:
  Event() = default;
  Event(const Event&) = delete;
  Event& operator=(const Event&) = delete;

  // Readers of a const object may listen too.
  [[nodiscard]] Subscription Subscribe(std::function<void(const A&...)> handler) const {
    if (!listeners_) listeners_ = std::make_shared<EventListeners>();
    return listeners_->Add(std::make_shared<Handler>(std::move(handler)));
  }

  // Takes its arguments by value: handlers may change what they were read from.
  void Raise(A... arguments) const {
    if (!listeners_) return;
    EventListeners::Raise(listeners_, [&](EventHandler& handler) {
      static_cast<Handler&>(handler).call(arguments...);
    });
  }

  bool HasListeners() const { return listeners_ && !listeners_->IsEmpty(); }

 private:
  struct Handler : EventHandler {
    explicit Handler(std::function<void(const A&...)> handler) : call(std::move(handler)) {}
    std::function<void(const A&...)> call;
  };

  mutable std::shared_ptr<EventListeners> listeners_;
};
