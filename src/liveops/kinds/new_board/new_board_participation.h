/*
 * Declares the saved state of an event that has its own board, and the model that runs it. The
 * data struct is what lasts between sessions: ladder level, trips, trade charges, resources and
 * scrolling progress. The model holds references to that data, the settings and the four parts,
 * and passes their changes on through its own events. Start comes before Stop, and CleanUp may be
 * called by itself or from within Stop.
 */
#pragma once

#include "board/event_boards/resource_manager_model.h"
#include "economy/collect_announcer.h"
#include "liveops/kinds/new_board/board_scrolling.h"
#include "liveops/kinds/new_board/event_board_ladder.h"
#include "liveops/kinds/new_board/event_board_orders.h"
#include "liveops/kinds/new_board/event_board_scroller.h"
#include "liveops/kinds/new_board/event_board_trade.h"
#include "liveops/live_op.h"

class EventBoards;
class IRewardManagerModel;
struct LiveOpsDebuggerHelperModel;

struct LiveOpsNewBoardParticipationData : ILiveOpsParticipationData {
  // Levels count from 1, which is both the starting value and the lower bound in the field table.
  int alternativeSourceLevel = 1;
  int itemGenerationCurrency = {};  // trips up the ladder
  // What the trade slot still owes. Anything but 0 makes the next tap give an item instead of
  // taking one.
  int itemTradeCharges = {};
  ResourceData resourceData = {};
  BoardScrollingData boardScrollingData = {};

  bool operator==(const LiveOpsNewBoardParticipationData&) const = default;
  using Self = LiveOpsNewBoardParticipationData;
  // The strings are the keys in the saved record, so renaming one cuts it off from records already
  // written.
  static constexpr auto fields =
      Fields(ILiveOpsParticipationData::fields,
             Field{"alternativeSourceLevel", &Self::alternativeSourceLevel, AtLeast(1)},
             Field{"itemGenerationCurrency", &Self::itemGenerationCurrency},
             Field{"itemTradeCharges", &Self::itemTradeCharges},
             Field{"resourceData", &Self::resourceData},
             Field{"boardScrollingData", &Self::boardScrollingData});
};

// A board of the event's own, which the main board's orders pay for. What is collected on it raises
// its ladder or is worth points of the event.
class LiveOpsNewBoardParticipationModel : public BaseLiveOpsParticipationModel {
 public:
  static constexpr char kPartnerName[] = "ILiveOpsNewBoardParticipationModel";
  using Parts =
      LiveOpsParts<EventBoardLadder, EventBoardTrade, EventBoardScroller, EventBoardOrders>;

  LiveOpsNewBoardParticipationModel(
      const LiveOpsNewBoardParticipationSettings& settings, LiveOpsNewBoardParticipationData& data,
      const LiveOpsGeneralSettings& event, LiveOpsPointsWalletModel& points, EventBoards& boards,
      EventBoardLadder& ladder, EventBoardTrade& trade, EventBoardScroller& scroller,
      EventBoardOrders& orders, RewardInventoryModel& rewardBox, CollectAnnouncer& announcer,
      IRewardManagerModel& rewards, LiveOpsDebuggerHelperModel& debugger);

  // The visuals id doubles as the board's id, for the providers, the saved contents and the check
  // of which board is shown.
  int BoardId() const { return event_.visualsId; }
  bool IsBoardShown() const;
  bool HasItemsInRewardInventory() const;
  bool HasAlternativeSourceCharges() const;

  void Start() override;
  void Stop() override;
  // Pays for all that was left lying, and leaves the board, which is gone then.
  void CleanUp() override;

  Event<> OnRewardInventoryChanged;
  Event<> OnSourceChargesUpdated;
  Event<> OnBoardLeaving;  // all is counted; whoever is on the board is still there

 private:
  void ListenToDebugger();
  void HandleCollected(const CollectedItem& collected);
  void Pay(const GenericRewardSettings& leftover);

  const LiveOpsNewBoardParticipationSettings& settings_;
  LiveOpsNewBoardParticipationData& data_;
  const LiveOpsGeneralSettings& event_;
  LiveOpsPointsWalletModel& points_;
  EventBoards& boards_;
  EventBoardLadder& ladder_;
  EventBoardTrade& trade_;
  EventBoardScroller& scroller_;
  EventBoardOrders& orders_;
  RewardInventoryModel& rewardBox_;
  CollectAnnouncer& announcer_;
  IRewardManagerModel& rewards_;
  LiveOpsDebuggerHelperModel& debugger_;

  // Not part of the saved data: it guards against a second payout within the life of this object.
  bool isCleanedUp_ = false;
  // Their handlers capture this, so Stop cancels them before it stops the parts.
  Subscriptions subscriptions_;
};
