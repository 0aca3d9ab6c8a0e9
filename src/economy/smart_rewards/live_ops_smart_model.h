#pragma once

#include <memory>
#include <optional>

#include "economy/smart_rewards/smart_connector_model.h"

// Offers an event's own rewards in place of smart ones, between its Start and its Stop.
class LiveOpsSmartModel {
 public:
  LiveOpsSmartModel(LiveOpsRewardTrackSmartConnectorModel& connectors,
                    LiveOpsSmartRewardProviderSettings settings, int templateId)
      : connectors_(connectors), settings_(std::move(settings)), templateId_(templateId) {}

  void Start();
  void Stop() { hold_ = nullptr; }

 private:
  LiveOpsRewardTrackSmartConnectorModel& connectors_;
  const LiveOpsSmartRewardProviderSettings settings_;
  const int templateId_;
  SmartRewardsHold hold_;
};

class LiveOpsSmartModelFactory {
 public:
  explicit LiveOpsSmartModelFactory(LiveOpsRewardTrackSmartConnectorModel& connectors)
      : connectors_(connectors) {}

  // Null for an event that offers nothing.
  std::unique_ptr<LiveOpsSmartModel> TryCreateSmartModel(
      const std::optional<LiveOpsSmartRewardProviderSettings>& settings, int templateId) const;

 private:
  LiveOpsRewardTrackSmartConnectorModel& connectors_;
};
