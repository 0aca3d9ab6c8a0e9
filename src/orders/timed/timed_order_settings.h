#pragma once

#include <vector>

#include "base/date_time.h"
#include "orders/order_settings.h"

// An order that an event brings for a while.
struct TimedOrderSettings : OrderSettings {
  float duration = {};  // seconds
  std::vector<GenericRewardSettings> bonusRewards = {};
  bool isBonusRewardOverwritable = {};  // takes what other events add, too
  bool ignoreNonSmartPacks = {};        // and none of their envelopes

  TimeSpan Duration() const;
  void OnDeserialized();  // without an id it goes by its items, like a generated order

  bool operator==(const TimedOrderSettings&) const = default;
  static constexpr auto fields =
      Fields(OrderSettings::fields, Field{"duration", &TimedOrderSettings::duration, AtLeast(1)},
             Field{"bonusRewards", &TimedOrderSettings::bonusRewards},
             Field{"isBonusRewardOverwritable", &TimedOrderSettings::isBonusRewardOverwritable},
             Field{"ignoreNonSmartPacks", &TimedOrderSettings::ignoreNonSmartPacks});
};
