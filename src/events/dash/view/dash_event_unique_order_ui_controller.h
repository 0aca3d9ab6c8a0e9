/*
 * Declares the controller of the event's order card. Call Initialize once after construction: it
 * subscribes to the model and draws the first state, and a second call would double the
 * subscriptions. The services are references and must outlive it.
 */
#pragma once

#include "events/dash/dash_event_model.h"

class BoardItemDatabase;
class DashEventUniqueOrderView;
class LiveOpsRewardTrackSmartConnectorModel;
class MultipleEarnedItemController;
class OrderManagerView;
class RewardSprites;
class Templates;
class TimeFormatter;
struct BoardEventWidgets;

// Keeps the event's card in the strip of orders: it counts towards the next reward, and gives it.
class DashEventUniqueOrderUIController {
 public:
  DashEventUniqueOrderUIController(DashEventModel& model, OrderManagerView& strip,
                                   BoardEventWidgets& widgets, Templates& templates,
                                   const LiveOpsRewardTrackSmartConnectorModel& smartRewards,
                                   MultipleEarnedItemController& earnedItems,
                                   const BoardItemDatabase& pictures,
                                   const RewardSprites& rewardPictures, const TimeFormatter& times)
      : model_(model),
        strip_(strip),
        widgets_(widgets),
        templates_(templates),
        smartRewards_(smartRewards),
        earnedItems_(earnedItems),
        pictures_(pictures),
        rewardPictures_(rewardPictures),
        times_(times) {}

  void Initialize();

 private:
  void SyncView();
  void SetupView();
  // Needs view_ and a current reward; SyncView sees to both.
  void SyncReward(const EventRewardSettings& reward);
  void UpdateTimer();

  DashEventModel& model_;
  OrderManagerView& strip_;
  // Receives the card's particle pivot when the card is made.
  BoardEventWidgets& widgets_;
  Templates& templates_;
  const LiveOpsRewardTrackSmartConnectorModel& smartRewards_;
  MultipleEarnedItemController& earnedItems_;
  const BoardItemDatabase& pictures_;
  const RewardSprites& rewardPictures_;
  const TimeFormatter& times_;
  // Null until the first reward appears; kept afterwards, even while hidden.
  Ref<DashEventUniqueOrderView> view_;
  // Also holds the clicks on the card's buttons; destroyed before view_, being declared after it.
  Subscriptions subscriptions_;
};
