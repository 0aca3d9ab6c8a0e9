/*
 * Passes the start and end dates of live events to the notification helper under each event's uid,
 * first for those already running and then for each one instantiated later, until its end makes
 * the helper forget it.
 */
#pragma once

#include "ads/live_ops_notifications.h"
#include "liveops/live_op.h"
#include "liveops/live_ops_manager_model.h"

// Tells the reminders when the events of the map begin and end.
class LiveOpsDateListener {
 public:
  LiveOpsDateListener(const LiveOpsManagerModel& liveOps,
                      ILiveOpsEventNotificationHelper& reminders)
      : liveOps_(liveOps), reminders_(reminders) {}

  void Initialize() {
    // The subscription below hears only of events instantiated after it, so those that run already
    // are registered by hand.
    for (const LiveOpsModel* event : liveOps_.RunningLiveOps()) Register(*event);
    subscriptions_ += liveOps_.OnLiveOpsInstantiated.Subscribe(
        [this](const LiveOpsModel& event) { Register(event); });
    subscriptions_ += liveOps_.OnLiveOpsEnded.Subscribe(
        [this](const LiveOpsModel& event) { reminders_.ForgetLiveOp(event.Uid()); });
  }

 private:
  void Register(const LiveOpsModel& event) {
    const LiveOpsScheduleModel& dates = event.Schedule();
    reminders_.RegisterLiveOp(event.Uid(), dates.StartDate(), dates.EndDate());
  }

  const LiveOpsManagerModel& liveOps_;
  ILiveOpsEventNotificationHelper& reminders_;
  Subscriptions subscriptions_;
};
