#pragma once

#include <vector>

#include "base/event.h"
#include "base/ref.h"

// A screen that is never open together with another of its kind: shop, settings, energy.
class INonStackableUI : public Referable {
 public:
  virtual ~INonStackableUI() = default;

  virtual void Close() = 0;  // harmless while it is closed

  Event<INonStackableUI&> OnOpen;
};

// When one opens, it closes all others.
class NonStackableUIController {
 public:
  void AddNonStackableUI(INonStackableUI& ui);

 private:
  void CloseAllBut(const INonStackableUI& opened);

  std::vector<Ref<INonStackableUI>> uis_;  // some end with their map
  Subscriptions subscriptions_;
};
