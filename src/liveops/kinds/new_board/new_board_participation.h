#pragma once

#include "board/event_boards/resource_manager_model.h"
#include "economy/collect_announcer.h"
#include "liveops/kinds/new_board/board_scrolling.h"
#include "liveops/live_op.h"
#include "orders/order_event_manager_model.h"

class AlternativeSourceManagerModel;
class AlternativeSourceModel;
class BoardEventItemGeneratorHelperModel;
class BoardEventItemMoveModel;
class CollectibleItemMoveModel;
class EventBoards;
class ExtraPointCallbackProvider;
class IBoardChangeModel;
class IItemRemoverManager;
class IObstacleItemManagerModel;
class IOrderManagerModel;
class IRewardManagerModel;
class TradingManagerModel;
struct LiveOpsDebuggerHelperModel;
struct LiveOpsItemToastListener;

struct LiveOpsNewBoardParticipationData : ILiveOpsParticipationData {
  int alternativeSourceLevel = 1;
  int itemGenerationCurrency = {};  // trips up the ladder
  int itemTradeCharges = {};
  ResourceData resourceData = {};
  BoardScrollingData boardScrollingData = {};

  bool operator==(const LiveOpsNewBoardParticipationData&) const = default;
  using Self = LiveOpsNewBoardParticipationData;
  static constexpr auto fields =
      Fields(ILiveOpsParticipationData::fields,
             Field{"alternativeSourceLevel", &Self::alternativeSourceLevel, AtLeast(1)},
             Field{"itemGenerationCurrency", &Self::itemGenerationCurrency},
             Field{"itemTradeCharges", &Self::itemTradeCharges},
             Field{"resourceData", &Self::resourceData},
             Field{"boardScrollingData", &Self::boardScrollingData});
};

// Everything that stands beside an event's board.
struct EventBoardInterfaces {
  AlternativeSourceManagerModel& sources;
  TradingManagerModel& trades;
  ResourceManagerModel& resources;
  LiveOpsBoardScrollingManagerModel& scrolling;
};

// A board of the event's own. Orders of the main board pay for it: each point is one trip up the
// ladder, which brings down a toy, and one sweep at an obstacle. What is collected up there raises
// the ladder or is worth points of the event.
class LiveOpsNewBoardParticipationModel : public BaseLiveOpsParticipationModel {
 public:
  static constexpr char kPartnerName[] = "ILiveOpsNewBoardParticipationModel";

  LiveOpsNewBoardParticipationModel(
      const LiveOpsNewBoardParticipationSettings& settings, LiveOpsNewBoardParticipationData& data,
      const LiveOpsData& record, const LiveOpsGeneralSettings& event,
      LiveOpsPointsWalletModel& points, EventBoards& boards, EventBoardInterfaces& interfaces,
      BoardEventItemGeneratorHelperModel& generator,
      const LiveOpsNewBoardScrollingEvaluator& scrollingEvaluator, BoardRows& rows,
      IBoardChangeModel& boardChanges, IObstacleItemManagerModel& obstacles,
      LockedRegionManagerModel& regions, RewardInventoryModel& rewardBox,
      IItemRemoverManager& remover, CollectAnnouncer& announcer,
      CollectibleItemMoveModel& collectedFlights, BoardEventItemMoveModel& tradeFlights,
      IRewardManagerModel& rewards, IOrderManagerModel& orders, OrderEventManagerModel& orderEvents,
      ExtraPointCallbackProvider& cards, LiveOpsItemToastListener& toasts,
      LiveOpsDebuggerHelperModel& debugger);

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
  void ListenToBoard();
  void ListenToDebugger();
  void AddToOrders();

  void EarnTrips(int amount);
  void GenerateFromSource();
  void UpgradeSource(int levels);
  void Trade();
  void GiveTradeItem(const LiveOpsNewBoardItemTradeSettings& trade);
  void TakeTradeItem(const LiveOpsNewBoardItemTradeSettings& trade);
  void TryScrolling(bool isForced);

  void HandleOrderRewarded(const IOrderModel& order);
  void HandleCollected(const CollectedItem& collected);
  void Pay(const GenericRewardSettings& leftover);

  const LiveOpsNewBoardParticipationSettings& settings_;
  LiveOpsNewBoardParticipationData& data_;
  const int uid_;
  const LiveOpsGeneralSettings& event_;
  LiveOpsPointsWalletModel& points_;
  EventBoards& boards_;
  EventBoardInterfaces& interfaces_;
  BoardEventItemGeneratorHelperModel& generator_;
  const LiveOpsNewBoardScrollingEvaluator& scrollingEvaluator_;
  BoardRows& rows_;
  IBoardChangeModel& boardChanges_;
  IObstacleItemManagerModel& obstacles_;
  LockedRegionManagerModel& regions_;
  RewardInventoryModel& rewardBox_;
  IItemRemoverManager& remover_;
  CollectAnnouncer& announcer_;
  CollectibleItemMoveModel& collectedFlights_;
  BoardEventItemMoveModel& tradeFlights_;
  IRewardManagerModel& rewards_;
  IOrderManagerModel& orders_;
  OrderEventManagerModel& orderEvents_;
  ExtraPointCallbackProvider& cards_;
  LiveOpsItemToastListener& toasts_;
  LiveOpsDebuggerHelperModel& debugger_;

  bool isCleanedUp_ = false;
  OrderEventHold orderRewards_;
  Subscription levelUpgrade_;
  Subscriptions subscriptions_;
};
