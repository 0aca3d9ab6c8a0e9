#pragma once

#include <optional>

#include "base/event.h"
#include "economy/shop/shop_section.h"

// Whether the shop is open. Each call is told, also one that changes nothing.
class ShopStateProvider {
 public:
  bool IsOpen() const { return isOpen_; }
  void SetAsOpen(std::optional<ShopSection> section = {}) {
    isOpen_ = true;
    OnOpened.Raise(section);
  }
  void SetAsClosed() {
    isOpen_ = false;
    OnClosed.Raise();
  }

  Event<std::optional<ShopSection>> OnOpened;  // the section to show
  Event<> OnClosed;

 private:
  bool isOpen_ = false;
};
