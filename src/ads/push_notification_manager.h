#pragma once

#include "online/firebase_manager.h"
#include "online/firebase_messaging.h"

// Starts the messages that the backend pushes; not before the player may be reminded.
class PushNotificationManager {
 public:
  explicit PushNotificationManager(const IFirebaseManager& backend) : backend_(backend) {}
  void Initialize() { backend_.Notifications().Initialize(); }

 private:
  const IFirebaseManager& backend_;
};
