#pragma once

#include "base/event.h"

// What the survivors ask for, and what they pay.
class IOrderManagerModel {
 public:
  virtual ~IOrderManagerModel() = default;
  Event<> OnOrderRewarded;
};
