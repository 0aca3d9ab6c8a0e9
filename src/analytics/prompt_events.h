#pragma once

#include "base/date_time.h"

class IAnalyticsManager;

// What is reported of reminders, and of what the player answers when the game asks for something.
struct PromptEvents {
  // The time is the one on the player's wall.
  static void OpenLocalNotification(IAnalyticsManager& analytics, int type, DateTime localTime);
  static void NotificationsEnabledIOS(IAnalyticsManager& analytics);

  static void NotificationPopup(IAnalyticsManager& analytics, bool isAccepted);
  static void ReviewPopup(IAnalyticsManager& analytics, bool isAccepted);
  static void FeedbackPopup(IAnalyticsManager& analytics, bool isAccepted);
};
