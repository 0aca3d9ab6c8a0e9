#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "online/auth_types.h"
#include "online/task_order.h"
#include "platform/services/firebase_module.h"

class AuthRemoteFunctions;
class DeviceAccount;
class IConnectionVerifier;
class IDateTimeProvider;
class IFirebaseManagerAnalytics;
class IPlatformGames;

// Codes are good for one use, so linking asks for a new one each time.
using CredentialPromise = std::function<Task<AuthCredential>()>;

class IFirebaseAuth {
 public:
  virtual ~IFirebaseAuth() = default;
  virtual const std::string& FirebaseId() const = 0;  // of the signed-in user, or ""
  virtual AuthState State() const = 0;
  virtual std::optional<BackendUser> SignedInUser() const = 0;

  virtual Task<bool> SignInAsync(ISocialAuthProvider& authProvider) = 0;
  virtual Task<> SignOut() = 0;

  // Adds a way to sign in to the signed-in account. When it already leads to another account, the
  // device moves there.
  virtual Task<bool> LinkCredentials(AuthCredential credentialToLink,
                                     CredentialPromise anonymTokenPromise,
                                     CredentialPromise socialTokenPromise) = 0;
  virtual Task<> UnlinkProvider(std::string providerId) = 0;
  virtual Task<std::vector<std::string>> GetConnectedProviders(std::string userMail) = 0;

  // The new state. `Connected` comes again when the account has become another one.
  Event<AuthState> OnAuthStateChange;
};

class FirebaseAuthHandler : public IFirebaseAuth, public IFirebaseModule {
 public:
  FirebaseAuthHandler(IConnectionVerifier& connectionVerifier, IFirebaseManagerAnalytics& analytics,
                      AuthRemoteFunctions& remoteFunctions, DeviceAccount& deviceAccount,
                      const IDateTimeProvider& clock);

  void Initialize(BackendApp& app) override;
  IAuthService* AuthModule() const { return auth_; }  // null before there is a backend
  IPlatformGames* PlatformModule() const { return platform_; }
  AuthRemoteFunctions& RemoteFunctions() const { return remoteFunctions_; }

  const std::string& FirebaseId() const override { return userId_; }
  AuthState State() const override { return state_; }
  std::optional<BackendUser> SignedInUser() const override;
  Task<bool> SignInAsync(ISocialAuthProvider& authProvider) override;
  Task<> SignOut() override;
  Task<bool> LinkCredentials(AuthCredential credentialToLink, CredentialPromise anonymTokenPromise,
                             CredentialPromise socialTokenPromise) override;
  Task<> UnlinkProvider(std::string providerId) override;
  Task<std::vector<std::string>> GetConnectedProviders(std::string userMail) override;

 private:
  void SetState(AuthState state);
  void AuthStateChanged();
  IAuthService& Auth() const;  // throws before there is a backend

  Task<bool> AuthenticateWithFirebaseAsync(ISocialAuthProvider& authProvider);
  Task<> SignInWith(FirebaseAuthToken token);

  Task<> MoveToOtherAccount(CredentialPromise anonym, CredentialPromise social);
  Task<> TakeOverAccount(CredentialPromise anonym, CredentialPromise social);
  Task<bool> SignInIfThere(AuthCredential credential);
  Task<std::string> RetireAccount();

  IConnectionVerifier& connectionVerifier_;
  IFirebaseManagerAnalytics& analytics_;
  AuthRemoteFunctions& remoteFunctions_;
  DeviceAccount& deviceAccount_;
  const IDateTimeProvider& clock_;

  IAuthService* auth_ = nullptr;
  IPlatformGames* platform_ = nullptr;
  AuthState state_ = AuthState::Disconnected;
  std::string userId_;
  const std::shared_ptr<TaskLock> operations_ = TaskLock::Make();
  Subscriptions subscriptions_;
};
