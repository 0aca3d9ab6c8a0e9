/*
 * Lets the orders of the main board carry rewards for an event's board and pays them when an order
 * is rewarded. Start opens the board's resource interface, listens for rewarded orders and, if the
 * settings ask for it, adds the reward and its badge to orders. Pay then sorts a reward into
 * items, which are granted and told to the screen, and points, which become trips and sweeps. Stop
 * undoes this in an order that keeps Pay from running without its interface.
 */
#include "liveops/kinds/new_board/event_board_orders.h"

#include "board/event_boards/resource_manager_model.h"
#include "economy/rewards/reward_manager.h"
#include "items/extra_points.h"
#include "liveops/kind_rows.h"
#include "liveops/kinds/new_board/event_board_ladder.h"
#include "liveops/kinds/new_board/event_board_relays.h"
#include "liveops/kinds/new_board/event_boards.h"
#include "liveops/kinds/new_board/new_board_participation.h"
#include "orders/order_manager_model.h"

EventBoardOrders::EventBoardOrders(const LiveOpsNewBoardParticipationSettings& settings,
                                   LiveOpsNewBoardParticipationData& data,
                                   const LiveOpsData& record, const LiveOpsGeneralSettings& event,
                                   const EventBoards& boards, EventBoardLadder& ladder,
                                   ResourceManagerModel& resources, IOrderManagerModel& orders,
                                   OrderEventManagerModel& orderEvents,
                                   ExtraPointCallbackProvider& cards, IRewardManagerModel& rewards,
                                   LiveOpsItemToastListener& toasts)
    : settings_(settings),
      data_(data),
      uid_(record.liveOpsId),
      boardId_(event.visualsId),
      boards_(boards),
      ladder_(ladder),
      resources_(resources),
      orders_(orders),
      orderEvents_(orderEvents),
      cards_(cards),
      rewards_(rewards),
      toasts_(toasts) {}

void EventBoardOrders::Start() {
  const auto& injection = settings_.orderInjectionSettings;
  // A fault in the thresholds is only logged; the rest of the start goes on as usual.
  if (injection && !injection->thresholdSettings) {
    LogLiveOpsFault("LiveOpsNewBoardParticipationModel received null ThresholdSettings.");
  } else if (injection && injection->thresholdSettings->type == OrderRewardThresholdType::Invalid) {
    LogLiveOpsFault("LiveOpsNewBoardParticipationModel received invalid threshold type.");
  }
  // Comes before the subscription, as Pay reaches the interface through EarnSweeps.
  resources_.CreateInterface(boardId_, data_.resourceData);
  // Set up even without injection settings, so an order that already carries a reward for this
  // board still pays it.
  paying_ = orders_.OnOrderRewarded.Subscribe(
      [this](const OrderPtr& order, const auto&) { Pay(*order); });
  if (injection) AddToCards();
}

void EventBoardOrders::Stop() {
  // Payments end before the interface goes, the reverse of Start.
  paying_ = {};
  extras_ = nullptr;
  cards_.Unsubscribe(uid_);
  resources_.RemoveInterface(boardId_);
}

void EventBoardOrders::EarnSweeps(int amount) {
  // The result is used unchecked, so this may be called only between Start and Stop.
  resources_.RequestInterface(boardId_)->Earn(amount);
}

// What an order pays for the board, and the badge that tells it on its card.
void EventBoardOrders::AddToCards() {
  // The callback reads the injection settings without a check; Start calls this method only when
  // they are there.
  extras_ =
      orderEvents_.SubscribeBoardEventRewardConnector(boardId_, [this](const OrderData& order) {
        return settings_.orderInjectionSettings->CreateRewardForOrder(order);
      });
  cards_.SubscribeOrderCompletion(
      uid_, {.cardItemBadgeSetup = [this](const IOrderModel& order) {
        const OrderExtras& extras = order.Extras();
        // Several boards may have rewards on orders, so both the reward and its board must match.
        // Other orders get an empty badge.
        const bool isOurs = extras.boardEventReward && extras.boardEventVisualsId == boardId_;
        return isOurs ? boards_.OrderBadge(boardId_, *extras.boardEventReward) : BadgeSetup();
      }});
}

void EventBoardOrders::Pay(const IOrderModel& order) {
  const OrderExtras& extras = order.Extras();
  if (!extras.boardEventReward || extras.boardEventVisualsId != boardId_) return;
  // A copy, so that the lines below do not depend on the order's extras staying as they are while
  // the grant runs.
  const GenericRewardSettings reward = *extras.boardEventReward;
  if (reward.itemReward) {
    rewards_.GrantReward(reward, false, RewardType::Other, RewardSource::LiveOps, boardId_);
    toasts_.OnItemRewarded.Raise(reward.GetRewardId(), reward.GetRewardQuantityOrDefault(),
                                 order.lastCompletedOrderPosition);
  }
  // Not an alternative to the item above: a reward that holds both pays both.
  if (!reward.genericLiveOpsReward || !reward.genericLiveOpsReward->eventPointsReward) return;
  const int dusters = reward.genericLiveOpsReward->eventPointsReward->amount;
  // A reward of 3 points gives 3 trips and 3 sweeps; the points are not shared out between them.
  ladder_.EarnTrips(dusters);
  EarnSweeps(dusters);
}
