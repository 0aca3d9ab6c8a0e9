/*
 * Connects push messages and installation tokens to the platform's services. For messaging, the
 * module start only fetches the service; the game's own Initialize() subscribes and starts it. An
 * opened message is then reported to the analytics by its id.
 */
#include "online/firebase_messaging.h"

#include <strings.h>

#include "base/log.h"
#include "online/analytics.h"
#include "platform/services/backend_app.h"
#include "platform/services/messaging_service.h"

void FirebaseMessaging::Initialize(BackendApp& app) { service_ = &app.Get<IMessagingService>(); }

IMessagingService& FirebaseMessaging::Service() const {
  if (!service_) throw InvalidOperationError("Firebase messaging not initialized.");
  return *service_;
}

void FirebaseMessaging::Initialize() {
  IMessagingService& service = Service();
  // Drops earlier subscriptions, so that a second call does not handle each message twice.
  subscriptions_.Drop();
  subscriptions_ += service.OnTokenReceived.Subscribe(
      [](const std::string&) { LogInfo("Received a registration token"); });
  subscriptions_ += service.OnMessageReceived.Subscribe(
      [this](const PushMessage& message) { HandleMessage(message); });
  // Comes after the subscriptions, so that nothing raised by the start is missed.
  service.Start(tokenRegistrationOnInit_);
}

Task<std::string> FirebaseMessaging::GetTokenAsync() { return Service().GetToken(); }

void FirebaseMessaging::HandleMessage(const PushMessage& message) {
  if (!message.isNotificationOpened) return;
  const std::string* isLocal = message.data.Find("isLocal");
  // Local notifications are not counted as opened pushes; True and true both match.
  if (isLocal && strcasecmp(isLocal->c_str(), "true") == 0) return;
  if (const std::string* id = message.data.Find("id")) return analytics_.OpenPushNotification(*id);
  LogError("Push notification opened but no ID was found.");
}

void FirebaseInstallations::Initialize(BackendApp& app) {
  try {
    service_ = &app.Get<IInstallationsService>();
  } catch (...) {
    LogError("Failed to create firebase Installations");
    throw;
  }
}

Task<std::string> FirebaseInstallations::GetTokenAsync() {
  // Thrown at the call itself, not from the task, as this is no coroutine.
  if (!service_) throw InvalidOperationError("Firebase installations not initialized.");
  return service_->GetToken();
}
