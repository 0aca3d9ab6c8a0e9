#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "ads/local_notification_manager.h"
#include "ads/notification_permission_request.h"
#include "ads/reminders/local_notification_scheduler.h"

class IDateTimeProvider;
class NotificationCentre;
class PushNotificationManager;

// What one kind of reminder wants to say.
struct LocalNotificationInstance {
  int id = -1;
  std::string title;
  std::string body;
  TimeSpan timeToNotify;                // from now; below zero: it is too late
  std::optional<TimeSpan> isOver = {};  // from now; later than that it would be about nothing
};
// Each is asked again whenever the player leaves.
using LocalNotifiable = std::function<std::vector<LocalNotificationInstance>()>;

// Plans the reminders anew each time the player leaves.
class LocalNotificationManager : public ILocalNotificationManager {
 public:
  LocalNotificationManager(NotificationCentre& centre, PushNotificationManager& pushes,
                           const IDateTimeProvider& clock)
      : centre_(centre), pushes_(pushes), clock_(clock) {}

  void Initialize(std::vector<LocalNotifiable> kinds);  // those of the map that is played now
  void SetNotificationActive(bool isActive);
  void ScheduleAll() override;

  bool HasPermissions() const override;
  void GrantPermission() override;  // once the player has agreed

  // For who works on reminders.
  bool instantNotifications = false;  // each comes after five seconds
  bool logNotifications = false;

 private:
  void StartPushes();

  NotificationCentre& centre_;
  PushNotificationManager& pushes_;
  const IDateTimeProvider& clock_;
  const LocalNotificationScheduler scheduler_;
  std::optional<std::vector<LocalNotifiable>> kinds_;  // absent: no map has loaded yet
  bool isActive_ = false;
};

// A desktop asks nobody: who agrees in the game has agreed.
class NotificationPermissionRequestModel : public INotificationPermissionRequestModel {
 public:
  explicit NotificationPermissionRequestModel(NotificationCentre& centre) : centre_(centre) {}
  void AskForPermission() override;

 private:
  NotificationCentre& centre_;
};
