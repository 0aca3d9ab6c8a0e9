/*
 * Writes the waiting count on the badge as text, without its highlight.
 */
#include "hud/view/reward_inventory_view.h"

#include <string>

void RewardInventoryView::SetNotification(int count) {
  notification_->SetText(std::to_string(count));
  notification_->SetTextActive(true);
  notification_->SetHighLightActive(false);
}
