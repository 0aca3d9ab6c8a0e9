#pragma once

#include "base/fields.h"

struct SuperChargeData {
  static constexpr bool mayBeLost = true;
  static constexpr int kOff = -1;

  int currentState = {};  // place of the active level among the unlocked ones

  static SuperChargeData New() { return {.currentState = kOff}; }

  bool operator==(const SuperChargeData&) const = default;
  static constexpr auto fields = Fields(Field{"currentState", &SuperChargeData::currentState});
};
