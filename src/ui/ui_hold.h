#pragma once

#include <functional>
#include <utility>

// Keeps something on the screen as it is until it is dropped: `hold = {}`, or its owner's end.
class UIHold {
 public:
  UIHold() = default;
  explicit UIHold(std::function<void()> release) : release_(std::move(release)) {}
  UIHold(UIHold&& other) noexcept : release_(std::exchange(other.release_, nullptr)) {}
  UIHold& operator=(UIHold&& other) noexcept {
    const UIHold replaced(std::exchange(release_, std::exchange(other.release_, nullptr)));
    return *this;
  }
  ~UIHold() {
    if (release_) release_();
  }

  explicit operator bool() const { return static_cast<bool>(release_); }

 private:
  std::function<void()> release_;
};
