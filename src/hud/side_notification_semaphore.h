#pragma once

#include <memory>

// Holds new side cards back for as long as somebody keeps an interference.
class SideNotificationSemaphore {
 public:
  using Interference = std::shared_ptr<void>;

  bool Free() const { return interference_.use_count() == 1; }
  [[nodiscard]] Interference AddInterference() { return interference_; }

 private:
  const Interference interference_ = std::make_shared<int>();
};
