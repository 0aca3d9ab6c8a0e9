/*
 * Declares the controller that opens, refreshes and closes the reward track screen. Initialize is
 * the one public call after construction and hooks it to the model, the smart rewards and the
 * priority queue; from then on it acts on their events. Its callbacks capture this, so the object
 * must stay at its address while subscribed.
 */
#pragma once

#include <vector>

#include "events/dash/dash_event_model.h"
#include "toolkit/lazy.h"
#include "ui/priority_trigger.h"

class BoardItemDatabase;
class DashEventPointsEntryUIView;
class DashEventRewardTrackUIView;
class IPriorityTriggerManager;
class LiveOpsRewardTrackSmartConnectorModel;
class OpenBoardModel;
class RewardSprites;
struct DashEventWords;

// The clover that grows with the points, a leaf for each reward. When the event is over it shows
// how far the player has come, and closing it pays what he had reached and not taken.
class DashEventRewardTrackUIController {
 public:
  DashEventRewardTrackUIController(DashEventModel& model,
                                   const ILazy<Ref<DashEventRewardTrackUIView>>& view,
                                   const DashEventWords& words, const BoardItemDatabase& pictures,
                                   const RewardSprites& rewardPictures,
                                   const LiveOpsRewardTrackSmartConnectorModel& smartRewards,
                                   OpenBoardModel& boardButton, IPriorityTriggerManager& queue)
      : model_(model),
        lazyView_(view),
        words_(words),
        pictures_(pictures),
        rewardPictures_(rewardPictures),
        smartRewards_(smartRewards),
        boardButton_(boardButton),
        queue_(queue) {}

  void Initialize();

 private:
  bool IsViewActive() const;
  void Enable();
  // An empty turn means that the call did not come from the queue.
  void ShowEnd(PriorityTurn turn = {});
  void Close();
  void SetupView();
  void SyncIfActive();
  // Needs view_ to be set; weekend is the live or the past one, in step with hasEnded.
  void SyncView(const DashEventData& weekend, bool hasEnded);
  void SyncEntry(DashEventPointsEntryUIView& entry, const DashEventData& weekend, int index,
                 bool hasEnded);
  void UpdateTimer();

  DashEventModel& model_;
  const ILazy<Ref<DashEventRewardTrackUIView>>& lazyView_;
  const DashEventWords& words_;
  const BoardItemDatabase& pictures_;
  const RewardSprites& rewardPictures_;
  const LiveOpsRewardTrackSmartConnectorModel& smartRewards_;
  OpenBoardModel& boardButton_;
  IPriorityTriggerManager& queue_;
  // Null until the first showing.
  Ref<DashEventRewardTrackUIView> view_;
  std::vector<Ref<DashEventPointsEntryUIView>> entries_;  // from the top
  PriorityTrigger trigger_{PriorityTriggerType::DashEventEnd};
  // Declared last and so destroyed first, before the view and the trigger it listens to.
  Subscriptions subscriptions_;
};
