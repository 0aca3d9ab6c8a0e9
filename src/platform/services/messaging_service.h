#pragma once

#include <string>

#include "base/event.h"
#include "base/ordered_map.h"
#include "base/task.h"

class BackendApp;

// Knows this installation of the game.
class IInstallationsService {
 public:
  virtual ~IInstallationsService() = default;
  virtual Task<std::string> GetToken() = 0;
};

struct PushMessage {
  OrderedMap<std::string, std::string> data;
  bool isNotificationOpened = false;  // the player tapped it
};

// Messages that the backend pushes to this installation.
class IMessagingService {
 public:
  virtual ~IMessagingService() = default;
  virtual void Start(bool registersToken) = 0;
  virtual Task<std::string> GetToken() = 0;

  Event<std::string> OnTokenReceived;
  Event<PushMessage> OnMessageReceived;
};

// A secret that the backend gives out once for each client.
class LocalClientToken {
 public:
  explicit LocalClientToken(BackendApp& app) : app_(app) {}
  Task<std::string> Get();

 private:
  BackendApp& app_;
  std::string token_;
};

class LocalInstallations : public IInstallationsService {
 public:
  explicit LocalInstallations(BackendApp& app) : token_(app) {}
  Task<std::string> GetToken() override { return token_.Get(); }

 private:
  LocalClientToken token_;
};

// A folder sends nothing by itself: whoever opens a notification raises the message.
class LocalMessaging : public IMessagingService {
 public:
  explicit LocalMessaging(BackendApp& app) : token_(app) {}
  void Start(bool registersToken) override;
  Task<std::string> GetToken() override { return token_.Get(); }

 private:
  Task<> Register();

  LocalClientToken token_;
  Task<> registration_;
};
