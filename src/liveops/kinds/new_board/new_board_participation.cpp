#include "liveops/kinds/new_board/new_board_participation.h"

#include <algorithm>

#include "base/log.h"
#include "board/board.h"
#include "board/event_boards/locked_region_manager_model.h"
#include "board/flights/collectible_item_move_model.h"
#include "board/flights/screen_flights.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/rewards/reward_manager.h"
#include "items/event_boards/alternative_source.h"
#include "items/event_boards/trading.h"
#include "items/extra_points.h"
#include "items/obstacles/obstacle_item_manager_model.h"
#include "items/removal/item_remover.h"
#include "liveops/kind_rows.h"
#include "liveops/kinds/new_board/board_event_item_generator.h"
#include "liveops/kinds/new_board/event_board_relays.h"
#include "liveops/kinds/new_board/event_boards.h"
#include "orders/order_manager_model.h"

LiveOpsNewBoardParticipationModel::LiveOpsNewBoardParticipationModel(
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
    LiveOpsDebuggerHelperModel& debugger)
    : settings_(settings),
      data_(data),
      uid_(record.liveOpsId),
      event_(event),
      points_(points),
      boards_(boards),
      interfaces_(interfaces),
      generator_(generator),
      scrollingEvaluator_(scrollingEvaluator),
      rows_(rows),
      boardChanges_(boardChanges),
      obstacles_(obstacles),
      regions_(regions),
      rewardBox_(rewardBox),
      remover_(remover),
      announcer_(announcer),
      collectedFlights_(collectedFlights),
      tradeFlights_(tradeFlights),
      rewards_(rewards),
      orders_(orders),
      orderEvents_(orderEvents),
      cards_(cards),
      toasts_(toasts),
      debugger_(debugger) {}

bool LiveOpsNewBoardParticipationModel::IsBoardShown() const { return boards_.IsShown(BoardId()); }

bool LiveOpsNewBoardParticipationModel::HasItemsInRewardInventory() const {
  return rewardBox_.CountOnBoard(BoardId()) > 0;
}

bool LiveOpsNewBoardParticipationModel::HasAlternativeSourceCharges() const {
  return interfaces_.sources.HasCharges(BoardId());
}

void LiveOpsNewBoardParticipationModel::Start() {
  const auto& injection = settings_.orderInjectionSettings;
  if (injection && !injection->thresholdSettings) {
    LogLiveOpsFault("LiveOpsNewBoardParticipationModel received null ThresholdSettings.");
  } else if (injection && injection->thresholdSettings->type == OrderRewardThresholdType::Invalid) {
    LogLiveOpsFault("LiveOpsNewBoardParticipationModel received invalid threshold type.");
  }
  // A new record: what an earlier event may have left on this board is not this one's.
  const int boardId = BoardId();
  if (std::exchange(data_.liveOpsUid, boardId) != boardId) boards_.Delete(boardId);

  boards_.Add(boardId, settings_);
  interfaces_.sources.CreateAlternativeSource(boardId, data_.itemGenerationCurrency,
                                              data_.alternativeSourceLevel);
  const auto& trade = settings_.itemTradeSettings;
  interfaces_.trades.CreateInterface(boardId, data_.itemTradeCharges,
                                     trade ? trade->tradeableItemId : -1);
  interfaces_.resources.CreateInterface(boardId, data_.resourceData);
  if (settings_.scrollingCatalogSettings) {
    interfaces_.scrolling.CreateBoardScrolling(
        boardId, std::make_unique<LiveOpsBoardScrollingHelperModel>(
                     boardId, data_.boardScrollingData, *settings_.scrollingCatalogSettings,
                     scrollingEvaluator_, rows_));
  }
  ListenToBoard();
  ListenToDebugger();
  if (injection) AddToOrders();
  LogInfo("Current BoardEvent Currency: {}", data_.itemGenerationCurrency);
}

// What an order pays for the board, and the badge that tells it on its card.
void LiveOpsNewBoardParticipationModel::AddToOrders() {
  orderRewards_ =
      orderEvents_.SubscribeBoardEventRewardConnector(BoardId(), [this](const OrderData& order) {
        return settings_.orderInjectionSettings->CreateRewardForOrder(order);
      });
  cards_.SubscribeOrderCompletion(
      uid_, {.cardItemBadgeSetup = [this](const IOrderModel& order) {
        const OrderExtras& extras = order.Extras();
        const bool isOurs = extras.boardEventReward && extras.boardEventVisualsId == BoardId();
        return isOurs ? boards_.OrderBadge(BoardId(), *extras.boardEventReward) : BadgeSetup();
      }});
}

