#pragma once

#include "base/event.h"
#include "board/changes/board_actions.h"

class BoardHaptics;
class BoardItemGenerator;
class BoardItemMoveInstancesManager;
class IAnalyticsManager;
class IOrderNeeds;
class ISoundEffectsModel;
class MergeRewardManagerModel;
class MergeValidator;

// Makes one item of the next level out of two equal ones.
class MergeableItemManagerModel {
 public:
  MergeableItemManagerModel(const MergeValidator& validator, BoardItemGenerator& generator,
                            MergeRewardManagerModel& rewards, BoardActions& actions,
                            BoardItemMoveInstancesManager& registry, const IOrderNeeds& orders,
                            IAnalyticsManager& analytics, ISoundEffectsModel& sounds,
                            BoardHaptics& haptics);

  // False: nothing changed.
  [[nodiscard]] bool Merge(BoardEntryModel& origin, BoardEntryModel& destination);

  Event<EntryWay> OnMergeFailed;
  Event<EntryWay> OnMergeSuccessful;  // the cells have changed; rewards and the batch follow
  Event<> OnMergeFinished;

 private:
  // What is told of the new item, which may be gone by then.
  struct MergeResult {
    int id;
    int level;
    bool isReported;
  };

  bool ReplaceItems(const EntryWay& way);
  static MergeResult ResultOn(const BoardEntryModel& entry);
  void Celebrate(const MergeResult& result);

  const MergeValidator& validator_;
  BoardItemGenerator& generator_;
  MergeRewardManagerModel& rewards_;
  BoardActions& actions_;
  BoardItemMoveInstancesManager& registry_;
  const IOrderNeeds& orders_;
  IAnalyticsManager& analytics_;
  ISoundEffectsModel& sounds_;
  BoardHaptics& haptics_;
};
