/*
 * Links the main board's orders to one event's board, from the reward put on an order to its
 * payment. It owns just its subscriptions; the settings, the data and the managers are references
 * that must outlive it. Start must come before any payment, and Stop takes back what Start
 * registered.
 */
#pragma once

#include "base/event.h"
#include "orders/order_event_manager_model.h"

class EventBoardLadder;
class EventBoards;
class ExtraPointCallbackProvider;
class IOrderManagerModel;
class IOrderModel;
class IRewardManagerModel;
class ResourceManagerModel;
struct LiveOpsData;
struct LiveOpsGeneralSettings;
struct LiveOpsItemToastListener;
struct LiveOpsNewBoardParticipationData;
struct LiveOpsNewBoardParticipationSettings;

// The main board's orders pay for an event's board: items for it, and points, each worth a trip up
// the ladder and a sweep at an obstacle.
class EventBoardOrders {
 public:
  EventBoardOrders(const LiveOpsNewBoardParticipationSettings& settings,
                   LiveOpsNewBoardParticipationData& data, const LiveOpsData& record,
                   const LiveOpsGeneralSettings& event, const EventBoards& boards,
                   EventBoardLadder& ladder, ResourceManagerModel& resources,
                   IOrderManagerModel& orders, OrderEventManagerModel& orderEvents,
                   ExtraPointCallbackProvider& cards, IRewardManagerModel& rewards,
                   LiveOpsItemToastListener& toasts);

  void Start();
  void Stop();
  // Needs the resource interface that Start creates and Stop removes.
  void EarnSweeps(int amount);

 private:
  void AddToCards();
  void Pay(const IOrderModel& order);

  const LiveOpsNewBoardParticipationSettings& settings_;
  LiveOpsNewBoardParticipationData& data_;
  // Names the event when subscribing to the cards, whereas boardId_ names the board for rewards
  // and resources.
  const int uid_;
  const int boardId_;
  const EventBoards& boards_;
  EventBoardLadder& ladder_;
  ResourceManagerModel& resources_;
  IOrderManagerModel& orders_;
  OrderEventManagerModel& orderEvents_;
  ExtraPointCallbackProvider& cards_;
  IRewardManagerModel& rewards_;
  LiveOpsItemToastListener& toasts_;

  // Set only when orders are given rewards, while paying_ runs from every Start to Stop.
  OrderEventHold extras_;
  Subscription paying_;
};
