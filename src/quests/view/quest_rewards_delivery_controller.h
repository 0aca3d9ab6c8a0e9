#pragma once

#include "base/event.h"
#include "ui/ui_hold.h"

class CollectAnnouncer;
class FullscreenRaycastBlocker;
class IPersistentUIModel;
class QuestRewardsDeliveryInteractionModel;
struct GenericRewardSettings;

// The rewards of a quest fly from the middle of the screen to where they belong, while the player
// waits.
class QuestRewardsDeliveryUIController {
 public:
  QuestRewardsDeliveryUIController(const QuestRewardsDeliveryInteractionModel& model,
                                   CollectAnnouncer& announcer, IPersistentUIModel& buttons,
                                   FullscreenRaycastBlocker& blocker)
      : model_(model), announcer_(announcer), buttons_(buttons), blocker_(blocker) {}

  void Initialize();

 private:
  void HandleStarted();
  void HandleReward(const GenericRewardSettings& reward);
  void HandleEnded();

  const QuestRewardsDeliveryInteractionModel& model_;
  CollectAnnouncer& announcer_;
  IPersistentUIModel& buttons_;
  FullscreenRaycastBlocker& blocker_;
  UIHold block_;
  Subscriptions subscriptions_;
};
