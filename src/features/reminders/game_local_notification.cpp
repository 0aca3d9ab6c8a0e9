/*
 * Keeps the reminder option, the permission and the notification manager in step, and passes
 * pauses on to the notification centre. Switching the option on asks for a missing permission, and
 * a granted permission switches the option on.
 */
#include "features/reminders/game_local_notification.h"

#include "ads/notification_permission_request.h"
#include "ads/reminders/local_notifications.h"
#include "ads/reminders/notification_centre.h"
#include "analytics/prompt_events.h"
#include "options/game_settings_model.h"
#include "platform/engine/shell/shell.h"
#include "toolkit/clocks.h"
#include "toolkit/pause_notifier.h"

void GameLocalNotification::Initialize() {
  subscriptions_ +=
      options_.OnNotificationChange.Subscribe([this](bool isActive) { HandleOption(isActive); });
  subscriptions_ += permission_.OnResult.Subscribe([this](bool isGranted) {
    // The check for an active option keeps the two handlers from setting each other off in a
    // circle.
    if (isGranted && !options_.IsNotificationActive()) options_.ToggleNotification(true);
  });
  subscriptions_ += pauses_.OnPause.Subscribe([this](bool isPaused) { HandlePause(isPaused); });
  subscriptions_ += desktop_.OnClicked.Subscribe([this](int) {
    shell_.ComeToFront();
    shell_.SetPaused(false);
  });
  // Set directly and not through HandleOption, so this first step doesn't ask for permission.
  manager_.SetNotificationActive(options_.IsNotificationActive());
}

void GameLocalNotification::HandleOption(bool isActive) {
  manager_.SetNotificationActive(isActive);
  if (isActive && !manager_.HasPermissions()) permission_.AskForPermission();
}

void GameLocalNotification::HandlePause(bool isPaused) {
  centre_.HandlePause(isPaused);
  // Asked only after the centre has handled the pause or the return.
  if (const auto clicked = centre_.LastNotificationId()) {
    PromptEvents::OpenLocalNotification(analytics_, *clicked, clock_.Now());
  }
}
