#pragma once

#include <string>
#include <vector>

#include "base/error.h"
#include "base/log.h"
#include "base/task.h"

// What buttons of the debug panel have begun and takes a while. It ends with the program and may
// outlive the map, so it holds nothing of one.
class DebugTasks {
 public:
  template <class T>
  void Run(Task<T> task, std::string what) {
    std::erase_if(tasks_, [](const Task<>& kept) { return kept.IsDone(); });
    tasks_.push_back(Watch(std::move(task), std::move(what)));
  }

 private:
  template <class T>
  static Task<> Watch(Task<T> task, std::string what) {
    try {
      co_await task;
    } catch (...) {
      LogException(std::current_exception(), what);
    }
  }

  std::vector<Task<>> tasks_;
};
