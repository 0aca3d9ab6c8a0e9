#pragma once

#include <functional>
#include <map>
#include <set>

#include "base/event.h"
#include "board/board_change_notifier.h"
#include "tutorial/triggers/tutorial_trigger_settings.h"

class ActiveBoardChangeNotifier;
class CollectibleItemMoveModel;
class IBoardModel;
class IEnergyModel;
class IFeatureUnlockModel;
class ILevelModel;
class ISourceItemManagerModel;
class IStorageInventoryModel;
class RewardInventoryModel;
class TutorialBoardLocator;
class ZidezadePassEventModel;

// One condition of a lesson.
struct TutorialRequirement {
  TutorialTrackerEventId id = {};
  std::function<bool()> holds;
  bool isLive = false;        // it is asked whenever it matters; else only when it is announced
  bool wasTriggered = false;  // at its last announcement

  bool IsComplete() const { return isLive ? holds() : wasTriggered; }
};

// What lessons wait for: when each thing is announced, and what must hold then.
class ITutorialTrackers {
 public:
  virtual ~ITutorialTrackers() = default;

  // Throws for an id that it does not know.
  virtual TutorialRequirement Create(const TutorialTrackerEventSettings& settings) const = 0;
  virtual void TrackOnly(const std::set<TutorialTrackerEventId>& ids) = 0;
  virtual void AnnounceWhatWaits() {}  // since before they were tracked

  Event<TutorialTrackerEventId> OnTrackerEventTriggered;
};

class TutorialTrackers final : public ITutorialTrackers {
 public:
  TutorialTrackers(const IBoardModel& board, const IBoardChangeNotifierModel& changes,
                   const ActiveBoardChangeNotifier& activeBoard,
                   const TutorialBoardLocator& locator, const RewardInventoryModel& rewardBox,
                   const ISourceItemManagerModel& sources, const IEnergyModel& energy,
                   const ILevelModel& level, const CollectibleItemMoveModel& flights,
                   const IFeatureUnlockModel& unlocks, const IStorageInventoryModel& storage,
                   ZidezadePassEventModel& almanac);

  TutorialRequirement Create(const TutorialTrackerEventSettings& settings) const override;
  void TrackOnly(const std::set<TutorialTrackerEventId>& ids) override;
  void AnnounceWhatWaits() override;

 private:
  using Id = TutorialTrackerEventId;
  struct Kind;
  static const Kind& KindOf(Id id);

  // Each announces `id` for as long as `heard` is kept.
  void TrackUpdates(Id id, Subscriptions& heard);
  void TrackUpdatesAndOpenings(Id id, Subscriptions& heard);
  void TrackOpenings(Id id, Subscriptions& heard);
  void TrackRetrievals(Id id, Subscriptions& heard);
  void TrackDrops(Id id, Subscriptions& heard);
  void TrackEnergy(Id id, Subscriptions& heard);
  void TrackLevel(Id id, Subscriptions& heard);
  void TrackUnlocks(Id id, Subscriptions& heard);
  void TrackStorage(Id id, Subscriptions& heard);
  void TrackAlmanac(Id id, Subscriptions& heard);

  void Announce(Id id) const;
  void AnnounceOnMainBoard(Id id) const;
  bool IsDailySaleEnabled() const;

  const IBoardModel& board_;
  const IBoardChangeNotifierModel& changes_;
  const ActiveBoardChangeNotifier& activeBoard_;
  const TutorialBoardLocator& locator_;
  const RewardInventoryModel& rewardBox_;
  const ISourceItemManagerModel& sources_;
  const IEnergyModel& energy_;
  const ILevelModel& level_;
  const CollectibleItemMoveModel& flights_;
  const IFeatureUnlockModel& unlocks_;
  const IStorageInventoryModel& storage_;
  ZidezadePassEventModel& almanac_;
  bool wasLevelCelebrated_ = false;
  bool isStorageDue_ = false;  // to be announced when the board opens
  std::map<Id, Subscriptions> tracked_;
};
