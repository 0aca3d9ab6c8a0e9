/*
 * Tests the animation queue with a hand-driven clock, logging each start and refresh with its
 * frame number, so that one list checks both order and timing.
 */
#include "orders/view/order_manager_animation_controller.h"

#include <gmock/gmock.h>

#include <string>

#include "base/error.h"

using testing::ElementsAre;

namespace {

struct OrderBarQueue : testing::Test {
  OrderBarQueue() { queue.Enable(); }

  static Routine Animate(OrderBarQueue& test, std::string name, int frames) {
    test.Note(name);
    for (int i = 0; i < frames; ++i) co_await NextFrame();
    if (name == "broken") throw Error("no such clip");
  }
  void Enqueue(const std::string& name, int frames) {
    queue.EnqueueAnimation([=, this] { return Animate(*this, name, frames); });
  }
  void Note(const std::string& what) { seen.push_back(std::to_string(frame) + " " + what); }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) {
      ++frame;
      clock.Advance(1.0 / 60);
      routines.Step(RoutinePhase::Frame);
    }
  }

  int frame = 0;
  std::vector<std::string> seen;
  FrameClock clock;
  RoutineScheduler routines{clock};
  CoroutineRunner runner{routines, "bar"};
  bool isTapped = false;
  // Declared after the runner and the flag, so it is destroyed before them and can still stop its
  // routines.
  OrderManagerAnimationController queue{runner, [this] { return isTapped; }};
  Subscription refreshes =
      queue.OnRefresh.Subscribe([this](bool clears) { Note(clears ? "clear" : "refresh"); });
};

// "first" starts in frame 1 and waits five frames, so it ends in frame 6 and the merged refresh
// comes in 7. The error in "broken" does not stop the queue. The tap lasts through frame 40, which
// puts the second refresh in 41.
TEST_F(OrderBarQueue, OverlapsCardsAndThenRefreshesOnceForAllWhoAsked) {
  Enqueue("first", 5);
  Enqueue("broken", 2);
  for (const bool clears : {false, true, false}) queue.EnqueueRefresh(clears);
  Frames(20);
  isTapped = true;
  queue.EnqueueRefresh(false);
  Frames(20);
  isTapped = false;
  Frames(20);
  EXPECT_THAT(seen, ElementsAre("1 first", "2 broken", "7 clear", "41 refresh"));
}

// One start a frame means that "dropped" is still waiting when Disable clears the queue. The
// earlier request with true is forgotten too, so frame 2 logs "refresh" and not "clear".
TEST_F(OrderBarQueue, StartsAfreshAfterTheBoardWasClosed) {
  Enqueue("endless", 1000);
  Enqueue("dropped", 1);
  queue.EnqueueRefresh(true);
  Frames(1);
  queue.Disable();
  queue.Enable();
  queue.EnqueueRefresh(false);
  Frames(5);
  EXPECT_THAT(seen, ElementsAre("1 endless", "2 refresh"));
}

}  // namespace
