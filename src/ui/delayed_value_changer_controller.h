#pragma once

#include <deque>
#include <functional>
#include <utility>

// Holds numbers back that are to be shown later, the oldest first.
class DelayedValueChangerController {
 public:
  explicit DelayedValueChangerController(std::function<void(int)> show) : show_(std::move(show)) {}

  bool HasAnyUpdatesLeft() const { return !values_.empty(); }
  void Store(int value) { values_.push_back(value); }
  void Clear() { values_.clear(); }

  bool Update() {  // false: there was none
    if (values_.empty()) return false;
    const int value = values_.front();
    values_.pop_front();
    show_(value);
    return true;
  }
  void UpdateAll() {
    while (Update()) {
    }
  }

 private:
  std::function<void(int)> show_;
  std::deque<int> values_;
};
