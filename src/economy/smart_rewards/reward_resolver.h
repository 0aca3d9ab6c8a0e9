#pragma once

#include <optional>
#include <vector>

#include "config/settings.h"
#include "economy/smart_rewards/smart_reward_settings.h"

class LiveOpsRewardTrackSmartConnectorModel;

// Makes something concrete of the smart rewards in a list.
class LiveOpsRewardResolver {
 public:
  LiveOpsRewardResolver(const LiveOpsRewardTrackSmartConnectorModel& connectors,
                        const ISettings<LiveOpsSmartRewardConsumerSettings>& defaultConsumer)
      : connectors_(connectors), defaultConsumer_(defaultConsumer) {}

  // An event passes its template, so that it isn't asked itself. A smart reward for which nobody
  // has anything is left out.
  std::vector<GenericRewardSettings> ResolveRewards(
      const std::vector<GenericRewardSettings>& rewards, std::optional<int> sourceTemplateId = {},
      const std::optional<LiveOpsSmartRewardConsumerSettings>& consumer = {}) const;

 private:
  const LiveOpsRewardTrackSmartConnectorModel& connectors_;
  const ISettings<LiveOpsSmartRewardConsumerSettings>& defaultConsumer_;
};
