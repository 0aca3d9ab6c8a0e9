/*
 * Declares the push message and installation modules together with the interfaces that the game
 * sees. Both get their service from the backend app and throw when a token is asked for earlier.
 */
#pragma once

#include <string>

#include "base/event.h"
#include "base/task.h"
#include "platform/services/firebase_module.h"

class IFirebaseMessagingAnalytics;
class IInstallationsService;
class IMessagingService;
struct PushMessage;

class IFirebaseMessaging {
 public:
  virtual ~IFirebaseMessaging() = default;
  // Must follow the module's Initialize(BackendApp&), else it throws. It may be called again.
  virtual void Initialize() = 0;
  virtual Task<std::string> GetTokenAsync() = 0;
};

// Starts to listen only when the game asks for push messages, not with the other modules.
class FirebaseMessaging : public IFirebaseMessaging, public IFirebaseModule {
 public:
  FirebaseMessaging(IFirebaseMessagingAnalytics& analytics, bool tokenRegistrationOnInit)
      : analytics_(analytics), tokenRegistrationOnInit_(tokenRegistrationOnInit) {}

  void Initialize(BackendApp& app) override;
  void Initialize() override;
  Task<std::string> GetTokenAsync() override;

 private:
  IMessagingService& Service() const;  // throws before there is one
  void HandleMessage(const PushMessage& message);

  IFirebaseMessagingAnalytics& analytics_;
  // Handed to the service when it is started, not when the module is initialised.
  const bool tokenRegistrationOnInit_;
  IMessagingService* service_ = nullptr;
  // Their callbacks hold this object's address. As the last member they are destroyed first, while
  // the rest is still whole.
  Subscriptions subscriptions_;
};

class IFirebaseInstallations {
 public:
  virtual ~IFirebaseInstallations() = default;
  virtual Task<std::string> GetTokenAsync() = 0;
};

class FirebaseInstallations : public IFirebaseInstallations, public IFirebaseModule {
 public:
  void Initialize(BackendApp& app) override;
  Task<std::string> GetTokenAsync() override;

 private:
  IInstallationsService* service_ = nullptr;
};
