/*
 * Keeps the connectors of running events and asks them, in the consumer's order, for the best
 * answer to a number of points. An exact answer ends the search, and the consumer's fallback is
 * used only if no answer has rewards.
 */
#include "economy/smart_rewards/smart_connector_model.h"

#include <utility>

SmartRewardsHold LiveOpsRewardTrackSmartConnectorModel::SubscribeConnector(
    int templateId, SmartRewardsConnector connector) {
  // Put comes before the event, so that listeners can already resolve with the new connector.
  SmartRewardsHold hold = connectors_.Put(templateId, std::move(connector),
                                          [this] { OnConnectorUnsubscribed.Raise(); });
  OnConnectorSubscribed.Raise();
  return hold;
}

std::vector<GenericRewardSettings> LiveOpsRewardTrackSmartConnectorModel::ResolveRewards(
    std::optional<int> sourceTemplateId, int points,
    const LiveOpsSmartRewardConsumerSettings& consumer) const {
  SmartRewardsResolution best;
  int asked = 0;
  for (const int templateId : consumer.templateIdPriority) {
    if (asked >= consumer.maxSimultaneous) break;
    const auto connector = connectors_.Find(templateId);
    // Absent events and the one asking use up no turn; an event that answers with nothing does.
    if (!connector || templateId == sourceTemplateId) continue;
    ++asked;
    SmartRewardsResolution answer = (*connector)(points);
    if (answer.rewards.empty()) continue;
    if (answer.isExactMatch) return answer.rewards;
    // Strictly more, so of equal answers the one earlier in the priority stays.
    if (best.rewards.empty() || answer.points > best.points) best = std::move(answer);
  }
  if (!best.rewards.empty()) return best.rewards;

  const auto* fallback = BestSmartRewardFor(points, consumer.fallbackRewards);
  return fallback ? fallback->rewards : std::vector<GenericRewardSettings>();
}
