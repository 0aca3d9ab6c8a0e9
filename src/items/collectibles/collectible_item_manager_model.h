/*
 * Declares how a collectible is used up, behind an interface that hides the many services it
 * takes. Collect tries the item's effect and removes the item if that succeeded; the events tell
 * the rest of the game what happened. A time skip is the exception, as it waits for the player's
 * answer.
 */
#pragma once

#include "board/cells/board_entry_model.h"
#include "catalog/board_item_settings.h"

class BoardActions;
class BoardItemMoveInstancesManager;
class CollectAnnouncer;
class HourglassConfirmationModel;
class IAnalyticsManager;
class IEventCollectibles;
class IInfiniteEnergyItemManagerModel;
class IRewardManagerModel;
class ISoundEffectsModel;
class ITimeBoosterModel;
// A scoped enum has a known size without its list of values, so the event below can carry it.
enum class ToastNotificationType;

// Takes a collectible off the board and gives what it stands for.
class ICollectibleItemManagerModel {
 public:
  virtual ~ICollectibleItemManagerModel() = default;

  // Also false when an hourglass has just opened its question, so false need not mean that nothing
  // happened.
  [[nodiscard]] virtual bool Collect(BoardEntryModel& entry) = 0;  // false: it is still there
  virtual void FakeCollect(BoardEntryModel& entry) = 0;  // looks the same, and gives nothing

  // Raised after FakeCollect too, but not if an earlier listener has ended the entry.
  Event<EntryRef> OnBoardItemCollected;
  Event<ItemRecord> OnLiveOpsItemCollected;  // its event counts the points
  Event<ToastNotificationType> OnInvalidInputTriggered;
};

class CollectibleItemManagerModel final : public ICollectibleItemManagerModel {
 public:
  CollectibleItemManagerModel(BoardActions& actions, BoardItemMoveInstancesManager& flights,
                              IRewardManagerModel& rewards, CollectAnnouncer& announcer,
                              HourglassConfirmationModel& hourglass, ITimeBoosterModel& timeBooster,
                              IInfiniteEnergyItemManagerModel& tea, IEventCollectibles& events,
                              ISoundEffectsModel& sounds, IAnalyticsManager& analytics);

  [[nodiscard]] bool Collect(BoardEntryModel& entry) override;
  void FakeCollect(BoardEntryModel& entry) override;

 private:
  // True means the effect was given and the caller must remove the item.
  bool TryUse(BoardEntryModel& entry, const BoardItemSettings& item);
  void AskToSkipTime(BoardEntryModel& entry);
  void CollectForDash(int level);
  // Takes a reference that can become empty, because the answer may come after the entry has gone.
  void SkipTime(const EntryRef& entry);
  void ClearCollectible(const EntryRef& entry);
  void TakeOffBoard(const EntryRef& entry);
  void PlaySound(CollectibleType type);

  BoardActions& actions_;
  BoardItemMoveInstancesManager& flights_;
  IRewardManagerModel& rewards_;
  CollectAnnouncer& announcer_;
  HourglassConfirmationModel& hourglass_;
  ITimeBoosterModel& timeBooster_;
  IInfiniteEnergyItemManagerModel& tea_;
  IEventCollectibles& events_;
  ISoundEffectsModel& sounds_;
  IAnalyticsManager& analytics_;
  // Declared last and so destroyed first: the hourglass callback, which captures this, is let go
  // before the other members.
  Subscriptions subscriptions_;
};
