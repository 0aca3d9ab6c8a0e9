#include "events/almanac/almanac_badge_models.h"

bool ZidezadePassEventBadgeModel::IsNotificationActive() const {
  return CurrentEventStatus() == EventStatus::Pending || Almanac().HasClaimableRewards() ||
         Almanac().HasFulfilledMissions();
}

void BoardZidezadePassEventBadgeModel::Initialize() {
  EventBadgeModel::Initialize();
  subscriptions_ += Almanac().OnClaimableRewardsUpdated.Subscribe([this] { Update(); });
  subscriptions_ += Almanac().MissionsModel().OnMissionsProgress.Subscribe([this] { Update(); });
  subscriptions_ += Almanac().MissionsModel().OnMissionsUpdated.Subscribe([this] { Update(); });
}

bool BoardZidezadePassEventBadgeModel::InternalActive() const {
  return EventBadgeModel::InternalActive() &&
         (!settings_->activateByUsingNotification || IsNotificationActive());
}
