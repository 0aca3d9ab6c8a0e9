#pragma once

#include <atomic>
#include <condition_variable>
#include <coroutine>
#include <exception>
#include <memory>
#include <mutex>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/event.h"
#include "base/routine.h"

class MainThread;

// Task<T> is for what takes real time. Its coroutine runs on the main thread only; workers run
// plain functions on their own copy of the data:
//
//   Task<bool> SaveFiles::Write(std::string text) {
//     const bool isWritten = co_await workers_.Run([=] { return WriteFile(path, text); });
//     co_return isWritten;
//   }
//
// A task is a counted handle: keep it in a member, and it ends with you. What must finish whoever
// dies goes to Background.

// A coroutine that waits for a task.
class TaskWaiter {
 public:
  virtual void OnTaskDone() = 0;

 protected:
  ~TaskWaiter() = default;
};

class TaskStateBase : public std::enable_shared_from_this<TaskStateBase> {
 public:
  // `home` is given to what other threads finish or block on.
  explicit TaskStateBase(MainThread* home) : home_(home) {}
  virtual ~TaskStateBase();

  bool IsDone() const { return isDone_.load(std::memory_order_acquire); }
  std::exception_ptr Failure() const { return IsDone() ? error_ : nullptr; }
  void ThrowFailure() const;
  void WaitOnWorker();  // throws on the main thread unless it is done

  bool Claim() { return !isClaimed_.exchange(true); }  // true: the caller is the one who answers
  void SetError(std::exception_ptr error) { error_ = std::move(error); }
  void Complete();  // any thread; the waiters go on on the main one
  [[noreturn]] static void ThrowNotSet();

  void AddWaiter(TaskWaiter& waiter) { waiters_.push_back(&waiter); }
  void RemoveWaiter(TaskWaiter& waiter) { std::erase(waiters_, &waiter); }

  void Resume(std::coroutine_handle<> coroutine);
  std::coroutine_handle<> coroutine;  // suspended or on the stack; ends with the last handle

 private:
  void WakeWaiters();

  MainThread* home_;
  std::atomic<bool> isClaimed_ = false;
  std::atomic<bool> isDone_ = false;
  std::exception_ptr error_;
  std::vector<TaskWaiter*> waiters_;  // main thread only
  std::mutex lock_;
  std::condition_variable done_;
};

template <class T>
class TaskState : public TaskStateBase {
 public:
  using TaskStateBase::TaskStateBase;

  template <class F>
  void Run(std::optional<F>& function) {
    try {
      result = (*function)();
    } catch (...) {
      SetError(std::current_exception());
    }
    function.reset();  // what it holds dies before anybody goes on
    Complete();
  }

  std::optional<T> result;
};

template <>
class TaskState<void> : public TaskStateBase {
 public:
  using TaskStateBase::TaskStateBase;

  template <class F>
  void Run(std::optional<F>& function) {
    try {
      (*function)();
    } catch (...) {
      SetError(std::current_exception());
    }
    function.reset();  // what it holds dies before anybody goes on
    Complete();
  }
};

template <class T>
struct TaskPromise;

template <class T = void>
class [[nodiscard]] Task {
 public:
  using promise_type = TaskPromise<T>;

  Task() = default;
  explicit Task(std::shared_ptr<TaskState<T>> state) : state_(std::move(state)) {}

  bool IsSet() const { return state_ != nullptr; }
  bool IsDone() const { return state_ && state_->IsDone(); }
  std::exception_ptr Failure() const { return State().Failure(); }  // none: succeeded or not done

  // The result, or what went wrong thrown again. Blocks workers until it is there; on the main
  // thread the task must be done.
  T Get() const {
    State().WaitOnWorker();
    state_->ThrowFailure();
    if constexpr (!std::is_void_v<T>) return *state_->result;
  }

  // For tasks and routines. A temporary gives its result away.
  struct Awaiter;
  Awaiter operator co_await() const&;
  Awaiter operator co_await() &&;

 private:
  TaskState<T>& State() const {
    if (!state_) TaskStateBase::ThrowNotSet();
    return *state_;
  }

  std::shared_ptr<TaskState<T>> state_;
};

template <class T>
struct Task<T>::Awaiter final : Wait, TaskWaiter {
  Awaiter(std::shared_ptr<TaskState<T>> awaited, bool isTemporary)
      : state(std::move(awaited)), givesResultAway(isTemporary) {}
  Awaiter(const Awaiter&) = delete;
  ~Awaiter() {
    if (waiting) state->RemoveWaiter(*this);
  }

