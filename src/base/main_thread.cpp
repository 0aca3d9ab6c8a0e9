/*
 * Queues callbacks under a lock and runs them in Drain. Delayed ones wait in a second list sorted
 * by time, from which Drain moves the due ones to the end of the queue. The running count taken_
 * tells each drain where to stop, even when drains nest.
 */
#include "base/main_thread.h"

#include <algorithm>

#include "base/log.h"

MainThread::MainThread(const FrameClock& clock)
    : clock_(clock), thread_(std::this_thread::get_id()) {}

MainThread::~MainThread() = default;

void MainThread::Schedule(std::function<void()> action) {
  // Drain takes an empty function for the end of its work, so none may enter the queue.
  if (!action) return;
  if (IsOnMainThread()) return action();
  ScheduleForNextDrain(std::move(action));
}

void MainThread::ScheduleForNextDrain(std::function<void()> action) {
  const std::lock_guard guard(lock_);
  queue_.push_back(std::move(action));
}

void MainThread::ScheduleAfter(double seconds, std::function<void()> action) {
  if (!action) return;
  Schedule([this, seconds, action = std::move(action)]() mutable {
    const double time = clock_.RealTime() + seconds;
    // The first that is due later, so calls with equal times keep their order.
    const auto later = std::find_if(delayed_.begin(), delayed_.end(),
                                    [time](const Delayed& other) { return other.time > time; });
    delayed_.insert(later, {time, std::move(action)});
  });
}

void MainThread::Drain() {
  size_t end = 0;
  {
    const std::lock_guard guard(lock_);
    while (!delayed_.empty() && delayed_.front().time <= clock_.RealTime()) {
      queue_.push_back(std::move(delayed_.front().action));
      delayed_.erase(delayed_.begin());
    }
    // With 5 taken and 3 queued the end is 8: what callbacks add now waits for another drain, and
    // what a nested drain takes counts here too.
    end = taken_ + queue_.size();
  }
  while (const std::function<void()> action = TakeNext(end)) {
    try {
      action();
    } catch (...) {
      LogException(std::current_exception(), "a callback on the main thread failed");
      return;
    }
  }
}

std::function<void()> MainThread::TakeNext(size_t end) {
  const std::lock_guard guard(lock_);
  if (taken_ >= end) return {};
  ++taken_;
  std::function<void()> next = std::move(queue_.front());
  queue_.pop_front();
  return next;
}

bool MainThread::IsIdle() const {
  const std::lock_guard guard(lock_);
  return queue_.empty();
}
