#pragma once

#include <string>
#include <string_view>

#include "base/ordered_map.h"
#include "options/game_global_settings.h"

// Tells the network of ads how the player gets on.
class IAdEventTracker {
 public:
  using Data = OrderedMap<std::string, std::string>;

  virtual ~IAdEventTracker() = default;
  virtual void TrackEvent(std::string_view name, const Data& data = {}) = 0;

  // `amount` is negative for what was spent.
  void TrackTransaction(const char* resourceType, int amount) {
    TrackEvent(GameGlobalSettings::ApplovinEventsSettings::EVENT_VIRTUAL_RESOURCE_TRANSACTION,
               {{"value", std::to_string(amount)}, {"resource_type", resourceType}});
  }
};
