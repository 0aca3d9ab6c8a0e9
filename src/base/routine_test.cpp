/*
 * Drives routines by hand through a clock and a scheduler and compares what they leave in a log.
 * The coroutines and helper types at the top provoke waits, nesting, failures, clean-up on
 * destruction, and routines that end their own owner or slot. The tests start them through a
 * runner or a slot, step some frames and check the order of the entries. With CoroutineRunner the
 * first step runs within the start; ManualCoroutineRunner takes it at the first move.
 */
#include "base/routine.h"

#include <gmock/gmock.h>

#include <optional>
#include <stdexcept>
#include <string>

#include "base/coroutine_runner.h"
#include "base/error.h"
#include "base/log.h"

using testing::ElementsAre;

namespace {

class RoutineTest : public testing::Test {
 protected:
  // Advances first, since a NextFrame ends only at a higher frame number. A routine can pass a
  // Frame wait and then an EndOfFrame wait in one call. FixedStep is never stepped here.
  void Frame(double seconds = 0.1) {
    clock.Advance(seconds);
    scheduler.Step(RoutinePhase::Frame);
    scheduler.Step(RoutinePhase::EndOfFrame);
  }

  FrameClock clock;
  RoutineScheduler scheduler{clock};
  CoroutineRunner runner{scheduler, "test"};
  std::vector<std::string> log;
};

using Log = std::vector<std::string>;

struct Guard {
  Log& log;
  std::string name;
  ~Guard() { log.push_back("~" + name); }
};

Routine Wander(Log& log) {
  log.push_back("start");
  co_await NextFrame();
  log.push_back("frame");
  co_await EndOfFrame();
  log.push_back("end of frame");
  co_await Seconds(0.25);
  log.push_back("seconds");
}

Routine Inner(Log& log) {
  const Guard guard{log, "inner"};
  co_await NextFrame();
  // Unwinding destroys the guard before the error is stored, so "~inner" is logged before the
  // caller can catch anything.
  throw std::runtime_error("inner failed");
}

Routine Outer(Log& log) {
  const Guard guard{log, "outer"};
  try {
    co_await Inner(log);
  } catch (const std::exception& e) {
    log.push_back(e.what());
  }
  co_await NextFrame();
  log.push_back("not reached");
}

// Counts on the way back: each level above 0 adds one after its inner call has ended, so Nest(3)
// adds 3.
Routine Nest(int depth, int& deepest) {
  if (depth == 0) {
    co_await NextFrame();
    co_return;
  }
  co_await Nest(depth - 1, deepest);
  ++deepest;
}

Routine Forever() {
  while (true) co_await NextFrame();
}

Routine Finish() { co_return; }

Routine WaitOnce() { co_await NextFrame(); }

Routine StopMyself(UniqueCoroutine& slot, Log& log) {
  // The run is on the stack, so this only marks it as stopped. The code goes on to the co_await,
  // and the frame is destroyed there.
  slot.Stop();
  log.push_back("still here");
  co_await NextFrame();
  log.push_back("not reached");
}

Routine WaitForEndOfOwner(std::optional<CoroutineRunner>& owner, std::string text, Log& log) {
  co_await NextFrame();
  co_await Until([&owner, &log, text, isFirst = true]() mutable {
    // Until asks once in Begin, where false makes it wait at all. The second call comes from
    // IsDue, which destroys a stopped routine only after its condition has returned.
    if (std::exchange(isFirst, false)) return false;
    owner.reset();
    log.push_back(text);  // still there, although its routine is over
    return true;
  });
  log.push_back("not reached");
}

Routine StopAndFail(UniqueCoroutine& slot) {
  co_await NextFrame();
  slot.Stop();
  // The run is stopped by now, so Continue will not report this error; unhandled_exception logs it
  // instead.
  throw std::runtime_error("failed after its end");
}

struct CallAtEnd {
  std::function<void()> call;
  ~CallAtEnd() { call(); }
};

Routine HoldForever(std::function<void()> atEnd) {
  // Lives in the coroutine's frame. The loop has no exit, so the call comes when the frame is
  // destroyed.
  const CallAtEnd hold{std::move(atEnd)};
  while (true) co_await NextFrame();
}

// Forever never ends by itself: each line after one is reached only if the runner breaks off the
// inner routine.
Routine CallTwo(Log& log) {
  co_await Forever();
  log.push_back("one left");
  co_await Forever();
  log.push_back("both left");
  co_await NextFrame();
  log.push_back("end");
}

struct BrokenRunner : ManualCoroutineRunner {
  RunHandle StartCoroutine(Routine) override { throw std::runtime_error("no place left"); }
};

Routine EndOwner(std::optional<CoroutineRunner>& owner, Log& log) {
  const Guard guard{log, "hold"};
  // Ends the run from within its first step. The guard survives until the next co_await, hence
  // "owner gone" before "~hold".
  owner.reset();
  log.push_back("owner gone");
  co_await NextFrame();
  log.push_back("not reached");
}

}  // namespace

