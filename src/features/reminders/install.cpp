/*
 * Sets up the reminders: their settings with the services, the follower of the player for the
 * session, and the kinds of notification for the map.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "features/reminders/game_local_notification.h"
#include "features/reminders/live_ops_event_notification_helper.h"
#include "features/reminders/local_notification_factory.h"

namespace {

void InstallReminders(Scope& session) {
  session.Add<GameLocalNotification>();
  session.Get<Starts>().Add<GameLocalNotification>();
}

void InstallKinds(Scope& map) {
  map.Add<LiveOpsEventNotificationHelper>();
  map.Add<LocalNotificationFactory>();
  // The manager isn't added here, so a start step hands it the notifications that the map's
  // factory creates.
  map.Get<Starts>().Add<ILocalNotificationManager>([](Scope& scope) {
    scope.Get<LocalNotificationManager>().Initialize(
        scope.Get<LocalNotificationFactory>().CreateAll());
  });
}

}  // namespace

Feature RemindersDoor() {
  return {.services = AddSettings<RemoteLocalNotificationSettings>,
          .session = InstallReminders,
          .mapModels = InstallKinds};
}
