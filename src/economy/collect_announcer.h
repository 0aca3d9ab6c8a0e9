#pragma once

#include "base/event.h"
#include "base/geometry.h"
#include "catalog/board_item_settings.h"
#include "values/reward_source.h"

class IBoardItemSettingsProvider;
struct GenericSetbackSettings;

// Something that the player has got, and the point of the world from which it flies.
struct CollectedItem {
  Vec3 origin;
  ItemRecord item;
  bool autoCollect = false;    // it goes to its counter, not to the reward box
  RewardType rewardType = {};  // none for what was collected from the board
  int boardId = 0;
};

struct CollectedSetback {
  Rect origin;  // on the screen
  ItemRecord item;
  bool autoCollect = false;
};

// Where every feature tells that something was collected, so that it is seen to fly. Grants
// nothing.
class CollectAnnouncer {
 public:
  explicit CollectAnnouncer(const IBoardItemSettingsProvider& catalog) : catalog_(catalog) {}

  // An item id of 0 is nothing to show.
  void Collect(Vec3 origin, int itemId, bool autoCollect, RewardType type, int boardId = 0);
  void Collect(Vec3 origin, const GenericRewardSettings& reward, RewardType type);
  void CollectReward(Vec3 origin, int itemId);  // went to the reward box instead of the board
  void SetbackCollect(Rect origin, const GenericSetbackSettings& setback);

  Event<CollectedItem> OnItemCollected;       // all but the rewards of orders
  Event<CollectedItem> OnOrderItemCollected;  // those
  Event<CollectedItem> OnRewardItemCollected;
  Event<CollectedSetback> OnChoiceSetbackCollected;

 private:
  ItemRecord RecordOf(int itemId, int boardId) const;

  const IBoardItemSettingsProvider& catalog_;
};
