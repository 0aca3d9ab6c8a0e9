#pragma once

#include "base/event.h"
#include "base/geometry.h"
#include "ui/ui_hold.h"

class CollectAnnouncer;
class FullscreenRaycastBlocker;
class IPersistentUIModel;
class IQuestManagerModel;
class MapView;
class QuestRewardsDeliveryInteractionModel;
struct GenericRewardSettings;

// The rewards of a quest fly from the place that it has mended to where they belong, while the
// player waits.
class QuestRewardsDeliveryUIController {
 public:
  QuestRewardsDeliveryUIController(const QuestRewardsDeliveryInteractionModel& model,
                                   const IQuestManagerModel& quests, const MapView& map,
                                   CollectAnnouncer& announcer, IPersistentUIModel& buttons,
                                   FullscreenRaycastBlocker& blocker)
      : model_(model),
        quests_(quests),
        map_(map),
        announcer_(announcer),
        buttons_(buttons),
        blocker_(blocker) {}

  void Initialize();

 private:
  void HandleStarted();
  void HandleReward(const GenericRewardSettings& reward);
  Vec2 Origin() const;
  void HandleEnded();

  const QuestRewardsDeliveryInteractionModel& model_;
  const IQuestManagerModel& quests_;
  const MapView& map_;
  CollectAnnouncer& announcer_;
  IPersistentUIModel& buttons_;
  FullscreenRaycastBlocker& blocker_;
  UIHold block_;
  Subscriptions subscriptions_;
};
