/*
 * Checks whom an Event reaches when handlers subscribe, cancel, destroy or raise again in the
 * middle of a raise. Often the first subscriber does the meddling, because handlers run in the
 * order of subscription and those after it show the effect.
 */
#include "base/event.h"

#include <gmock/gmock.h>

#include <optional>
#include <stdexcept>
#include <string>

using testing::ElementsAre;

TEST(Event, ReachesThoseWhoListenedWhenTheRaiseBegan) {
  Event<int> event;
  std::vector<std::string> heard;
  Subscriptions late;
  Subscription first = event.Subscribe([&](int n) {
    heard.push_back("first " + std::to_string(n));
    if (n == 1)
      late += event.Subscribe([&](int m) { heard.push_back("late " + std::to_string(m)); });
  });
  Subscription second =
      event.Subscribe([&](int n) { heard.push_back("second " + std::to_string(n)); });

  event.Raise(1);
  // The number of handlers is taken as a raise begins: two for the first raise, three for this
  // one.
  event.Raise(2);

  EXPECT_THAT(heard, ElementsAre("first 1", "second 1", "first 2", "second 2", "late 2"));
}

TEST(Event, CancelledIsStillReachedButDestroyedNever) {
  Event<> event;
  std::vector<std::string> heard;
  Subscription cancelled;
  std::optional<Subscription> destroyed;
  Subscription first = event.Subscribe([&] {
    cancelled.Cancel();
    destroyed.reset();
  });
  cancelled = event.Subscribe([&] { heard.push_back("cancelled"); });
  destroyed = event.Subscribe([&] { heard.push_back("destroyed"); });

  event.Raise();
  // The cancel during raise 1 stored 2, so raise 2 passes the handler over.
  event.Raise();

  EXPECT_THAT(heard, ElementsAre("cancelled"));
}

TEST(Event, SubscribingAnewDoesNotTakeACancelledOneFromTheRaiseUnderWay) {
  Event<> event;
  Event<> other;
  int calls = 0;
  Subscriptions owner;
  const Subscription first = event.Subscribe([&] {
    owner.Cancel();
    // Adding clears out subscriptions that are over. The cancelled one is not over while its event
    // is raising, so it stays in the list and is called once.
    owner += other.Subscribe([] {});
  });
  owner += event.Subscribe([&] { ++calls; });
  event.Raise();
  event.Raise();
  EXPECT_EQ(calls, 1);
}

TEST(Event, OwnerThatDiesAfterItsCancelIsNotReached) {
  Event<> event;
  auto owner = std::make_unique<Subscriptions>();
  int calls = 0;
  Subscription first = event.Subscribe([&] {
    owner->Cancel();
    // The cancel alone would still let raise 1 through; the death of the owner marks the handler
    // as dropped, which outweighs that.
    owner.reset();
  });
  *owner += event.Subscribe([&] { ++calls; });
  event.Raise();
  EXPECT_EQ(calls, 0);
}

TEST(Event, ANestedRaiseRespectsWhatWasCancelledBeforeIt) {
  Event<int> event;
  std::vector<int> heard;
  Subscription cancelled;
  Subscription first = event.Subscribe([&](int depth) {
    if (depth != 0) return;
    cancelled.Cancel();
    // This raise has number 2, equal to the cancelledAt_ just stored, so it skips the handler; the
    // outer raise 1 then still calls it with 0.
    event.Raise(1);
  });
  cancelled = event.Subscribe([&](int depth) { heard.push_back(depth); });
  event.Raise(0);
  EXPECT_THAT(heard, ElementsAre(0));
}

TEST(Event, FailingHandlerDoesNotStopTheOthersAndTheRaiserMayDie) {
  auto event = std::make_unique<Event<std::string>>();
  std::string heard;
  Subscription failing =
      event->Subscribe([](const std::string&) { throw std::runtime_error("no"); });
  // The raise holds its own pointer to the listeners and its own copy of the text, so both outlast
  // the event.
  Subscription killing = event->Subscribe([&](const std::string&) { event.reset(); });
  Subscription last = event->Subscribe([&](const std::string& text) { heard = text; });
  event->Raise("a text long enough to live on the heap");
  EXPECT_EQ(heard, "a text long enough to live on the heap");
}

TEST(Event, ASubscriptionMayOutliveItsEvent) {
  Subscription left;
  {
    Event<> event;
    left = event.Subscribe([] {});
  }
  // The subscription shares ownership of the listeners, so they still exist here although the
  // event is gone.
  left.Cancel();
}
