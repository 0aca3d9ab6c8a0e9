#pragma once

#include <memory>

#include "base/scope.h"
#include "liveops/live_ops_model.h"
#include "liveops/offers/live_ops_iap_model.h"

class LiveOpsSettingsProvider;

// Makes an event from its record, a new one or one from the save. Each lives in a scope of its own
// below the map's, which ends with it.
class LiveOpsModelFactory {
 public:
  LiveOpsModelFactory(Scope& map, LiveOpsSettingsProvider& settings,
                      const LiveOpsIAPModelFactory& shopOffers,
                      const LiveOpsSmartModelFactory& smartRewards)
      : map_(map), settings_(settings), shopOffers_(shopOffers), smartRewards_(smartRewards) {}

  // Null, and logged, when something of it is missing or wrong.
  std::shared_ptr<LiveOpsModel> TryMake(LiveOpsData& data) const;

 private:
  Scope& map_;
  LiveOpsSettingsProvider& settings_;
  const LiveOpsIAPModelFactory& shopOffers_;
  const LiveOpsSmartModelFactory& smartRewards_;
};
