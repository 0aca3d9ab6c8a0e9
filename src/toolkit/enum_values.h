#pragma once

#include <algorithm>
#include <vector>

#include "base/enum_names.h"

// Every named value of an enum in ascending order, negative ones last.
template <NamedEnum E>
std::vector<E> GetValues() {
  std::vector<E> values;
  for (const EnumName& each : EnumNames<E>::all) values.push_back(static_cast<E>(each.value));
  std::stable_sort(values.begin(), values.end(), [](E a, E b) {
    return static_cast<unsigned long long>(a) < static_cast<unsigned long long>(b);
  });
  return values;
}