  bool IsOver(const FrameClock&) override { return state->IsDone(); }

  bool await_ready() const { return state->IsDone(); }
  bool await_suspend(std::coroutine_handle<RoutinePromise> routine) {
    return Wait::await_suspend(routine);
  }
  template <class P>
  void await_suspend(std::coroutine_handle<P> task) {
    waiting = task;
    waitingState = task.promise().state;
    state->AddWaiter(*this);
  }
  T await_resume() {
    state->ThrowFailure();
    if constexpr (!std::is_void_v<T>) {
      if constexpr (std::is_copy_constructible_v<T>) {
        if (!givesResultAway) return *state->result;
      }
      return std::move(*state->result);
    }
  }

  void OnTaskDone() override { waitingState->Resume(std::exchange(waiting, nullptr)); }

  std::shared_ptr<TaskState<T>> state;
  bool givesResultAway;
  std::coroutine_handle<> waiting;
  TaskStateBase* waitingState = nullptr;  // owns the coroutine in which this awaiter lives
};

template <class T>
auto Task<T>::operator co_await() const& -> Awaiter {
  State();
  return Awaiter(state_, false);
}
template <class T>
auto Task<T>::operator co_await() && -> Awaiter {
  State();
  return Awaiter(std::move(state_), true);
}

template <class T>
struct TaskPromiseBase {
  struct Ended {
    bool await_ready() const noexcept { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> ended) const noexcept {
      // What the coroutine held is given back before anybody goes on.
      const auto state = ended.promise().state->shared_from_this();
      state->coroutine = nullptr;
      ended.destroy();
      state->Complete();
    }
    void await_resume() const noexcept {}
  };

  Task<T> get_return_object() {
    auto made = std::make_shared<TaskState<T>>(nullptr);
    state = made.get();
    state->coroutine =
        std::coroutine_handle<TaskPromise<T>>::from_promise(static_cast<TaskPromise<T>&>(*this));
    return Task<T>(std::move(made));
  }
  std::suspend_never initial_suspend() const noexcept { return {}; }
  Ended final_suspend() const noexcept { return {}; }
  void unhandled_exception() { state->SetError(std::current_exception()); }

  TaskState<T>* state = nullptr;
};

template <class T>
struct TaskPromise : TaskPromiseBase<T> {
  template <class V>
  void return_value(V&& value) {
    this->state->result.emplace(std::forward<V>(value));
  }
};

template <>
struct TaskPromise<void> : TaskPromiseBase<void> {
  void return_void() const {}
};

// A task that is finished by hand: what a callback of the outside world answers.
template <class T = void>
class TaskSource {
 public:
  TaskSource() : TaskSource(nullptr) {}
  // With `home` any thread may finish it, and workers may block on it.
  explicit TaskSource(MainThread* home) : state_(std::make_shared<TaskState<T>>(home)) {}

  Task<T> GetTask() const { return Task<T>(state_); }
  bool IsDone() const { return state_->IsDone(); }

  // The first answer counts.
  template <class... V>
  void SetResult(V&&... value) {
    if (!state_->Claim()) return;
    if constexpr (!std::is_void_v<T>) state_->result.emplace(std::forward<V>(value)...);
    state_->Complete();
  }
  void SetError(std::exception_ptr error) {
    if (!state_->Claim()) return;
    state_->SetError(std::move(error));
    state_->Complete();
  }

 private:
  std::shared_ptr<TaskState<T>> state_;
};

template <class T>
Task<std::decay_t<T>> Finished(T&& value) {
  TaskSource<std::decay_t<T>> source;
  source.SetResult(std::forward<T>(value));
  return source.GetTask();
}
inline Task<> Finished() {
  TaskSource<> source;
  source.SetResult();
  return source.GetTask();
}

// Turns the next raise of an event into a task.
class EventAwaiter {
 public:
  template <class... A>
  explicit EventAwaiter(const Event<A...>& event)
      : subscription_(event.Subscribe([this](const A&...) { Arrive(); })) {}
  EventAwaiter(const EventAwaiter&) = delete;

  Task<> GetTask() const { return arrived_.GetTask(); }

 private:
  void Arrive() {
    subscription_.Cancel();
    arrived_.SetResult();
  }

  TaskSource<> arrived_;
  Subscription subscription_;
};
