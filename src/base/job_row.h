#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <mutex>

class ITaskRunner;

// Jobs that workers do in the order in which they came, never two at a time. One that stalls, on a
// disk or a service, holds up one worker, and not those as well who would wait for it.
class JobRow {
 public:
  explicit JobRow(ITaskRunner& workers) : workers_(workers) {}

  void Add(std::function<void()> job);  // its errors are logged

 private:
  struct Jobs {
    std::mutex lock;
    std::deque<std::function<void()>> waiting;
    bool isAtWork = false;  // a worker, who also takes what comes meanwhile
  };
  static void DoAll(Jobs& jobs);

  ITaskRunner& workers_;
  const std::shared_ptr<Jobs> jobs_ = std::make_shared<Jobs>();
};
