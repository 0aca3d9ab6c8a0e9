/*
 * Links the orders to a weekend. The constructor registers a callback under the event's uid and
 * starts the smart rewards if the factory makes any. From then on RewardFor answers for an order
 * with the item of the tier it falls into, or with nothing.
 */
#include "events/dash/dash_event_smart_model.h"

#include "base/log.h"
#include "options/game_global_settings.h"

DashEventSmartModel::DashEventSmartModel(
    int eventUid, const DashEventBalanceSettings& balance,
    const ISettings<EventOrderCollectibleSettings>& collectibles, OrderEventManagerModel& orders,
    const LiveOpsSmartModelFactory& smartRewards)
    : family_(balance.generalSettings.collectibleFamilyId), collectibles_(collectibles) {
  const auto& threshold = collectibles->thresholdSettings;
  if (!threshold) {
    LogError("DashEventSmartModel received null ThresholdSettings.");
  } else if (threshold->type == OrderRewardThresholdType::Invalid) {
    LogError("DashEventSmartModel received invalid threshold type.");
  }
  // The callback holds this, so the object must stay at its address while it is subscribed.
  orders_ = orders.SubscribeEventBonusRewardConnector(
      eventUid, [this](const OrderData& order) { return RewardFor(order); });
  smartRewards_ = smartRewards.TryCreateSmartModel(balance.smartProviderSettings,
                                                   balance.generalSettings.templateId);
  if (smartRewards_) smartRewards_->Start();
}

std::optional<GenericRewardSettings> DashEventSmartModel::RewardFor(const OrderData& order) const {
  // Read again for each order, whereas family_ is fixed at construction. The tier below points
  // into these settings, so they are held until the reward is built.
  const auto settings = collectibles_.Value();
  const auto* tier =
      ChooseTier(settings->orderReward, &EventOrderRewardSettings::difficultyThreshold,
                 settings->thresholdSettings, order);
  // No tier fits, so this order pays no collectibles.
  if (!tier) return {};
  GenericRewardSettings reward = GenericRewardSettings::CreateItemRewardSettings(
      GameGlobalSettings::ItemSettings::GetItemId(family_, tier->collectibleLevel), tier->amount);
  reward.itemReward->source = RewardSource::Event;
  return reward;
}
