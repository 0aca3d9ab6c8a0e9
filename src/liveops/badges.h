#pragma once

#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "liveops/live_op.h"

class LiveOpsDateNotifierModel;

// An event can have a badge on the map and one beside the board; its row in kinds.cpp names them.
// The most special of the types below decides how a badge looks.
class BaseLiveOpsBadgeModel : public Referable {
 public:
  virtual ~BaseLiveOpsBadgeModel() = default;

  bool IsActive() const { return isActive_; }
  virtual void SetStatus(LiveOpsInstanceStatus status) = 0;  // by the event
  void DoClick();

  Event<> OnClick;
  Event<> OnActiveStateChanged;

 protected:
  virtual void HandleClick() {}
  virtual void SetActive(bool isActive);
  virtual void OnSetActive(bool isActive) {}  // on a change

 private:
  bool isActive_ = false;
};

// Counts down: to the start of the event, then to its end.
class LiveOpsTimedBadgeModel : public BaseLiveOpsBadgeModel {
 public:
  LiveOpsTimedBadgeModel(const LiveOpsScheduleModel& schedule,
                         const LiveOpsDateNotifierModel& dates)
      : schedule_(schedule), dates_(dates) {}

  bool IsTimerActive() const { return isTimerActive_; }
  virtual TimeSpan TimeLeft() const;  // never below zero
  void SetStatus(LiveOpsInstanceStatus status) override;

  // Badges hear only ticks: whoever shows one fills it when it appears.
  Event<> OnTimerUpdated;
  Event<> OnTimerActiveChanged;

 protected:
  LiveOpsInstanceStatus Status() const { return status_; }
  virtual bool HasTimerIn(LiveOpsInstanceStatus status) const;

 private:
  void HandleTimePassed();
  void SetTimerActive(bool isActive);

  const LiveOpsScheduleModel& schedule_;
  const LiveOpsDateNotifierModel& dates_;
  LiveOpsInstanceStatus status_ = LiveOpsInstanceStatus::Preview;
  bool isTimerActive_ = false;
  Subscription ticks_;
};

// Says whether something waits for the player.
class ILiveOpsNotificationEvaluator {
 public:
  virtual ~ILiveOpsNotificationEvaluator() = default;

  bool IsNotificationActive() const { return isNotificationActive_; }
  virtual void Enable() = 0;  // listens from now on, and looks once
  virtual void Disable() = 0;

  Event<> OnNotificationStateChanged;

 protected:
  void SetNotificationActive(bool isActive);

 private:
  bool isNotificationActive_ = false;
};

// With a mark while something waits.
class LiveOpsNotificationBadgeModel : public LiveOpsTimedBadgeModel {
 public:
  LiveOpsNotificationBadgeModel(const LiveOpsScheduleModel& schedule,
                                const LiveOpsDateNotifierModel& dates,
                                ILiveOpsNotificationEvaluator& evaluator)
      : LiveOpsTimedBadgeModel(schedule, dates), evaluator_(evaluator) {}

  const ILiveOpsNotificationEvaluator& NotificationEvaluator() const { return evaluator_; }

 protected:
  void OnSetActive(bool isActive) override;

 private:
  ILiveOpsNotificationEvaluator& evaluator_;
};

// On the strip of orders: a bar with the points of the running step, and its reward.
class ILiveOpsPointsProgressionBadgeModel : public LiveOpsNotificationBadgeModel {
 public:
  using LiveOpsNotificationBadgeModel::LiveOpsNotificationBadgeModel;

  virtual int CurrentPoints() const = 0;
  virtual int PointsRequired() const = 0;
  virtual std::vector<GenericRewardSettings> NextRewards() const = 0;  // none are left
  virtual int CollectibleItemId() const = 0;  // what brings the points; it flies to the badge
  virtual bool HasUnclaimedRewards() const = 0;

  Event<> OnProgressUpdated;
};

// Among the special buttons of the board, with minutes and seconds.
class ILiveOpsButtonModel : public LiveOpsTimedBadgeModel {
 public:
  using LiveOpsTimedBadgeModel::LiveOpsTimedBadgeModel;
};
