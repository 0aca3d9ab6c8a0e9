#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/event.h"
#include "base/task.h"

// Lets one task at a time go on, in the order in which they came:
//   const auto turn = co_await lock_.Enter();
class TaskLock {
 public:
  class Turn {
   public:
    explicit Turn(std::shared_ptr<TaskLock> lock) : lock_(std::move(lock)) {}
    Turn(Turn&&) noexcept = default;
    ~Turn();

   private:
    std::shared_ptr<TaskLock> lock_;
  };

  // The lock is held by those who wait: its owner may die before them.
  static std::shared_ptr<TaskLock> Make() { return std::make_shared<TaskLock>(); }
  static Task<Turn> Enter(std::shared_ptr<TaskLock> lock);
  bool IsTaken() const { return isTaken_; }

 private:
  bool isTaken_ = false;
  Event<> OnFree;
};

// Runs a job whenever it is asked for, one at a time: requests that come while it runs make it run
// once more. Ends with its owner; failures are logged.
class TaskLoop {
 public:
  TaskLoop(std::string what, std::function<Task<>()> job)
      : what_(std::move(what)), job_(std::move(job)) {}

  void Request();

 private:
  Task<> Run();

  const std::string what_;
  const std::function<Task<>()> job_;
  bool isWanted_ = false;
  bool isRunning_ = false;
  Task<> run_;
};
