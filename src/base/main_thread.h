#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "base/frame_clock.h"
#include "base/task.h"

// Brings work from other threads to the main one, where the game lives. The thread that makes it
// is the main one; the frame loop drains it once a frame, also while the game is paused.
class MainThread {
 public:
  explicit MainThread(const FrameClock& clock);
  ~MainThread();

  bool IsOnMainThread() const { return std::this_thread::get_id() == thread_; }

  // Runs it at once on the main thread, from other threads in the next drain, in order.
  void Schedule(std::function<void()> action);
  void ScheduleForNextDrain(std::function<void()> action);  // from the main thread too

  // The same with a result. A worker may block on the task's Get(); the main thread never blocks.
  template <class F>
  auto ScheduleTask(F function) -> Task<std::invoke_result_t<F&>> {
    auto state = std::make_shared<TaskState<std::invoke_result_t<F&>>>(this);
    Schedule([state, function = std::optional<F>(std::move(function))]() mutable {
      state->Run(function);
    });
    return Task<std::invoke_result_t<F&>>(state);
  }

  // Runs it in the first drain after so many seconds of real time.
  void ScheduleAfter(double seconds, std::function<void()> action);

  // Runs what was there when it began. A callback that throws ends this drain; the rest runs in the
  // next one. A drain inside a callback goes on where the outer one stands.
  void Drain();
  bool IsIdle() const;  // nothing queued; delayed calls do not count

  // For a run that must repeat itself on any machine: the workers stay idle, and each job is done
  // in the drain after it was given, in order. Set it before the first job.
  bool doesWorkersJobs = false;

 private:
  struct Delayed {
    double time;
    std::function<void()> action;
  };

  std::function<void()> TakeNext(size_t end);

  const FrameClock& clock_;
  const std::thread::id thread_;
  mutable std::mutex lock_;
  std::deque<std::function<void()>> queue_;
  size_t taken_ = 0;              // how many have left the queue
  std::vector<Delayed> delayed_;  // main thread only
};
