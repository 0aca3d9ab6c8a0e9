/*
 * Signs the player in through one authenticator per platform, made on first use and kept for
 * later. LoginWithAuthPlatform picks one by platform and SignIn repeats the last that worked; both
 * go through SignInWith, which holds the operations_ lock, and Authenticate. Only a success
 * changes authenticator_, which then answers for the platform and its tokens.
 */
#include "online/device_platform_auth_handler.h"

#include "base/log.h"
#include "online/auth_remote_functions.h"
#include "online/firebase_auth_handler.h"
#include "online/firebase_manager.h"
#include "toolkit/connection_verifier.h"

DevicePlatformAuthHandler::DevicePlatformAuthHandler(IConnectionVerifier& connectionVerifier,
                                                     IFirebaseManager& firebaseManager,
                                                     DeviceAccount& deviceAccount,
                                                     IFirebaseAuthenticatorAnalytics& analytics)
    : connectionVerifier_(connectionVerifier),
      firebaseAuth_(firebaseManager.GetModule<FirebaseAuthHandler>()),
      deviceAccount_(deviceAccount),
      analytics_(analytics) {}

AuthPlatform DevicePlatformAuthHandler::Platform() const {
  return authenticator_ ? authenticator_->Platform() : AuthPlatform::None;
}

Task<std::optional<FirebaseAuthToken>> DevicePlatformAuthHandler::GetAuthTokenAsync() {
  // Thrown by the call itself and not through the task, as this is no coroutine.
  if (!authenticator_) throw InvalidOperationError("nobody is signed in on this device");
  return authenticator_->GetAuthTokenAsync();
}

Task<std::optional<FirebaseAuthToken>> DevicePlatformAuthHandler::GetAnonymTokenAsync() {
  // Leaves authenticator_ alone, so asking for this token does not change the platform the player
  // is signed in with.
  return GetOrCreateAuthenticator(AuthPlatform::Anonym)->GetAuthTokenAsync();
}

std::vector<AuthPlatform> DevicePlatformAuthHandler::GetAvailablePlatforms() const {
  return {AuthPlatform::PlayGames};
}

Task<bool> DevicePlatformAuthHandler::LoginWithAuthPlatform(AuthPlatform auth) {
  return SignInWith(GetOrCreateAuthenticator(auth), true);
}

Task<bool> DevicePlatformAuthHandler::SignIn(bool userRequested) {
  return SignInWith(authenticator_, userRequested);
}

Task<bool> DevicePlatformAuthHandler::SignInWith(IAuthenticator* authenticator,
                                                 bool userRequested) {
  // Checked before the lock, so a second request during a sign-in fails at once and does not queue
  // up behind it.
  if (state_ == AuthState::Connecting) co_return false;
  const TaskLock::Turn turn = co_await TaskLock::Enter(operations_);
  if (!userRequested && !connectionVerifier_.HasConnection()) {
    LogInfo("Fail to log in. Internet not reachable");
    co_return false;
  }
  if (userRequested) autoSignIn_ = true;

  const AuthState previous = state_;
  bool isSignedIn = false;
  try {
    // Null comes from a platform without an authenticator, or from SignIn before any success. It
    // ends as a logged failure and a false result, not as an exception for the caller.
    if (!authenticator) throw InvalidOperationError("nobody signs in on this platform");
    isSignedIn = co_await Authenticate(*authenticator);
  } catch (...) {
    LogError("Error authenticating social. Social: DevicePlatformAuthHandler");
    LogException(std::current_exception(), "platform sign-in");
  }
  if (isSignedIn) authenticator_ = authenticator;
  // A failure restores the earlier state: whoever is connected through Play Games and fails with
  // another platform stays connected there. If Connecting were left standing, the check at the top
  // would refuse all later sign-ins.
  state_ = isSignedIn ? AuthState::Connected : previous;
  // Any failed attempt ends the automatic sign-in, also one the player did not ask for. Giving up
  // early for lack of a connection leaves it as it was.
  if (!isSignedIn) autoSignIn_ = false;
  co_return isSignedIn;
}

Task<bool> DevicePlatformAuthHandler::Authenticate(IAuthenticator& authenticator) {
  state_ = AuthState::Connecting;
  if (authenticator.Authenticated()) co_return true;
  const AuthenticationResponse response = co_await authenticator.SignInAsync();
  if (!response.success) {
    LogWarning(
        "DevicePlatformAuthHandler: Failed to log in. Social Platform: {}Authenticator, Message: "
        "{}",
        NameOf(authenticator.Platform()), response.message);
  }
  co_return response.success;
}

Task<> DevicePlatformAuthHandler::SignOut(bool userRequested) {
  // Waits for a running sign-in to end, so the two never interleave.
  const TaskLock::Turn turn = co_await TaskLock::Enter(operations_);
  if (userRequested) autoSignIn_ = false;
  // Signs out of all platforms used so far, not just the current one.
  for (const auto& [platform, authenticator] : authenticators_) authenticator->SignOut();
}

IAuthenticator* DevicePlatformAuthHandler::GetOrCreateAuthenticator(AuthPlatform platform) {
  // Creates an empty slot when the platform is new; the cases below fill it.
  std::unique_ptr<IAuthenticator>& authenticator = authenticators_[platform];
  // The backend's services are handed over each time: there may have been none before.
  switch (platform) {
    case AuthPlatform::Anonym: {
      if (!authenticator) authenticator = std::make_unique<AnonymAuthenticator>(deviceAccount_);
      static_cast<AnonymAuthenticator&>(*authenticator)
          .SetAuthDependency(firebaseAuth_.AuthModule());
      break;
    }
    case AuthPlatform::LegacyAnonym:
      if (!authenticator) {
        authenticator = std::make_unique<LegacyAnonymAuthenticator>(
            deviceAccount_, firebaseAuth_.RemoteFunctions());
      }
      break;
    case AuthPlatform::PlayGames:
      if (!authenticator) authenticator = std::make_unique<PlayGamesAuthenticator>(analytics_);
      static_cast<PlayGamesAuthenticator&>(*authenticator)
          .SetPlatformDependency(firebaseAuth_.PlatformModule());
      break;
    default:
      // Removes the empty slot again, since SignOut calls every entry without checking for null.
      // The reference is dead after this, hence the plain nullptr.
      authenticators_.erase(platform);
      return nullptr;
  }
  return authenticator.get();
}
