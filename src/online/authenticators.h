/*
 * Gives the game one interface for signing in on different platforms, with three implementations
 * of it. SignInAsync and GetAuthTokenAsync do their work as tasks, while Authenticated and
 * Platform answer at once. The two classes for the device's own accounts share a DeviceAccount by
 * reference and remember the sign-in in a flag, which SignOut clears.
 */
#pragma once

#include <string>

#include "online/auth_types.h"

class DeviceAccount;
class IAuthRemoteFunctions;
class IFirebaseAuthenticatorAnalytics;
class IPlatformGames;

struct AuthenticationResponse {
  bool success = false;
  std::string message;
  bool userCancelled = false;
};

// Signs the player in on one platform and vouches for him to the backend.
class IAuthenticator {
 public:
  virtual ~IAuthenticator() = default;
  virtual bool Authenticated() const = 0;
  virtual AuthPlatform Platform() const = 0;
  virtual Task<AuthenticationResponse> SignInAsync() = 0;
  // The optional lets an implementation answer that it has no token, without throwing.
  virtual Task<std::optional<FirebaseAuthToken>> GetAuthTokenAsync() = 0;
  virtual void SignOut() = 0;  // only until the next SignInAsync
};

// The device's own account, made on first use.
class AnonymAuthenticator : public IAuthenticator {
 public:
  // Only a reference is kept, so the account has to outlive this object. The auth service comes
  // later through SetAuthDependency, and until then auth_ is null.
  explicit AnonymAuthenticator(DeviceAccount& account) : account_(account) {}
  void SetAuthDependency(IAuthService* auth) { auth_ = auth; }

  bool Authenticated() const override { return isAuthenticated_; }
  AuthPlatform Platform() const override { return AuthPlatform::Anonym; }
  Task<AuthenticationResponse> SignInAsync() override;
  Task<std::optional<FirebaseAuthToken>> GetAuthTokenAsync() override;
  // Clears the flag alone: hasAccount_ keeps its value, so what is known of the account outlasts a
  // sign-out.
  void SignOut() override { isAuthenticated_ = false; }

 private:
  Task<> TryCreateAccountForEmail();

  DeviceAccount& account_;
  IAuthService* auth_ = nullptr;
  bool hasAccount_ = false;  // known for sure
  bool isAuthenticated_ = false;
};

// The device's older account, for which the backend issues a token.
class LegacyAnonymAuthenticator : public IAuthenticator {
 public:
  LegacyAnonymAuthenticator(DeviceAccount& account, IAuthRemoteFunctions& remote)
      : account_(account), remote_(remote) {}

  bool Authenticated() const override { return isAuthenticated_; }
  AuthPlatform Platform() const override { return AuthPlatform::LegacyAnonym; }
  Task<AuthenticationResponse> SignInAsync() override;
  Task<std::optional<FirebaseAuthToken>> GetAuthTokenAsync() override;
  void SignOut() override { isAuthenticated_ = false; }

 private:
  DeviceAccount& account_;
  IAuthRemoteFunctions& remote_;
  bool isAuthenticated_ = false;
};

// The player's account on the platform's game services.
class PlayGamesAuthenticator : public IAuthenticator {
 public:
  explicit PlayGamesAuthenticator(IFirebaseAuthenticatorAnalytics& analytics)
      : analytics_(analytics) {}
  void SetPlatformDependency(IPlatformGames* platform) { platform_ = platform; }

  bool Authenticated() const override;
  AuthPlatform Platform() const override { return AuthPlatform::PlayGames; }
  Task<AuthenticationResponse> SignInAsync() override;
  Task<std::optional<FirebaseAuthToken>> GetAuthTokenAsync() override;
  void SignOut() override { isSignedOut_ = true; }

 private:
  IFirebaseAuthenticatorAnalytics& analytics_;
  // Not owned, and null until SetPlatformDependency has been called.
  IPlatformGames* platform_ = nullptr;
  // Starts as true, the same state that SignOut brings back.
  bool isSignedOut_ = true;
  bool autoLoginFetched_ = false;
};