TEST_F(RoutineTest, WaitsForWhatItNames) {
  runner.StartCoroutine(Wander(log));
  EXPECT_THAT(log, ElementsAre("start"));
  scheduler.Step(RoutinePhase::Frame);  // the frame in which it began
  EXPECT_THAT(log, ElementsAre("start"));
  Frame();
  EXPECT_THAT(log, ElementsAre("start", "frame", "end of frame"));
  // Seconds(0.25) began at 0.1 s and ends at 0.35: the frames at 0.2 and 0.3 are too early, the
  // one at 0.4 is not.
  Frame();
  Frame();
  EXPECT_EQ(log.size(), 3u);
  Frame();
  EXPECT_EQ(log.back(), "seconds");
}

TEST_F(RoutineTest, NestedRoutinesPassErrorsOutAndHoldsAreGivenBackInnermostFirst) {
  const RunHandle run = runner.StartCoroutine(Outer(log));
  Frame();
  EXPECT_THAT(log, ElementsAre("~inner", "inner failed"));
  run.Stop();
  EXPECT_EQ(log.back(), "~outer");
  Frame();
  EXPECT_EQ(log.back(), "~outer");
}

TEST_F(RoutineTest, DeepNestingNeedsNoStackToRunOrToStop) {
  int deepest = 0;
  runner.StartCoroutine(Nest(200'000, deepest));
  Frame();
  EXPECT_EQ(deepest, 200'000);
  // Now 200,001 frames are suspended inside each other. They are destroyed one by one in a loop,
  // each taken from its holder first, so no destructor calls the next.
  runner.StartCoroutine(Nest(200'000, deepest));
  runner.StopAllCoroutines();
}

TEST_F(RoutineTest, MayEndItsOwnOwner) {
  std::optional<CoroutineRunner> owner(std::in_place, scheduler, "owner");
  owner->StartCoroutine(EndOwner(owner, log));
  EXPECT_THAT(log, ElementsAre("owner gone", "~hold"));
  Frame();
  EXPECT_EQ(log.size(), 2u);
}

TEST_F(RoutineTest, AConditionMayEndItsOwnRoutine) {
  std::optional<CoroutineRunner> owner(std::in_place, scheduler, "owner");
  // Too long for the string's inner buffer: had the condition died with its owner, the later
  // push_back would read freed memory.
  const std::string text = "a text long enough to live on the heap";
  owner->StartCoroutine(WaitForEndOfOwner(owner, text, log));
  Frame();
  Frame();
  Frame();
  EXPECT_THAT(log, ElementsAre(text));
}

TEST_F(RoutineTest, WhatFailsAfterItsEndIsLogged) {
  const LogListener listener([&](const LogEntry& entry) { log.push_back(entry.text); });
  UniqueCoroutine slot(runner);
  slot.Start(StopAndFail(slot));
  Frame();
  EXPECT_THAT(log, ElementsAre(testing::HasSubstr("failed after its end")));
}

TEST_F(RoutineTest, WhatARoutineGivesBackMayStartOthers) {
  int started = 0;
  auto shortLived = std::make_unique<RoutineScheduler>(clock);
  CoroutineRunner owner(*shortLived, "owner");
  for (int i = 0; i < 5; ++i) {
    owner.StartCoroutine(HoldForever([&] {
      ++started;
      owner.StartCoroutine(WaitOnce());
    }));
  }
  // Each of the five starts a WaitOnce while the scheduler's destructor loops. The loop reads the
  // size anew each time, so it also stops the ones added meanwhile.
  shortLived.reset();
  EXPECT_EQ(started, 5);

  // The slot belongs to the run that was started last.
  UniqueCoroutine slot(runner);
  bool isOldOver = false;
  slot.Start(HoldForever([&] {
    if (!std::exchange(isOldOver, true)) slot.Start(Inner(log));
  }));
  // Ending the old run starts Inner in the same slot. Inner is stopped in its turn before Wander
  // begins, so "~inner" comes ahead of "start".
  slot.Start(Wander(log));
  Frame();
  EXPECT_THAT(log, ElementsAre(testing::HasSubstr("inner"), "start", "frame", "end of frame"));
  EXPECT_TRUE(slot.IsRunning());
}

TEST_F(RoutineTest, SlotIsIdleWhenItsRunnerFails) {
  BrokenRunner broken;
  UniqueCoroutine slot(broken);
  // The runner's error does not come out of Start, or the test would fail here.
  slot.Start(Forever());
  EXPECT_FALSE(slot.IsRunning());
}

TEST_F(RoutineTest, RestartedSlotCompletesOnce) {
  UniqueCoroutine slot(runner);
  int completed = 0;
  const Subscription heard = slot.OnCoroutineFullyExecuted.Subscribe([&] { ++completed; });

  slot.Start(WaitOnce());
  slot.Start(WaitOnce());
  EXPECT_TRUE(slot.IsRunning());
  Frame();
  Frame();
  // The second Start stopped the first WaitOnce, so only one ran to its end.
  EXPECT_EQ(completed, 1);
  EXPECT_FALSE(slot.IsRunning());

  slot.Start(Finish());  // over within its own start
  EXPECT_EQ(completed, 2);
  EXPECT_FALSE(slot.IsRunning());

  slot.Start(StopMyself(slot, log));
  Frame();
  EXPECT_FALSE(slot.IsRunning());
  EXPECT_THAT(log, ElementsAre("still here"));
  EXPECT_EQ(completed, 2);
}

TEST_F(RoutineTest, RestartFromItsOwnLastStepKeepsTheNewRun) {
  UniqueCoroutine slot(runner);
  int completed = 0;
  Subscription heard = slot.OnCoroutineFullyExecuted.Subscribe([&] {
    // Restarts once only. The end of the old run must not clear the slot that Forever holds by
    // then.
    if (++completed == 1) slot.Start(Forever());
  });
  slot.Start(WaitOnce());
  Frame();
  Frame();
  EXPECT_TRUE(slot.IsRunning());
  EXPECT_EQ(completed, 1);
}

TEST_F(RoutineTest, SlotWithoutRunnerSaysWhoseItWas) {
  UniqueCoroutine slot;
  {
    CoroutineRunner shortLived(scheduler, "popup");
    slot.Setup(shortLived);
  }
  try {
    slot.Start(Forever());
    FAIL();
  } catch (const InvalidOperationError& e) {
    // The slot still knows the name although the runner is gone.
    EXPECT_STREQ(e.what(), "Runner instance is not set. Used to be: popup");
  }
}

TEST_F(RoutineTest, DelayedCallsAndYielderCountFrames) {
  DelayCallByFrames(runner, 0, [&] { log.push_back("now"); });
  DelayCallByFrames(runner, 2, [&] { log.push_back("two"); });
  EXPECT_THAT(log, ElementsAre("now"));
  Frame();
  EXPECT_EQ(log.size(), 1u);
  Frame();
  EXPECT_EQ(log.size(), 2u);

  DelayCall(runner, Yielder::WaitFrames(1), [&] { log.push_back("after another routine"); });
  EXPECT_EQ(log.size(), 2u);
  Frame();
  EXPECT_EQ(log.size(), 3u);

  EXPECT_FALSE(runner.StartCoroutine(Yielder::Wait(0)).IsRunning());
  // Ends in the third frame, one earlier than the WaitFrames class would: that one needs a frame
  // number above the present one plus three.
  const RunHandle three = runner.StartCoroutine(Yielder::WaitFrames(3));
  Frame();
  Frame();
  EXPECT_TRUE(three.IsRunning());
  Frame();
  EXPECT_FALSE(three.IsRunning());
}

TEST(ManualCoroutineRunner, StepsByHandWhateverTheRoutineWaitsFor) {
  std::vector<std::string> log;
  ManualCoroutineRunner runner;
  runner.StartCoroutine(Wander(log));
  EXPECT_TRUE(log.empty());
  EXPECT_TRUE(runner.MoveNext());
  EXPECT_THAT(log, ElementsAre("start"));
  // No clock is advanced here, yet the 0.25 seconds pass: moving by hand does not ask whether a
  // wait is over.
  runner.MoveToEnd();
  EXPECT_EQ(log.back(), "seconds");
  EXPECT_FALSE(runner.MoveNext());
}

TEST(ManualCoroutineRunner, BreaksOffWhatTheHeldRoutineCallsButNotItself) {
  std::vector<std::string> log;
  ManualCoroutineRunner runner;
  // True each time, so both Forever calls are broken off and CallTwo goes on. CallTwo itself has
  // no caller to return to and is kept, which is how it reaches "end".
  runner.MoveToEndBreakFunc = [] { return true; };
  runner.StartCoroutine(CallTwo(log));
  runner.MoveToEnd();
  EXPECT_THAT(log, ElementsAre("one left", "both left", "end"));
}
