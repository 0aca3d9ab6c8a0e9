#pragma once

// From `min` to `max`; nothing checks that they stand in this order.
template <class T>
struct Range {
  T min = {};
  T max = {};

  bool operator==(const Range&) const = default;
};
