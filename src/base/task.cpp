#include "base/task.h"

#include "base/error.h"
#include "base/main_thread.h"

TaskStateBase::~TaskStateBase() {
  if (coroutine) std::exchange(coroutine, nullptr).destroy();
}

void TaskStateBase::ThrowFailure() const {
  if (error_) std::rethrow_exception(error_);
}

void TaskStateBase::ThrowNotSet() { throw InvalidOperationError("no task was started"); }

void TaskStateBase::WaitOnWorker() {
  if (IsDone()) return;
  if (!home_ || home_->IsOnMainThread()) {
    throw InvalidOperationError("the main thread must not block on a task");
  }
  std::unique_lock guard(lock_);
  done_.wait(guard, [this] { return IsDone(); });
}

void TaskStateBase::Complete() {
  {
    const std::lock_guard guard(lock_);
    isDone_.store(true, std::memory_order_release);
    done_.notify_all();
  }
  if (!home_) return WakeWaiters();
  home_->Schedule([self = shared_from_this()] { self->WakeWaiters(); });
}

void TaskStateBase::WakeWaiters() {
  const auto self = shared_from_this();
  // Whoever goes on may end others that wait here: they take themselves off the list.
  while (!waiters_.empty()) {
    TaskWaiter* next = waiters_.front();
    waiters_.erase(waiters_.begin());
    next->OnTaskDone();
  }
}

void TaskStateBase::Resume(std::coroutine_handle<> suspended) {
  const auto self = shared_from_this();  // it may drop its own last handle while it runs
  suspended.resume();
}
