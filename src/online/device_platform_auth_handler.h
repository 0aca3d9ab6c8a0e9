/*
 * Offers sign-in with the platform accounts of a device, as an interface and its implementation.
 * Callers choose a platform once with LoginWithAuthPlatform; SignIn, State and GetAuthTokenAsync
 * then refer to the one that succeeded last. The anonymous token can be had beside it, without
 * signing in anew.
 */
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "online/auth_types.h"
#include "online/authenticators.h"
#include "online/task_order.h"

class FirebaseAuthHandler;
class IConnectionVerifier;
class IFirebaseManager;

class IDevicePlatformAuthHandler : public ISocialAuthProvider {
 public:
  // False when the sign-in failed, another is under way or the platform has no authenticator.
  // Counts as the player's own request, so it is tried without a connection, too.
  virtual Task<bool> LoginWithAuthPlatform(AuthPlatform auth) = 0;
  virtual std::vector<AuthPlatform> GetAvailablePlatforms() const = 0;
  virtual Task<std::optional<FirebaseAuthToken>> GetAnonymTokenAsync() = 0;
};

// Signs the player in on this device, on one platform at a time.
class DevicePlatformAuthHandler : public IDevicePlatformAuthHandler {
 public:
  DevicePlatformAuthHandler(IConnectionVerifier& connectionVerifier,
                            IFirebaseManager& firebaseManager, DeviceAccount& deviceAccount,
                            IFirebaseAuthenticatorAnalytics& analytics);

  AuthPlatform Platform() const override;
  AuthState State() const override { return state_; }
  bool AutoSignIn() const override { return autoSignIn_; }
  Task<std::optional<FirebaseAuthToken>> GetAuthTokenAsync() override;
  Task<bool> SignIn(bool userRequested) override;
  Task<> SignOut(bool userRequested) override;

  Task<bool> LoginWithAuthPlatform(AuthPlatform auth) override;
  std::vector<AuthPlatform> GetAvailablePlatforms() const override;
  Task<std::optional<FirebaseAuthToken>> GetAnonymTokenAsync() override;

  static constexpr bool GetFirstAutoLoginBehavior() { return true; }

 private:
  IAuthenticator* GetOrCreateAuthenticator(AuthPlatform platform);  // null: none for this platform
  Task<bool> SignInWith(IAuthenticator* authenticator, bool userRequested);
  Task<bool> Authenticate(IAuthenticator& authenticator);

  // These four are only referred to and must outlive the handler.
  IConnectionVerifier& connectionVerifier_;
  FirebaseAuthHandler& firebaseAuth_;
  DeviceAccount& deviceAccount_;
  IFirebaseAuthenticatorAnalytics& analytics_;

  // Owns what authenticator_ points to, so the entry of the current platform must stay in the map.
  std::map<AuthPlatform, std::unique_ptr<IAuthenticator>> authenticators_;
  IAuthenticator* authenticator_ = nullptr;  // the last that signed the player in
  // Connecting only while SignInWith runs, which always replaces it at the end.
  AuthState state_ = AuthState::Disconnected;
  bool autoSignIn_ = false;  // the player asked to be signed in
  // Held by sign-in and sign-out for their whole duration.
  const std::shared_ptr<TaskLock> operations_ = TaskLock::Make();
};
