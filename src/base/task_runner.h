#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "base/main_thread.h"
#include "base/task.h"

// A few threads for files and services. They run plain functions on data of their own.
class ITaskRunner {
 public:
  virtual ~ITaskRunner() = default;

  template <class F>
  auto Run(F function) -> Task<std::invoke_result_t<F&>> {
    auto state = std::make_shared<TaskState<std::invoke_result_t<F&>>>(&mainThread_);
    Enqueue([state, function = std::optional<F>(std::move(function))]() mutable {
      state->Run(function);
    });
    return Task<std::invoke_result_t<F&>>(state);
  }

  // Real seconds on the clock of the frame loop.
  Task<> Delay(double seconds);

 protected:
  explicit ITaskRunner(MainThread& mainThread) : mainThread_(mainThread) {}
  virtual void Enqueue(std::function<void()> job) = 0;

  MainThread& mainThread_;
};

class TaskRunner : public ITaskRunner {
 public:
  explicit TaskRunner(MainThread& mainThread, int threads = 3);
  ~TaskRunner() override;  // finishes what was given to it

  bool IsIdle() const;
  // Lets the workers finish and their callbacks arrive; for tests and the end of the program.
  void WaitUntilIdle();

 private:
  void Enqueue(std::function<void()> job) override;
  void Work();

  mutable std::mutex lock_;
  std::condition_variable changed_;
  std::deque<std::function<void()>> jobs_;
  int busy_ = 0;
  bool isClosing_ = false;
  std::vector<std::thread> threads_;
};

// Keeps tasks that must finish whoever dies: a save, a payment. Logs their errors.
class Background {
 public:
  explicit Background(MainThread& mainThread) : mainThread_(mainThread) {}
  ~Background();  // waits for all, a minute at most

  template <class T>
  void Detach(Task<T> task, const std::string& what) {
    Keep(Watch(std::move(task), what), what);
  }

  bool IsIdle() const;
  bool WaitForAll(double longestSeconds);  // false: some are still under way

 private:
  template <class T>
  static Task<> Watch(Task<T> task, std::string what) {
    try {
      co_await task;
    } catch (...) {
      Report(what);
    }
  }
  static void Report(const std::string& what);
  void Keep(Task<> task, const std::string& what);

  struct Kept {
    Task<> task;
    std::string what;
  };

  MainThread& mainThread_;
  std::vector<Kept> tasks_;
};
