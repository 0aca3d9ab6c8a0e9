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
  orders_ = orders.SubscribeEventBonusRewardConnector(
      eventUid, [this](const OrderData& order) { return RewardFor(order); });
  smartRewards_ = smartRewards.TryCreateSmartModel(balance.smartProviderSettings,
                                                   balance.generalSettings.templateId);
  if (smartRewards_) smartRewards_->Start();
}

std::optional<GenericRewardSettings> DashEventSmartModel::RewardFor(const OrderData& order) const {
  const auto settings = collectibles_.Value();
  if (!settings->thresholdSettings) return {};
  std::vector<float> thresholds;
  for (const EventOrderRewardSettings& tier : settings->orderReward) {
    thresholds.push_back(tier.difficultyThreshold);
  }
  const auto chosen = settings->thresholdSettings->Resolve(order).TrySelect(thresholds);
  if (!chosen) return {};
  const EventOrderRewardSettings& tier = settings->orderReward[*chosen];
  GenericRewardSettings reward = GenericRewardSettings::CreateItemRewardSettings(
      GameGlobalSettings::ItemSettings::GetItemId(family_, tier.collectibleLevel), tier.amount);
  reward.itemReward->source = RewardSource::Event;
  return reward;
}
