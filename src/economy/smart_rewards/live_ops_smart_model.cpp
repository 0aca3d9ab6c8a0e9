/*
 * Puts an event's rewards up for others to ask for, as long as the model keeps its hold.
 */
#include "economy/smart_rewards/live_ops_smart_model.h"

void LiveOpsSmartModel::Start() {
  // The connector has its own copy of the settings, so answering doesn't touch this model.
  hold_ = connectors_.SubscribeConnector(
      templateId_, [settings = settings_](int points) { return settings.Resolve(points); });
}

std::unique_ptr<LiveOpsSmartModel> LiveOpsSmartModelFactory::TryCreateSmartModel(
    const std::optional<LiveOpsSmartRewardProviderSettings>& settings, int templateId) const {
  if (!settings) return nullptr;
  return std::make_unique<LiveOpsSmartModel>(connectors_, *settings, templateId);
}
