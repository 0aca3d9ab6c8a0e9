#pragma once

#include "online/firebase_manager.h"
#include "online/firebase_messaging.h"

// Starts the messages that the backend pushes; not before the player may be reminded.
class PushNotificationManager {
 public:
  explicit PushNotificationManager(const IFirebaseManager& backend) : backend_(backend) {}
  void Initialize() {
    if (backend_.Available()) return backend_.Notifications().Initialize();
    start_ = backend_.OnFirebaseDependenciesResult.Subscribe([this](DependencyStatus) {
      if (backend_.Available()) backend_.Notifications().Initialize();
    });
  }

 private:
  const IFirebaseManager& backend_;
  Subscription start_;  // waits for the backend
};
