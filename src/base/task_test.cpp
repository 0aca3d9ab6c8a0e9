/*
 * Plays tasks, workers and the main thread's queue against each other, with the test itself as the
 * main thread. What workers schedule for it waits until a test calls Drain or WaitUntilIdle, so
 * each step can be checked before the next is let through. Loops that only yield wait for a worker
 * without draining, which keeps its callbacks queued.
 */
#include "base/task.h"

#include <gmock/gmock.h>

#include <atomic>
#include <stdexcept>
#include <string>

#include "base/coroutine_runner.h"
#include "base/error.h"
#include "base/job_row.h"
#include "base/main_thread.h"
#include "base/task_runner.h"

using testing::ElementsAre;

namespace {

// Members end in reverse order: `workers` must go first, since its destructor still drains
// `mainThread`.
class TaskTest : public testing::Test {
 protected:
  FrameClock clock;
  MainThread mainThread{clock};
  TaskRunner workers{mainThread, 2};
};

Task<std::string> Greet(ITaskRunner& workers, MainThread& mainThread) {
  const int number = co_await workers.Run([&mainThread] {
    // A worker that needs the main thread may wait for its answer.
    return mainThread.ScheduleTask([] { return 6; }).Get() + 1;
  });
  co_return "number " + std::to_string(number);
}

Task<> Fail() {
  throw std::runtime_error("broken");
  // Never reached, but it makes this a coroutine: the error is stored in the task instead of
  // leaving the call.
  co_return;
}

struct Hold {
  int& holds;
  explicit Hold(int& count) : holds(count) { ++holds; }
  ~Hold() { --holds; }
};

// Starts at once and stops at the await if `other` is unfinished, so `holds` is already raised
// when the call returns. It falls when the coroutine's frame is destroyed.
Task<> WaitHolding(Task<> other, int& holds) {
  const Hold hold(holds);
  co_await other;
}

Routine AwaitInRoutine(Task<std::string> task, std::string& result) { result = co_await task; }

}  // namespace

TEST_F(TaskTest, CallbacksFromAWorkerRunInOrderInTheNextDrain) {
  std::vector<int> order;
  const Task<> job = workers.Run([&] {
    for (int i = 1; i <= 3; ++i) {
      mainThread.Schedule([&, i] {
        order.push_back(i);
        // The error ends this Drain after 2 has been recorded; 3 stays queued for the next one.
        if (i == 2) throw std::runtime_error("the second fails");
      });
    }
  });
  while (!workers.IsIdle()) std::this_thread::yield();
  EXPECT_TRUE(order.empty());
  mainThread.Drain();
  EXPECT_THAT(order, ElementsAre(1, 2));
  mainThread.Drain();
  EXPECT_THAT(order, ElementsAre(1, 2, 3));
  mainThread.Schedule([&] { order.push_back(4); });  // at once on the main thread
  EXPECT_EQ(order.back(), 4);
}

TEST_F(TaskTest, ACallbackMayWaitForAWorkerThatWaitsForTheNextCallback) {
  std::vector<int> order;
  std::atomic<bool> areBothQueued = false;
  const Task<> job = workers.Run([&] {
    mainThread.Schedule([&] {
      // This first callback drains from within: 1 is added, then 2, which frees the blocked
      // worker, and only then 3.
      workers.WaitUntilIdle();
      order.push_back(3);
    });
    mainThread.Schedule([&] { order.push_back(1); });
    const Task<> answer = mainThread.ScheduleTask([&] { order.push_back(2); });
    areBothQueued = true;
    answer.Get();
  });
  while (!areBothQueued) std::this_thread::yield();
  mainThread.Drain();
  EXPECT_THAT(order, ElementsAre(1, 2, 3));
}

TEST_F(TaskTest, TheFirstAnswerCountsWhoeverGivesIt) {
  for (int round = 0; round < 200; ++round) {
    TaskSource<std::string> source(&mainThread);
    const Task<std::string> task = source.GetTask();
    const Task<> answer = workers.Run([source]() mutable { source.SetResult("from a worker"); });
    const Task<> other = workers.Run([source]() mutable { source.SetResult("from another one"); });
    source.SetResult("from the main thread");
    // A worker that claimed the source first may not have stored its answer yet, and Get throws on
    // the main thread until the task is done.
    workers.WaitUntilIdle();
    EXPECT_THAT(task.Get(), testing::StartsWith("from "));
  }
}

