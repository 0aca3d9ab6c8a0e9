#pragma once

#include "base/event.h"

class IAnalyticsManager;
class IApplicationPauseNotifier;
class IDateTimeProvider;
class IDesktopNotices;
class IGameSettingsModel;
class LocalNotificationManager;
class NotificationCentre;
class Shell;

// Follows the player: whether he wants reminders, when he leaves, and which one has brought him
// back.
class GameLocalNotification {
 public:
  GameLocalNotification(LocalNotificationManager& manager, NotificationCentre& centre,
                        IDesktopNotices& desktop, IGameSettingsModel& options,
                        IApplicationPauseNotifier& pauses, IAnalyticsManager& analytics,
                        const IDateTimeProvider& clock, Shell& shell)
      : manager_(manager),
        centre_(centre),
        desktop_(desktop),
        options_(options),
        pauses_(pauses),
        analytics_(analytics),
        clock_(clock),
        shell_(shell) {}

  void Initialize();

 private:
  void HandlePause(bool isPaused);

  LocalNotificationManager& manager_;
  NotificationCentre& centre_;
  IDesktopNotices& desktop_;
  IGameSettingsModel& options_;
  IApplicationPauseNotifier& pauses_;
  IAnalyticsManager& analytics_;
  const IDateTimeProvider& clock_;
  Shell& shell_;
  Subscriptions subscriptions_;
};
