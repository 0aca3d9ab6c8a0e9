/*
 * Replaces the smart rewards in a list with what the connectors or the fallback give, and copies
 * the others as they are. Order is kept.
 */
#include "economy/smart_rewards/reward_resolver.h"

#include "economy/smart_rewards/smart_connector_model.h"

std::vector<GenericRewardSettings> LiveOpsRewardResolver::ResolveRewards(
    const std::vector<GenericRewardSettings>& rewards, std::optional<int> sourceTemplateId,
    const std::optional<LiveOpsSmartRewardConsumerSettings>& consumer) const {
  // Read once, so the whole list is resolved with the same defaults.
  const auto defaults = defaultConsumer_.Value();
  std::vector<GenericRewardSettings> resolved;
  for (const GenericRewardSettings& reward : rewards) {
    const auto& liveOps = reward.genericLiveOpsReward;
    if (!liveOps || !liveOps->smartReward) {
      resolved.push_back(reward);
      continue;
    }
    const auto found = connectors_.ResolveRewards(sourceTemplateId, liveOps->smartReward->points,
                                                  consumer ? *consumer : *defaults);
    // One smart reward may become several or none here.
    resolved.insert(resolved.end(), found.begin(), found.end());
  }
  return resolved;
}
