#pragma once

#include "ads/local_notification_manager.h"

// A system that wants to be asked before a game may remind its player.
struct AskedReminders : ILocalNotificationManager {
  void ScheduleAll() override {}
  bool HasPermissions() const override { return false; }
};
