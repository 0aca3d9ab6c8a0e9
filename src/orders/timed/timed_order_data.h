#pragma once

#include "base/named_record.h"
#include "orders/order_data.h"
#include "orders/timed/timed_order_settings.h"

// Keeps its settings, for those of its event may have changed or gone.
struct TimedOrderData : OrderData {
  DateTime endTime = {};  // never: it has not begun
  Named<TimedOrderSettings> settings = {};

  bool operator==(const TimedOrderData&) const = default;
  static constexpr auto fields =
      Fields(OrderData::fields, Field{"endTime", &TimedOrderData::endTime},
             Field{"settings", &TimedOrderData::settings});
};
