/*
 * Declares one object that takes order events and spreads them over three receivers, so that
 * callers need to know none of them.
 */
#pragma once

class CompletedOrderTracker;
class IAdEventTracker;
class IAnalyticsManager;
class IPlaytimeAnalyticsModel;
struct OrderData;

// Tells analytics and the network of ads about orders.
class OrderReports {
 public:
  OrderReports(IAnalyticsManager& analytics, IAdEventTracker& ads,
               IPlaytimeAnalyticsModel& playtime, const CompletedOrderTracker& completed)
      : analytics_(analytics), ads_(ads), playtime_(playtime), completed_(completed) {}

  void OrderActivated(const OrderData& order);
  void OrderCompleted(const OrderData& order);
  void OrdersGroupUnlocked(int groupId);

 private:
  // All four are references that are not owned: whatever they refer to must outlive this object.
  IAnalyticsManager& analytics_;
  IAdEventTracker& ads_;
  IPlaytimeAnalyticsModel& playtime_;
  const CompletedOrderTracker& completed_;
};
