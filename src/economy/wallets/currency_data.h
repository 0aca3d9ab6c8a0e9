#pragma once

#include "base/fields.h"

// One wallet in the save.
template <class T>
struct CurrencyData {
  T totalEarned = {};  // spending never lowers it
  T current = {};

  bool operator==(const CurrencyData&) const = default;
  static constexpr auto fields = Fields(Field{"totalEarned", &CurrencyData::totalEarned},
                                        Field{"current", &CurrencyData::current});
};
