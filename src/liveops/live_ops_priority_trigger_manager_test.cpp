/*
 * Checks how windows of several events share one turn in the common popup queue. Each Window
 * writes its uid to `shown` when its trigger fires and keeps the PriorityTurn it was handed, so it
 * counts as open until a test clears `turn`. The tests register triggers, let EndFrame run the
 * end-of-frame routines, and then compare `shown` with the order expected.
 */
#include "liveops/live_ops_priority_trigger_manager.h"

#include <gmock/gmock.h>

#include <memory>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class LiveOpsPopupQueue : public testing::Test {
 protected:
  struct Window {
    Window(int uid, std::vector<int>& shown)
        : turns(trigger.OnTriggered.Subscribe([this, uid, &shown](PriorityTurn mine) {
            shown.push_back(uid);
            turn = std::move(mine);
          })) {}

    // Declared above `turns`, whose initializer subscribes to it. The handler captures `this`, so
    // a Window has to stay at its address.
    PriorityTrigger trigger{PriorityTriggerType::LiveOps};
    PriorityTurn turn;
    Subscription turns;
  };

  void EndFrame() { routines.Step(RoutinePhase::EndOfFrame); }

  // Each member is built from those above it. The windows come last, so they are destroyed before
  // `shown` and the managers.
  FrameClock clock;
  RoutineScheduler routines{clock};
  CoroutineRunner runner{routines, "map"};
  PriorityTriggerManager queue{runner};
  LiveOpsPriorityTriggerManager events{queue, runner};
  std::vector<int> shown;
  Window tidy{1400, shown};
  Window race{1300, shown};
  Window album{1900, shown};
};

}  // namespace

TEST_F(LiveOpsPopupQueue, WindowsOpenOneAfterAnotherWithinOneTurn) {
  PriorityTrigger levelUp(PriorityTriggerType::LevelUp);
  PriorityTrigger present(PriorityTriggerType::DailyRewards);
  PriorityTurn celebration;
  Subscriptions turns;
  // The celebration keeps its turn and so blocks the rest, while the present drops its turn at
  // once.
  turns += levelUp.OnTriggered.Subscribe([&](PriorityTurn turn) { celebration = std::move(turn); });
  turns += present.OnTriggered.Subscribe([&](PriorityTurn) { shown.push_back(0); });
  queue.RegisterTrigger(levelUp);
  queue.RegisterTrigger(present);
  // 1900 is registered before 1400, yet 1400 opens first: the lower uid wins.
  events.RegisterTrigger(1900, album.trigger);
  events.RegisterTrigger(1400, tidy.trigger);
  EndFrame();
  EXPECT_THAT(shown, IsEmpty());

  celebration = {};
  EXPECT_THAT(shown, ElementsAre(1400));
  events.RegisterTrigger(1300, race.trigger);
  EndFrame();
  EXPECT_THAT(shown, ElementsAre(1400));  // nobody is interrupted
  // 1300 came late but goes before the waiting 1900. The present, noted as 0, follows only after
  // the last event window.
  for (Window* open : {&tidy, &race, &album}) {
    open->turn = {};
    EndFrame();
  }
  EXPECT_THAT(shown, ElementsAre(1400, 1300, 1900, 0));
  EXPECT_TRUE(queue.IsIdle());

  events.RegisterTrigger(1400, tidy.trigger);
  EndFrame();
  EXPECT_EQ(shown.back(), 1400);
}

TEST_F(LiveOpsPopupQueue, AnEventThatLeavesHoldsNobodyUp) {
  auto over = std::make_unique<Window>(1, shown);
  auto waiting = std::make_unique<Window>(2, shown);
  events.RegisterTrigger(1, over->trigger);
  events.RegisterTrigger(2, waiting->trigger);
  events.RegisterTrigger(1400, tidy.trigger);
  EndFrame();
  // Window 2 goes while it still waits, then window 1 goes with the turn in its hands. So 2 never
  // shows, and 1400 is next.
  waiting = nullptr;
  over = nullptr;
  EndFrame();
  EXPECT_THAT(shown, ElementsAre(1, 1400));
  tidy.turn = {};
  EndFrame();
  EXPECT_TRUE(queue.IsIdle());

  events.RegisterTrigger(1900, album.trigger);
  album.trigger.RaiseOnFinished();  // before its turn
  EndFrame();
  EndFrame();
  EXPECT_TRUE(queue.IsIdle());
}
