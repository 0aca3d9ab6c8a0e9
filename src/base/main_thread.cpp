#include "base/main_thread.h"

#include <algorithm>

#include "base/log.h"

MainThread::MainThread(const FrameClock& clock)
    : clock_(clock), thread_(std::this_thread::get_id()) {}

MainThread::~MainThread() = default;

void MainThread::Schedule(std::function<void()> action) {
  if (!action) return;
  if (IsOnMainThread()) return action();
  const std::lock_guard guard(lock_);
  queue_.push_back(std::move(action));
}

void MainThread::ScheduleAfter(double seconds, std::function<void()> action) {
  Schedule([this, seconds, action = std::move(action)]() mutable {
    const double time = clock_.RealTime() + seconds;
    const auto later = std::find_if(delayed_.begin(), delayed_.end(),
                                    [time](const Delayed& other) { return other.time > time; });
    delayed_.insert(later, {time, std::move(action)});
  });
}

void MainThread::Drain() {
  const bool isDelayedDue = !delayed_.empty() && delayed_.front().time <= clock_.RealTime();
  if (!isDelayedDue && IsIdle()) return;
  std::deque<std::function<void()>> batch;
  {
    const std::lock_guard guard(lock_);
    batch.swap(queue_);
  }
  while (!delayed_.empty() && delayed_.front().time <= clock_.RealTime()) {
    batch.push_back(std::move(delayed_.front().action));
    delayed_.erase(delayed_.begin());
  }
  while (!batch.empty()) {
    const std::function<void()> action = std::move(batch.front());
    batch.pop_front();
    try {
      action();
    } catch (...) {
      LogException(std::current_exception(), "a callback on the main thread failed");
      break;
    }
  }
  if (batch.empty()) return;
  const std::lock_guard guard(lock_);
  queue_.insert(queue_.begin(), std::make_move_iterator(batch.begin()),
                std::make_move_iterator(batch.end()));
}

bool MainThread::IsIdle() const {
  const std::lock_guard guard(lock_);
  return queue_.empty();
}
