/*
 * Runs one event's board from start to payout. Start clears out an earlier event's board,
 * registers this one, connects the events and then starts the ladder, trade, scroller and orders.
 * While the board is shown, collected items go through HandleCollected to the ladder or the points
 * wallet. At the end CleanUp turns what still lies there into rewards and deletes the board; Stop
 * calls it if the board is shown, then shuts the parts down.
 */
#include "liveops/kinds/new_board/new_board_participation.h"

#include "base/log.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/rewards/reward_manager.h"
#include "liveops/kinds/new_board/event_board_relays.h"
#include "liveops/kinds/new_board/event_boards.h"

LiveOpsNewBoardParticipationModel::LiveOpsNewBoardParticipationModel(
    const LiveOpsNewBoardParticipationSettings& settings, LiveOpsNewBoardParticipationData& data,
    const LiveOpsGeneralSettings& event, LiveOpsPointsWalletModel& points, EventBoards& boards,
    EventBoardLadder& ladder, EventBoardTrade& trade, EventBoardScroller& scroller,
    EventBoardOrders& orders, RewardInventoryModel& rewardBox, CollectAnnouncer& announcer,
    IRewardManagerModel& rewards, LiveOpsDebuggerHelperModel& debugger)
    : settings_(settings),
      data_(data),
      event_(event),
      points_(points),
      boards_(boards),
      ladder_(ladder),
      trade_(trade),
      scroller_(scroller),
      orders_(orders),
      rewardBox_(rewardBox),
      announcer_(announcer),
      rewards_(rewards),
      debugger_(debugger) {}

bool LiveOpsNewBoardParticipationModel::IsBoardShown() const { return boards_.IsShown(BoardId()); }

bool LiveOpsNewBoardParticipationModel::HasItemsInRewardInventory() const {
  return rewardBox_.CountOnBoard(BoardId()) > 0;
}

bool LiveOpsNewBoardParticipationModel::HasAlternativeSourceCharges() const {
  return ladder_.HasTrips();
}

void LiveOpsNewBoardParticipationModel::Start() {
  // A new record: what an earlier event may have left on this board is not this one's.
  const int boardId = BoardId();
  // The exchange stores this board's id and returns the one saved before. If they match, the event
  // is being resumed and its board is kept; if not, the old contents go before Add registers the
  // new settings.
  if (std::exchange(data_.liveOpsUid, boardId) != boardId) boards_.Delete(boardId);

  boards_.Add(boardId, settings_);
  subscriptions_ += announcer_.OnItemCollected.Subscribe(
      [this](const CollectedItem& collected) { HandleCollected(collected); });
  subscriptions_ += ladder_.OnTripsUpdated.Subscribe([this] { OnSourceChargesUpdated.Raise(); });
  subscriptions_ +=
      rewardBox_.OnInventoryChanged.Subscribe([this] { OnRewardInventoryChanged.Raise(); });
  ListenToDebugger();
  // The parts start after the board is registered and the handlers are in place, so a trip update
  // raised while the ladder starts is already passed on.
  ladder_.Start();
  trade_.Start();
  scroller_.Start();
  orders_.Start();
  LogInfo("Current BoardEvent Currency: {}", data_.itemGenerationCurrency);
}

void LiveOpsNewBoardParticipationModel::ListenToDebugger() {
  subscriptions_ += debugger_.OnBoardEventTradeInteract.Subscribe([this] { trade_.Trade(); });
  subscriptions_ +=
      debugger_.OnBoardEventAlternativeSourceInteract.Subscribe([this] { ladder_.Climb(); });
  subscriptions_ +=
      debugger_.OnBoardEventScrolling.Subscribe([this] { scroller_.TryScrolling(true); });
  subscriptions_ += debugger_.OnBoardEventProgressionRewardPointsEarned.Subscribe(
      [this](int amount) { points_.Earn(amount); });
  subscriptions_ += debugger_.OnBoardEventResourcePointsEarned.Subscribe(
      [this](int amount) { orders_.EarnSweeps(amount); });
  subscriptions_ += debugger_.OnBoardEventAlternativeSourceChargesEarned.Subscribe(
      [this](int amount) { ladder_.EarnTrips(amount); });
}

void LiveOpsNewBoardParticipationModel::Stop() {
  // A board that isn't shown is not paid out here, and its saved contents stay as they are.
  if (IsBoardShown()) {
    CleanUp();
    boards_.Delete(BoardId());  // it may be stopped by what it has just paid
  }
  subscriptions_.Cancel();
  ladder_.Stop();
  trade_.Stop();
  scroller_.Stop();
  orders_.Stop();
  // Comes last, so that the payout and the leaving above still find the board's settings
  // registered.
  boards_.Remove(BoardId());
}

void LiveOpsNewBoardParticipationModel::CleanUp() {
  // The flag is set before anything is paid. If a payment leads back here through Stop, the second
  // call returns at once and nothing is paid twice.
  if (std::exchange(isCleanedUp_, true)) return;
  // A payment may end the event and this object with it, so self is tested before each further use
  // of a member.
  const Ref<LiveOpsNewBoardParticipationModel> self = this;
  // Leftovers returns a list of its own, so the loop doesn't depend on the saved board while
  // rewards are paid.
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
  // Of the event's own rewards just the progression points are paid here; a ladder upgrade left
  // lying brings nothing.
  if (const auto& points = leftover.genericLiveOpsReward->eventProgressionReward) {
    points_.Earn(points->amount, {}, true);
  }
}

// What was taken off the board counts, and not what merely flies as somebody's reward.
void LiveOpsNewBoardParticipationModel::HandleCollected(const CollectedItem& collected) {
  const auto& gift = collected.item->collectible;
  if (!IsBoardShown() || collected.rewardType != RewardType() || !gift || !gift->reward ||
      !gift->reward->genericLiveOpsReward) {
    return;
  }
  // A copy, so that whatever Raise sets off can't change the points read after it. One item may
  // bring both a ladder level and points.
  const GenericLiveOpsRewardsSettings reward = *gift->reward->genericLiveOpsReward;
  if (reward.eventLevelUpgradeReward) ladder_.Raise(reward.eventLevelUpgradeReward->amount);
  if (reward.eventProgressionReward) {
    points_.Earn(reward.eventProgressionReward->amount, collected.origin);
  }
}
