#pragma once

#include "orders/order_data.h"
#include "orders/timed/timed_order_settings.h"

// The save names their type. Older ones didn't.
struct SavedTimedOrderSettings : TimedOrderSettings {
  SavedTimedOrderSettings() = default;
  SavedTimedOrderSettings(const TimedOrderSettings& settings) : TimedOrderSettings(settings) {}

  std::string typeName = TypeName();

  void OnDeserialized() {
    TimedOrderSettings::OnDeserialized();
    typeName = TypeName();
  }
  static std::string TypeName() { return std::string("TimedOrderSettings") + kJsonTypeModule; }

  bool operator==(const SavedTimedOrderSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"$type", &SavedTimedOrderSettings::typeName}, TimedOrderSettings::fields);
};

// Keeps its settings, for those of its event may have changed or gone.
struct TimedOrderData : OrderData {
  DateTime endTime = {};  // never: it has not begun
  SavedTimedOrderSettings settings = {};

  bool operator==(const TimedOrderData&) const = default;
  static constexpr auto fields =
      Fields(OrderData::fields, Field{"endTime", &TimedOrderData::endTime},
             Field{"settings", &TimedOrderData::settings});
};
