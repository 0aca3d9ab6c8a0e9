/*
 * Runs queued jobs on worker threads and keeps detached tasks until they end. Enqueue puts a job
 * into a queue under one lock; a worker takes it in Work, runs it unlocked and then wakes whoever
 * waits. WaitUntilIdle and WaitForAll drain the main thread while they wait, since callbacks and
 * suspended coroutines go on there.
 */
#include "base/task_runner.h"

#include <algorithm>
#include <chrono>

#include "base/log.h"

Task<> ITaskRunner::Delay(double seconds) {
  TaskSource<> source(&mainThread_);
  mainThread_.ScheduleAfter(seconds, [source]() mutable { source.SetResult(); });
  return source.GetTask();
}

TaskRunner::TaskRunner(MainThread& mainThread, int threads) : ITaskRunner(mainThread) {
  for (int i = 0; i < threads; ++i) threads_.emplace_back([this] { Work(); });
}

TaskRunner::~TaskRunner() {
  WaitUntilIdle();
  {
    const std::lock_guard guard(lock_);
    // Set under the lock, or a worker that has just looked and is about to sleep would miss the
    // wake-up.
    isClosing_ = true;
  }
  changed_.notify_all();
  for (std::thread& thread : threads_) thread.join();
}

bool TaskRunner::IsIdle() const {
  const std::lock_guard guard(lock_);
  return jobs_.empty() && busy_ == 0;
}

void TaskRunner::WaitUntilIdle() {
  // A worker may be waiting for the main thread: its calls are served meanwhile.
  while (!IsIdle() || !mainThread_.IsIdle()) {
    mainThread_.Drain();
    std::unique_lock guard(lock_);
    // A job that waits for the main thread signals nothing here, so the wait ends after a
    // millisecond and Drain runs again.
    changed_.wait_for(guard, std::chrono::milliseconds(1),
                      [this] { return jobs_.empty() && busy_ == 0; });
  }
}

void TaskRunner::Enqueue(std::function<void()> job) {
  if (mainThread_.doesWorkersJobs) return mainThread_.ScheduleForNextDrain(std::move(job));
  {
    const std::lock_guard guard(lock_);
    jobs_.push_back(std::move(job));
  }
  // All are woken because workers and WaitUntilIdle share this condition: a single wake-up could
  // go to the wrong one.
  changed_.notify_all();
}

void TaskRunner::Work() {
  std::unique_lock guard(lock_);
  while (true) {
    changed_.wait(guard, [this] { return isClosing_ || !jobs_.empty(); });
    // Closing alone does not end a worker; the queue must be empty too.
    if (jobs_.empty()) return;
    std::function<void()> job = std::move(jobs_.front());
    jobs_.pop_front();
    // Counted under the same lock as the pop, so IsIdle cannot see a moment in between.
    ++busy_;
    guard.unlock();
    job();
    job = nullptr;  // what it holds dies before it counts as finished
    guard.lock();
    --busy_;
    changed_.notify_all();
  }
}

Background::~Background() {
  if (WaitForAll(60)) return;
  for (const Kept& kept : tasks_) {
    if (!kept.task.IsDone()) LogError("The game ends before this was finished: {}", kept.what);
  }
}

bool Background::IsIdle() const {
  return std::ranges::all_of(tasks_, [](const Kept& kept) { return kept.task.IsDone(); });
}

bool Background::WaitForAll(double longestSeconds) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(longestSeconds);
  while (!IsIdle()) {
    if (std::chrono::steady_clock::now() > end) return false;
    mainThread_.Drain();
    std::this_thread::sleep_for(std::chrono::microseconds(200));
  }
  return true;
}

// Must be called from within a catch block: elsewhere there is no current exception.
void Background::Report(const std::string& what) { LogException(std::current_exception(), what); }

void Background::Keep(Task<> task, const std::string& what) {
  std::erase_if(tasks_, [](const Kept& old) { return old.task.IsDone(); });
  tasks_.push_back({std::move(task), what});
}
