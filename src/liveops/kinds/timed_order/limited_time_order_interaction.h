/*
 * Describes how an event with a timed order shows itself: by a badge before the player joins, and
 * by the order's card afterwards. The interaction model therefore turns down the interaction
 * screen, the end screen and the instructions. The time it reports switches from the event's to
 * the order's as soon as the progression has one.
 */
#pragma once

#include "liveops/badges.h"
#include "liveops/kinds/timed_order/limited_time_order_participation.h"
#include "liveops/kinds/timed_order/limited_time_order_progression.h"

struct LiveOpsLimitedTimeOrderInteractionSettings : BaseLiveOpsInteractionSettings {
  bool operator==(const LiveOpsLimitedTimeOrderInteractionSettings&) const { return true; }
  static constexpr auto fields = BaseLiveOpsInteractionSettings::fields;
};

// Once joined, all there is to see is the card of its order.
class LiveOpsLimitedTimeOrderInteractionModel : public BaseLiveOpsInteractionModel {
 public:
  using Partners = LiveOpsPartners<LiveOpsLimitedTimeOrderProgressionModel,
                                   LiveOpsLimitedTimeOrderParticipationModel>;

  LiveOpsLimitedTimeOrderInteractionModel(const LiveOpsScheduleModel& schedule,
                                          LiveOpsLimitedTimeOrderProgressionModel& progression,
                                          ICoroutineRunner& runner)
      : BaseLiveOpsInteractionModel(schedule, progression, runner), progression_(progression) {}

  TimeSpan TimeToEnd() const override {  // of the order, once he has it
    // May be null, as before joining; then the time of the base model counts.
    const TimedOrderPtr& order = progression_.Order();
    return order ? order->TimeToEnd() : BaseLiveOpsInteractionModel::TimeToEnd();
  }
  bool ShowInteractionScreen() const override { return false; }
  bool ShowEndScreen() const override { return false; }
  bool ShowInstructions() const override { return false; }

 private:
  const LiveOpsLimitedTimeOrderProgressionModel& progression_;
};

// Invites the player, and goes when he has joined.
class LiveOpsLimitedTimeOrderBadgeModel : public LiveOpsTimedBadgeModel {
 public:
  using LiveOpsTimedBadgeModel::LiveOpsTimedBadgeModel;

 protected:
  void SetActive(bool isActive) override {
    // The status can only hold the badge back, never force it on: a call with false stays false.
    // It is read at the moment of the call, so a new status shows with the next one.
    LiveOpsTimedBadgeModel::SetActive(isActive && Status() == LiveOpsInstanceStatus::ReadyToStart);
  }
};