void LiveOpsNewBoardParticipationModel::ListenToBoard() {
  subscriptions_ += orders_.OnOrderRewarded.Subscribe(
      [this](const OrderPtr& order, const auto&) { HandleOrderRewarded(*order); });
  subscriptions_ += announcer_.OnItemCollected.Subscribe(
      [this](const CollectedItem& collected) { HandleCollected(collected); });
  subscriptions_ += interfaces_.sources.OnSourceInteracted.Subscribe(
      [this](const Ref<AlternativeSourceModel>& source) {
        if (source->BoardId() == BoardId()) GenerateFromSource();
      });
  subscriptions_ += interfaces_.sources.OnSourceChargesUpdated.Subscribe(
      [this] { OnSourceChargesUpdated.Raise(); });
  subscriptions_ += interfaces_.trades.OnInterfaceInteracted.Subscribe(
      [this](const Ref<TradingInterfaceModel>& trade) {
        if (trade->BoardId() == BoardId()) Trade();
      });

  subscriptions_ += obstacles_.OnBroken.Subscribe([this] { TryScrolling(false); });
  subscriptions_ += regions_.OnRegionUnlockFinished.Subscribe([this](int) { TryScrolling(false); });
  subscriptions_ += boardChanges_.OnBoardChanged.Subscribe([this] { TryScrolling(false); });
  subscriptions_ += rewardBox_.OnInventoryChanged.Subscribe([this] {
    const Ref<LiveOpsNewBoardParticipationModel> self = this;
    OnRewardInventoryChanged.Raise();
    if (self) TryScrolling(false);
  });
}

void LiveOpsNewBoardParticipationModel::ListenToDebugger() {
  subscriptions_ += debugger_.OnBoardEventTradeInteract.Subscribe([this] { Trade(); });
  subscriptions_ +=
      debugger_.OnBoardEventAlternativeSourceInteract.Subscribe([this] { GenerateFromSource(); });
  subscriptions_ += debugger_.OnBoardEventScrolling.Subscribe([this] { TryScrolling(true); });
  subscriptions_ += debugger_.OnBoardEventProgressionRewardPointsEarned.Subscribe(
      [this](int amount) { points_.Earn(amount); });
  subscriptions_ += debugger_.OnBoardEventResourcePointsEarned.Subscribe(
      [this](int amount) { interfaces_.resources.RequestInterface(BoardId())->Earn(amount); });
  subscriptions_ += debugger_.OnBoardEventAlternativeSourceChargesEarned.Subscribe(
      [this](int amount) { EarnTrips(amount); });
}

void LiveOpsNewBoardParticipationModel::Stop() {
  if (IsBoardShown()) {
    CleanUp();
    boards_.Delete(BoardId());  // it may be stopped by what it has just paid
  }
  subscriptions_.Cancel();
  levelUpgrade_ = {};
  orderRewards_ = nullptr;
  cards_.Unsubscribe(uid_);
  interfaces_.sources.RemoveAlternativeSource(BoardId());
  interfaces_.trades.RemoveInterface(BoardId());
  interfaces_.resources.RemoveInterface(BoardId());
  interfaces_.scrolling.RemoveBoardScrolling(BoardId());
  boards_.Remove(BoardId());
}

void LiveOpsNewBoardParticipationModel::CleanUp() {
  if (std::exchange(isCleanedUp_, true)) return;
  const Ref<LiveOpsNewBoardParticipationModel> self = this;
  for (const auto& leftover : boards_.Leftovers(BoardId(), settings_.boardItemsSettings)) {
    if (self) Pay(leftover);
  }
  if (self) OnBoardLeaving.Raise();
  if (self) boards_.Delete(BoardId());
}

// Nobody sees it fly.
void LiveOpsNewBoardParticipationModel::Pay(const GenericRewardSettings& leftover) {
  if (!leftover.genericLiveOpsReward) {
    return rewards_.GrantReward(leftover, true, RewardType::Other,
                                RewardSource::BoardItemCollected);
  }
  if (const auto& points = leftover.genericLiveOpsReward->eventProgressionReward) {
    points_.Earn(points->amount, {}, true);
  }
}

void LiveOpsNewBoardParticipationModel::EarnTrips(int amount) {
  data_.itemGenerationCurrency += amount;
  if (AlternativeSourceModel* source = interfaces_.sources.RequestAlternativeSource(BoardId())) {
    source->AddCharges(amount);
  }
}

void LiveOpsNewBoardParticipationModel::GenerateFromSource() {
  if (!settings_.alternativeSourceSettings || data_.itemGenerationCurrency == 0) return;
  const auto* level = settings_.alternativeSourceSettings->EntryOf(data_.alternativeSourceLevel);
  if (!level || !IsBoardShown()) return;
  const Ref<LiveOpsNewBoardParticipationModel> self = this;
  if (!generator_.TryGenerateAlternativeSourceItem(*level) || !self) return;
  EarnTrips(-1);
  LogInfo("Item alternativos gerados, moedas restantes: {}", data_.itemGenerationCurrency);
}

