#pragma once

#include "base/event.h"

class IAnalyticsManager;
class IApplicationPauseNotifier;
class IDateTimeProvider;
class IDesktopNotices;
class IGameSettingsModel;
class INotificationPermissionRequestModel;
class LocalNotificationManager;
class NotificationCentre;
class Shell;

// Follows the player: whether he wants reminders, when he leaves, and which one has brought him
// back. Who switches them on allows them, and who allows them switches them on.
class GameLocalNotification {
 public:
  GameLocalNotification(LocalNotificationManager& manager, NotificationCentre& centre,
                        INotificationPermissionRequestModel& permission, IDesktopNotices& desktop,
                        IGameSettingsModel& options, IApplicationPauseNotifier& pauses,
                        IAnalyticsManager& analytics, const IDateTimeProvider& clock, Shell& shell)
      : manager_(manager),
        centre_(centre),
        permission_(permission),
        desktop_(desktop),
        options_(options),
        pauses_(pauses),
        analytics_(analytics),
        clock_(clock),
        shell_(shell) {}

  void Initialize();

 private:
  void HandleOption(bool isActive);
  void HandlePause(bool isPaused);

  LocalNotificationManager& manager_;
  NotificationCentre& centre_;
  INotificationPermissionRequestModel& permission_;
  IDesktopNotices& desktop_;
  IGameSettingsModel& options_;
  IApplicationPauseNotifier& pauses_;
  IAnalyticsManager& analytics_;
  const IDateTimeProvider& clock_;
  Shell& shell_;
  Subscriptions subscriptions_;
};
