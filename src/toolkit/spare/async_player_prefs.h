#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>

#include "base/main_thread.h"
#include "base/task.h"

class Preferences;

// Small settings and switches from any thread: one operation after another, all on the main thread.
// Called there while no other is under way, it is done when the call returns.
class AsyncPlayerPrefs {
 public:
  AsyncPlayerPrefs(Preferences& store, MainThread& mainThread);
  ~AsyncPlayerPrefs();
  Task<> DeleteAll();
  Task<> DeleteKey(std::string key);
  Task<float> GetFloat(std::string key, float defaultValue = 0);
  Task<int> GetInt(std::string key, int defaultValue = 0);
  Task<std::string> GetString(std::string key, std::string defaultValue = "");
  Task<bool> HasKey(std::string key);
  Task<> Save();
  Task<> SetFloat(std::string key, float value);
  Task<> SetInt(std::string key, int value);
  Task<> SetString(std::string key, std::string value);

 private:
  class Queue;
  using Answer = std::function<void()>;  // tells who asked

  template <class F>
  auto DoSafeTask(F operation) -> Task<std::invoke_result_t<F&, Preferences&>>;

  MainThread& mainThread_;
  std::shared_ptr<Queue> queue_;  // operations that were asked for are carried out without us
};
