/*
 * Puts coroutines in order, by a lock handed on through an event and by a loop that repeats its
 * job.
 */
#include "online/task_order.h"

#include "base/log.h"

TaskLock::Turn::~Turn() {
  // A Turn that was moved from holds no lock and must free nothing.
  if (!lock_) return;
  lock_->isTaken_ = false;
  lock_->OnFree.Raise();
}

Task<TaskLock::Turn> TaskLock::Enter(std::shared_ptr<TaskLock> lock) {
  // Checked again after waking, as another task may have taken the lock.
  while (lock->isTaken_) {
    const EventAwaiter free(lock->OnFree);
    co_await free.GetTask();
  }
  lock->isTaken_ = true;
  co_return Turn(lock);
}

void TaskLoop::Request() {
  isWanted_ = true;
  if (!isRunning_) run_ = Run();
}

Task<> TaskLoop::Run() {
  isRunning_ = true;
  // Cleared before the job starts, so a request made during it brings another round.
  while (std::exchange(isWanted_, false)) {
    try {
      co_await job_();
    } catch (...) {
      LogException(std::current_exception(), what_);
    }
  }
  isRunning_ = false;
}
