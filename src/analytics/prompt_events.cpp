/*
 * Sends small Firebase events about notifications and about the player's answers to popups. None
 * of them reads the play statistics, so they can be sent before a game is loaded.
 */
#include "analytics/prompt_events.h"

#include "analytics/analytics.h"

// A notification opened at 09:00 local time is sent as the timestamp of 09:00 UTC, which differs
// from the real moment by the player's offset.
void PromptEvents::OpenLocalNotification(IAnalyticsManager& analytics, int type,
                                         DateTime localTime) {
  // Counted as if it were UTC.
  analytics.SendEvent("open_local_notification", Sinks::Firebase,
                      AnalyticsParameters{{"notification_id", type},
                                          {"local_timestamp", ToUnixTimestamp(localTime)}});
}

void PromptEvents::NotificationsEnabledIOS(IAnalyticsManager& analytics) {
  analytics.SendEvent("notifications_enabled", Sinks::Firebase);
}

// The answer is in the event name, and there are no parameters; the two popups below do the same.
void PromptEvents::NotificationPopup(IAnalyticsManager& analytics, bool isAccepted) {
  analytics.SendEvent(isAccepted ? "notification_popup_yes" : "notification_popup_no",
                      Sinks::Firebase);
}

void PromptEvents::ReviewPopup(IAnalyticsManager& analytics, bool isAccepted) {
  analytics.SendEvent(isAccepted ? "review_popup_yes" : "review_popup_no", Sinks::Firebase);
}

void PromptEvents::FeedbackPopup(IAnalyticsManager& analytics, bool isAccepted) {
  analytics.SendEvent(isAccepted ? "feedback_popup_yes" : "feedback_popup_no", Sinks::Firebase);
}