void LiveOpsNewBoardParticipationModel::UpgradeSource(int levels) {
  if (!settings_.alternativeSourceSettings) return;
  const int highest = settings_.alternativeSourceSettings->HighestLevel();
  if (data_.alternativeSourceLevel >= highest) return;
  data_.alternativeSourceLevel = std::min(highest, data_.alternativeSourceLevel + levels);
  AlternativeSourceModel* source = interfaces_.sources.RequestAlternativeSource(BoardId());
  if (!source) return;
  levelUpgrade_ = collectedFlights_.OnMovementStopped.Subscribe(
      [this, upgraded = Ref<AlternativeSourceModel>(source)] {
        const Subscription once = std::move(levelUpgrade_);
        if (upgraded) upgraded->FinishLevelUpgrade();
      });
  source->SetLevel(data_.alternativeSourceLevel);
  LogInfo("Item coletado! Level atual: {}", data_.alternativeSourceLevel);
}

void LiveOpsNewBoardParticipationModel::Trade() {
  const auto& trade = settings_.itemTradeSettings;
  if (!trade || !IsBoardShown()) return;
  data_.itemTradeCharges != 0 ? GiveTradeItem(*trade) : TakeTradeItem(*trade);
}

void LiveOpsNewBoardParticipationModel::GiveTradeItem(
    const LiveOpsNewBoardItemTradeSettings& trade) {
  if (!generator_.TryGenerateTradeItem(trade)) return;
  data_.itemTradeCharges -= 1;
  if (auto* slot = interfaces_.trades.RequestInterface(BoardId())) slot->RemoveCharges(1);
}

void LiveOpsNewBoardParticipationModel::TakeTradeItem(
    const LiveOpsNewBoardItemTradeSettings& trade) {
  std::vector<std::pair<EntryRef, int>> taken;
  const Subscription removals = remover_.OnBoardEntryRemoved.Subscribe(
      [&](const EntryRef& entry, int itemId) { taken.emplace_back(entry, itemId); });
  if (!remover_.RemoveOrderItems({trade.tradeableItemId})) return LogInfo("Não trocou item");
  data_.itemTradeCharges += trade.chargesGenerated;
  if (auto* slot = interfaces_.trades.RequestInterface(BoardId())) {
    slot->AddCharges(trade.chargesGenerated);
  }
  LogInfo("Trocou item! pontos disponíveis: {}", data_.itemTradeCharges);
  for (const auto& [entry, itemId] : taken) {
    if (entry) tradeFlights_.MoveItemToTrade(*entry, itemId);
  }
}

void LiveOpsNewBoardParticipationModel::TryScrolling(bool isForced) {
  if (!IsBoardShown()) return;
  if (auto* scroller = dynamic_cast<LiveOpsBoardScrollingHelperModel*>(
          interfaces_.scrolling.RequestBoardScrolling(BoardId()))) {
    scroller->TryScrolling(isForced);
  }
}

void LiveOpsNewBoardParticipationModel::HandleOrderRewarded(const IOrderModel& order) {
  const OrderExtras& extras = order.Extras();
  if (!extras.boardEventReward || extras.boardEventVisualsId != BoardId()) return;
  const GenericRewardSettings reward = *extras.boardEventReward;
  if (reward.itemReward) {
    rewards_.GrantReward(reward, false, RewardType::Other, RewardSource::LiveOps, BoardId());
    toasts_.OnItemRewarded.Raise(reward.GetRewardId(), reward.GetRewardQuantityOrDefault(),
                                 order.lastCompletedOrderPosition);
  }
  if (!reward.genericLiveOpsReward || !reward.genericLiveOpsReward->eventPointsReward) return;
  const int dusters = reward.genericLiveOpsReward->eventPointsReward->amount;
  EarnTrips(dusters);
  interfaces_.resources.RequestInterface(BoardId())->Earn(dusters);
}

// What was taken off the board counts, and not what merely flies as somebody's reward.
void LiveOpsNewBoardParticipationModel::HandleCollected(const CollectedItem& collected) {
  const auto& gift = collected.item->collectible;
  if (!IsBoardShown() || collected.rewardType != RewardType() || !gift || !gift->reward ||
      !gift->reward->genericLiveOpsReward) {
    return;
  }
  const GenericLiveOpsRewardsSettings reward = *gift->reward->genericLiveOpsReward;
  if (reward.eventLevelUpgradeReward) UpgradeSource(reward.eventLevelUpgradeReward->amount);
  if (reward.eventProgressionReward) {
    points_.Earn(reward.eventProgressionReward->amount, collected.origin);
  }
}
