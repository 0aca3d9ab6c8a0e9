#include "orders/timed/timed_order_settings.h"

#include <algorithm>

#include "options/game_global_settings.h"

TimeSpan TimedOrderSettings::Duration() const {
  constexpr float kLongest = 10 * 366 * 86'400.0f;  // what is longer may not fit into a date
  return TimeSpan::FromSeconds(std::clamp(duration, 0.0f, kLongest));
}

void TimedOrderSettings::OnDeserialized() {
  if (id == 0) id = GameGlobalSettings::Orders::GenerateOrderHash(itemObjectives);
}