TEST_F(TaskTest, WhatAJobHoldsIsGoneWhenItIsDone) {
  auto held = std::make_shared<int>(7);
  const Task<int> job = workers.Run([held] { return *held; });
  while (!job.IsDone()) std::this_thread::yield();
  EXPECT_EQ(held.use_count(), 1);
}

TEST_F(TaskTest, GoesOnOnTheMainThreadWithTheWorkersResult) {
  const Task<std::string> task = Greet(workers, mainThread);
  EXPECT_FALSE(task.IsDone());
  // Blocking here would be a deadlock, for the worker itself waits for the main thread; Get throws
  // instead.
  EXPECT_THROW(task.Get(), InvalidOperationError);
  workers.WaitUntilIdle();
  ASSERT_TRUE(task.IsDone());
  EXPECT_EQ(task.Get(), "number 7");

  RoutineScheduler scheduler(clock);
  CoroutineRunner runner(scheduler, "test");
  std::string result;
  runner.StartCoroutine(AwaitInRoutine(task, result));
  EXPECT_EQ(result, "number 7");
}

TEST_F(TaskTest, ErrorsReachWhoeverAwaits) {
  EXPECT_THROW(Fail().Get(), std::runtime_error);
  const Task<int> failing = workers.Run([]() -> int { throw std::runtime_error("on a worker"); });
  workers.WaitUntilIdle();
  EXPECT_THROW(failing.Get(), std::runtime_error);
}

TEST_F(TaskTest, EndsWithItsLastHandleUnlessDetached) {
  int holds = 0;
  TaskSource<> source;
  Task<> kept = WaitHolding(source.GetTask(), holds);
  Background background(mainThread);
  background.Detach(WaitHolding(source.GetTask(), holds), "test");
  EXPECT_EQ(holds, 2);
  // The last handle takes the suspended coroutine with it: its Hold dies and it no longer waits
  // for `source`.
  kept = {};
  EXPECT_EQ(holds, 1);
  // This source has no home thread, so it wakes its waiters inside this call and no Drain is
  // needed.
  source.SetResult();
  EXPECT_EQ(holds, 0);
  EXPECT_TRUE(background.IsIdle());
}

TEST_F(TaskTest, AStalledJobHoldsUpItsRowAndOneWorker) {
  std::vector<int> done;
  std::atomic<bool> isStalled = true;
  {
    JobRow row(workers);
    for (int job = 0; job < 5; ++job) {
      // No lock guards `done`: the row runs its jobs one after another.
      row.Add([&, job] {
        while (job == 0 && isStalled) std::this_thread::yield();
        done.push_back(job);
        if (job == 2) throw std::runtime_error("the third fails");
      });
    }
  }
  // The row is already gone, but its first job still stalls one of the two workers; this job takes
  // the other.
  const Task<> other = workers.Run([] {});
  while (!other.IsDone()) std::this_thread::yield();
  EXPECT_FALSE(workers.IsIdle());
  isStalled = false;
  workers.WaitUntilIdle();
  EXPECT_THAT(done, ElementsAre(0, 1, 2, 3, 4));
}

TEST_F(TaskTest, DelayRunsOnTheClockOfTheLoop) {
  const Task<> delay = workers.Delay(3600);
  mainThread.Drain();
  EXPECT_FALSE(delay.IsDone());
  clock.Advance(3600);
  mainThread.Drain();
  EXPECT_TRUE(delay.IsDone());
}

TEST_F(TaskTest, AnEventBecomesATaskOnce) {
  Event<int> event;
  const EventAwaiter awaiter(event);
  EXPECT_FALSE(awaiter.GetTask().IsDone());
  event.Raise(1);
  // The first raise cancelled the subscription, so this one reaches nobody.
  event.Raise(2);
  EXPECT_TRUE(awaiter.GetTask().IsDone());
  EXPECT_FALSE(event.HasListeners());
}
