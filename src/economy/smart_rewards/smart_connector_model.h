#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "base/event.h"
#include "base/held_map.h"
#include "economy/smart_rewards/smart_reward_settings.h"

using SmartRewardsConnector = std::function<SmartRewardsResolution(int points)>;

// Keeps an event among those that are asked, until it is dropped.
using SmartRewardsHold = std::shared_ptr<void>;

// Where events offer what they have in place of smart rewards.
class LiveOpsRewardTrackSmartConnectorModel {
 public:
  // By the template of the event. Of two with the same, the newer is asked.
  [[nodiscard]] SmartRewardsHold SubscribeConnector(int templateId,
                                                    SmartRewardsConnector connector);

  // What the others give for so many points. Whoever asks leaves himself out, by his template.
  std::vector<GenericRewardSettings> ResolveRewards(
      std::optional<int> sourceTemplateId, int points,
      const LiveOpsSmartRewardConsumerSettings& consumer) const;

  Event<> OnConnectorSubscribed;
  Event<> OnConnectorUnsubscribed;

 private:
  HeldMap<int, SmartRewardsConnector> connectors_;
};
