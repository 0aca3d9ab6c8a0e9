#pragma once

#include "base/task_runner.h"

// A task that ends after so many seconds, with a TimeOutError if it has no result by then. What it
// waited for is given up, unless somebody else keeps it.
class TimeOutError : public Error {
 public:
  using Error::Error;
};

template <class T>
Task<T> WithTimeLimit(ITaskRunner& workers, Task<T> task, double seconds, std::string message) {
  TaskSource<> over;
  const auto watch = [](auto awaited, TaskSource<> over) -> Task<> {
    try {
      (void)co_await awaited;
    } catch (...) {  // who asks for the result is told
    }
    over.SetResult();
  };
  const Task<> result = watch(task, over);
  const Task<> limit = watch(workers.Delay(seconds), over);
  co_await over.GetTask();
  if (!task.IsDone()) throw TimeOutError(message);
  co_return co_await std::move(task);
}
