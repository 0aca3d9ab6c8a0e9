/*
 * Decides when the badges of the Almanac have news, and lets the one on the board update itself
 * when rewards or missions change.
 */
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

bool BoardZidezadePassEventBadgeModel::HasSomething() const {
  // While the setting is off, the base answer alone decides; while it is on, there must be news as
  // well.
  return EventBadgeModel::HasSomething() &&
         (!settings_->activateByUsingNotification || IsNotificationActive());
}
