#pragma once

#include <memory>
#include <vector>

#include "economy/resets/reset_type_container.h"
#include "events/almanac/almanac_settings.h"
#include "persistence/map_id.h"

class ActiveBoardChangeNotifier;
class BoardItemGenerator;
class IDateTimeProvider;
class IOrderManagerModel;
class IRandomProvider;
class IWalletsProvider;
class MergeableItemManagerModel;
class OrderItemSelector;
class SideNotificationModel;
enum class SpecialTaskType;

// The tasks of the Almanac: some for each day, and one at a time for the month. They count while
// the player takes part, and pay when he opens the book.
class ZidezadePassEventMissionsModel {
 public:
  using Missions = std::vector<ZidezadePassMissionInstance>;

  ZidezadePassEventMissionsModel(BoardItemGenerator& items, IOrderManagerModel& orders,
                                 MergeableItemManagerModel& merges,
                                 const OrderItemSelector& orderItems,
                                 const ActiveBoardChangeNotifier& activeBoard,
                                 SideNotificationModel& sideCards, IWalletsProvider& wallets,
                                 IRandomProvider& random, ICoroutineRunner& runner,
                                 const IDateTimeProvider& clock);

  // The month that they belong to; another one takes its place. Both outlive the binding.
  void Bind(ZidezadePassEventData& month, const ZidezadePassEventBalanceSettings& balance);
  void Release();
  bool IsBound() const { return month_ != nullptr; }

  bool AreDailyMissionsEnabled() const;
  Missions VisibleDailyMissions() const;                      // the first of the day's
  const ZidezadePassMissionInstance* MonthlyMission() const;  // null: there is none
  bool HasPremium() const { return month_ && month_->HasPremium(); }
  bool HasFulfilledMissions() const;
  TimeSpan TimeLeft() const;  // until the next day's

  bool IsTrackingActive() const { return isTrackingActive_; }
  void SetTrackingActive(bool isActive) { isTrackingActive_ = isActive; }

  Missions CompleteReadyMissions();  // as they were; the caller pays their points

  // For developers.
  void SetFirstDailyMissionAsComplete();
  void SetFirstMonthlyMissionAsComplete();
  void ResetDailyMissionsTimer();

  Event<> OnMissionsUpdated;  // the list has changed
  Event<> OnMissionsProgress;
  Event<> OnDailyMissionResetUpdated;  // the time left

 private:
  bool IsTracking() const { return month_ && isTrackingActive_ && AreDailyMissionsEnabled(); }
  void Fulfil(ZidezadePassMissionInstance& mission);
  void RenewDailyMissions();
  void RenewMonthlyMission();
  template <class IsMeant>
  void Track(SpecialTaskType task, int steps, IsMeant isMeant);
  void TrackCurrency(ZidezadePassMissionType type, TransactionType transaction, int amount);
  void TrackMerge();
  void Notify(SpecialTaskType task, const ZidezadePassMissionInstance& mission);
  int VisibleCount() const;

  BoardItemGenerator& items_;
  IOrderManagerModel& orders_;
  MergeableItemManagerModel& merges_;
  const OrderItemSelector& orderItems_;
  const ActiveBoardChangeNotifier& activeBoard_;
  SideNotificationModel& sideCards_;
  IWalletsProvider& wallets_;
  IRandomProvider& random_;
  ICoroutineRunner& runner_;
  const IDateTimeProvider& clock_;

  ZidezadePassEventData* month_ = nullptr;  // of the save
  const ZidezadePassEventBalanceSettings* balance_ = nullptr;
  bool isTrackingActive_ = false;
  std::unique_ptr<ResetTypeContainer> reset_;
  Subscriptions trackers_;
};
