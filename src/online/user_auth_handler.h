#pragma once

#include <vector>

#include "base/event.h"
#include "base/task_runner.h"
#include "online/auth_types.h"
#include "online/task_order.h"

class IConnectionVerifier;
class IDevicePlatformAuthHandler;
class IFirebaseAuth;
class IFirebaseManager;

class IUserAuthHandler {
 public:
  virtual ~IUserAuthHandler() = default;
  virtual IDevicePlatformAuthHandler& PlatformAuth() = 0;
  // Signs in on the platform, then to the backend; a platform chosen while the backend is signed in
  // is linked to its account.
  virtual Task<bool> LoginSocial(AuthPlatform auth, bool forceAccountLink) = 0;
  virtual Task<> UnlinkPlatform(AuthPlatform platform) = 0;
  virtual std::vector<AuthPlatform> AvailablePlatforms() const = 0;
  virtual Task<std::vector<AuthPlatform>> FirebaseConnectedPlatforms() = 0;
};

// Keeps the player signed in: when the network returns, when the backend drops him, and once a
// minute it looks whether there is something to do.
class UserAuthHandler : public IUserAuthHandler {
 public:
  UserAuthHandler(IConnectionVerifier& connectionVerifier, ITaskRunner& taskRunner,
                  IFirebaseManager& firebaseManager, IDevicePlatformAuthHandler& platformAuth);

  IDevicePlatformAuthHandler& PlatformAuth() override { return platformAuth_; }
  Task<bool> LoginSocial(AuthPlatform auth, bool forceAccountLink) override;
  Task<> UnlinkPlatform(AuthPlatform platform) override;
  std::vector<AuthPlatform> AvailablePlatforms() const override;
  Task<std::vector<AuthPlatform>> FirebaseConnectedPlatforms() override;

 private:
  Task<bool> Login(AuthPlatform auth);
  Task<bool> LinkAccounts();
  Task<> EvaluateConnection();
  Task<> KeepAlive();
  Task<> EvaluateAfter(double seconds);
  void OnConnectionStatusChanged(bool isConnected);
  void HandleFirebaseAuthStateChange(AuthState state);

  IConnectionVerifier& connectionVerifier_;
  ITaskRunner& taskRunner_;
  IFirebaseAuth& firebaseAuth_;
  IDevicePlatformAuthHandler& platformAuth_;

  // Whoever asked may be gone: half a login would leave the player between two accounts.
  std::vector<Task<bool>> logins_;
  TaskLoop evaluation_;
  Task<> keepAlive_;
  Task<> nextTry_;  // while it waits nobody else tries
  double pause_ = 0;
  Subscriptions subscriptions_;
};
