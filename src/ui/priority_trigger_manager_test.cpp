/*
 * Drives the queue with owners who keep the turn they are given; `turn = {}` ends it and lets the
 * next one start. EndFrame steps the routines by hand, so each test decides when a registered
 * trigger can first begin.
 */
#include "ui/priority_trigger_manager.h"

#include <gmock/gmock.h>

#include <memory>

#include "base/error.h"
#include "base/log.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class PopupQueue : public testing::Test {
 protected:
  using enum PriorityTriggerType;

  // Keeps each turn that he gets.
  struct Owner {
    Owner(PriorityTriggerType type, std::vector<PriorityTriggerType>& turns)
        : trigger(type), listening(trigger.OnTriggered.Subscribe([this, &turns](PriorityTurn mine) {
            turns.push_back(trigger.Type());
            turn = std::move(mine);
            // Only after the turn has been stored, so the owner still holds it when the exception
            // leaves him.
            if (throws) throw Error("no such screen");
          })) {}

    PriorityTrigger trigger;
    PriorityTurn turn;
    bool throws = false;
    Subscription listening;
  };

  void EndFrame() { routines.Step(RoutinePhase::EndOfFrame); }

  FrameClock clock;
  RoutineScheduler routines{clock};
  CoroutineRunner runner{routines, "map"};
  PriorityTriggerManager queue{runner};
  std::vector<PriorityTriggerType> turns;
  Owner act{Act, turns};
  Owner level{LevelUp, turns};
  Owner review{Review, turns};
};

}  // namespace

TEST_F(PopupQueue, TheLowestComesFirstAndNobodyIsInterrupted) {
  queue.RegisterTrigger(review.trigger);
  queue.RegisterTrigger(level.trigger);
  EXPECT_THAT(turns, IsEmpty());
  EndFrame();
  queue.RegisterTrigger(act.trigger);
  queue.RegisterTrigger(level.trigger);  // has its turn: this one is lost
  EndFrame();
  EXPECT_THAT(turns, ElementsAre(LevelUp));

  // The end of a turn starts the next without another EndFrame, and Act overtakes Review although
  // it was registered later.
  level.turn = {};
  EXPECT_THAT(turns, ElementsAre(LevelUp, Act));
  act.turn = {};
  review.turn = {};
  EXPECT_THAT(turns, ElementsAre(LevelUp, Act, Review));
  EXPECT_TRUE(queue.IsIdle());
}

TEST_F(PopupQueue, NobodyBeginsWhileItIsHeldBack) {
  queue.RegisterTrigger(level.trigger);
  EndFrame();
  UIHold hold = queue.HoldBack();
  queue.RegisterTrigger(act.trigger);
  level.turn = {};
  EndFrame();
  EXPECT_THAT(turns, ElementsAre(LevelUp));
  // Dropping the hold only schedules a start, hence one more EndFrame before Act appears.
  hold = {};
  EndFrame();
  EXPECT_THAT(turns, ElementsAre(LevelUp, Act));
}

TEST_F(PopupQueue, WhoWithdrawsOrDiesLeavesTheOthersTheirTurn) {
  auto playing = std::make_unique<Owner>(RewardsFeedback, turns);
  auto waiting = std::make_unique<Owner>(Bundle, turns);
  for (Owner* owner : {playing.get(), waiting.get(), &level, &review}) {
    queue.RegisterTrigger(owner->trigger);
  }
  EndFrame();
  // LevelUp withdraws while it waits and the owner of Bundle dies, so of the three that waited
  // only Review is left to follow.
  level.trigger.RaiseOnFinished();
  waiting = nullptr;
  EXPECT_THAT(turns, ElementsAre(RewardsFeedback));
  playing = nullptr;
  EXPECT_THAT(turns, ElementsAre(RewardsFeedback, Review));
}

TEST_F(PopupQueue, AnOwnerWhoThrowsOrDoesNotListenHoldsUpNobody) {
  std::vector<std::string> log;
  const LogListener listener([&](const LogEntry& entry) {
    if (entry.level == LogLevel::Error) log.push_back(entry.text);
  });
  // Act throws with his turn in hand and LevelUp has no listener. Each costs one logged error, and
  // Review gets its turn within the same frame.
  act.throws = true;
  level.listening = {};
  for (Owner* owner : {&review, &level, &act}) queue.RegisterTrigger(owner->trigger);
  EndFrame();
  EXPECT_THAT(turns, ElementsAre(Act, Review));
  EXPECT_THAT(log, ElementsAre(HasSubstr("Act"), HasSubstr("LevelUp")));

  // The turn that he still keeps from then does not end his next one.
  act.throws = false;
  // Act now waits behind Review while act.turn still holds the old turn. Once Review ends, the new
  // turn is moved over the old one, whose end must not count for the new: the queue is not idle
  // yet.
  queue.RegisterTrigger(act.trigger);
  review.turn = {};
  EXPECT_FALSE(queue.IsIdle());
  act.turn = {};
  EXPECT_TRUE(queue.IsIdle());
}

TEST_F(PopupQueue, TurnsThatEndWithTheMapStartNoOthers) {
  queue.RegisterTrigger(act.trigger);
  queue.RegisterTrigger(review.trigger);
  EndFrame();
  queue.End();
  act.turn = {};
  EXPECT_THAT(turns, ElementsAre(Act));
}
