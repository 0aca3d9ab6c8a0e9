/*
 * Keeps the signed-in backend account and its state. Changes come from two sides: SignInAsync and
 * SignOut, which take turns through operations_, and AuthStateChanged, by which the service
 * reports its own. Both settle userId_ before SetState announces Connected or Disconnected, so
 * listeners read the matching FirebaseId. Initialize has to run before a sign-in can succeed.
 */
#include "online/firebase_auth_handler.h"

#include <algorithm>

#include "base/log.h"
#include "online/analytics.h"
#include "online/device_account.h"
#include "platform/services/platform_games.h"
#include "toolkit/clocks.h"
#include "toolkit/connection_verifier.h"

FirebaseAuthHandler::FirebaseAuthHandler(IConnectionVerifier& connectionVerifier,
                                         IFirebaseManagerAnalytics& analytics,
                                         AuthRemoteFunctions& remoteFunctions,
                                         DeviceAccount& deviceAccount,
                                         const IDateTimeProvider& clock)
    : connectionVerifier_(connectionVerifier),
      analytics_(analytics),
      remoteFunctions_(remoteFunctions),
      deviceAccount_(deviceAccount),
      clock_(clock) {}

void FirebaseAuthHandler::Initialize(BackendApp& app) {
  platform_ = &app.Get<IPlatformGames>();
  try {
    // If the service is not to be had, auth_ stays null: SignInAsync then returns false and Auth
    // throws. platform_ is already set by then.
    auth_ = &app.Get<IAuthService>();
    subscriptions_ += auth_->OnStateChanged.Subscribe([this] { AuthStateChanged(); });
  } catch (const BackendError& error) {
    LogError("Failed to get firebase auth");
    analytics_.SendFirebaseError(error.code);
  }
}

IAuthService& FirebaseAuthHandler::Auth() const {
  if (!auth_) throw InvalidOperationError("Firebase not initialized");
  return *auth_;
}

std::optional<BackendUser> FirebaseAuthHandler::SignedInUser() const {
  // Without an id, Auth is not called, so this gives an empty answer and does not throw before
  // there is a backend.
  return userId_.empty() ? std::nullopt : Auth().CurrentUser();
}

void FirebaseAuthHandler::SetState(AuthState state) {
  // Listeners hear only of real changes, however often a state is reported.
  if (state == state_) return;
  state_ = state;
  LogInfo("[VANTO::AUTH]Auth State Changed {}", NameOf(state));
  OnAuthStateChange.Raise(state);
}

void FirebaseAuthHandler::AuthStateChanged() {
  const std::optional<BackendUser>& user = auth_->CurrentUser();
  const std::string id = user ? user->userId : "";
  // Reports about the user already known end here. Signed out twice is the same case, with two
  // empty ids.
  if (id == userId_) return;
  if (user) {
    userId_ = id;
    LogInfo("User signed in successfully: {} ({})", user->displayName, id);
    return SetState(AuthState::Connected);
  }
  LogInfo("Signed out {}", userId_);
  userId_.clear();
  SetState(AuthState::Disconnected);
}

Task<bool> FirebaseAuthHandler::SignInAsync(ISocialAuthProvider& authProvider) {
  if (!auth_) {
    LogError("Firebase not initialized");
    co_return false;
  }
  if (!authProvider.Authenticated()) {
    LogError("Platform {} not authenticated", NameOf(authProvider.Platform()));
    co_return false;
  }
  // Nothing has been touched yet, so without a connection the earlier state and user remain.
  if (!connectionVerifier_.HasConnection()) co_return false;

  const TaskLock::Turn turn = co_await TaskLock::Enter(operations_);
  const bool isSignedIn = co_await AuthenticateWithFirebaseAsync(authProvider);
  if (!isSignedIn) userId_.clear();
  SetState(isSignedIn ? AuthState::Connected : AuthState::Disconnected);
  co_return isSignedIn;
}

Task<bool> FirebaseAuthHandler::AuthenticateWithFirebaseAsync(ISocialAuthProvider& authProvider) {
  SetState(AuthState::Connecting);
  try {
    const std::optional<FirebaseAuthToken> token = co_await authProvider.GetAuthTokenAsync();
    // SetState(Connecting) came first, so Connected here means that the state changed while the
    // token was awaited. The token is then not used.
    if (state_ != AuthState::Connected) {
      // Either a credential or a custom token will do; SignInWith prefers the credential.
      if (!token || (!token->credential && token->customAuthToken.empty())) {
        LogError("Failed to get Auth Token");
        co_return false;
      }
      co_await SignInWith(*token);
    }
    userId_ = auth_->CurrentUser()->userId;
    co_return true;
  } catch (const BackendError& error) {
    LogError("FirebaseException authenticating with Firebase. ErrorCode: {}", error.code);
    LogError("FirebaseException authenticating with Firebase. Message: {}", error.what());
  } catch (...) {
    LogError("Error authenticating with Firebase. Token: FirebaseAuthToken");
    LogException(std::current_exception(), "sign-in");
  }
  // The errors end here as false, and SignInAsync turns that into Disconnected and an empty id.
  co_return false;
}

Task<> FirebaseAuthHandler::SignInWith(FirebaseAuthToken token) {
  if (token.credential) {
    co_await auth_->SignIn(*token.credential);
  } else {
    co_await auth_->SignInWithCustomToken(token.customAuthToken);
  }
}

Task<> FirebaseAuthHandler::SignOut() {
  const TaskLock::Turn turn = co_await TaskLock::Enter(operations_);
  // Cleared first, so a report of the sign-out from the service finds nothing new and Disconnected
  // is raised once. This works without a backend, too.
  userId_.clear();
  if (auth_) auth_->SignOut();
  SetState(AuthState::Disconnected);
}

Task<> FirebaseAuthHandler::UnlinkProvider(std::string providerId) {
  const std::optional<BackendUser> user = SignedInUser();
  if (!user) throw InvalidOperationError("nobody is signed in");
  // A provider that is not linked counts as done, so repeating the call does no harm.
  if (std::ranges::find(user->providers, providerId) == user->providers.end()) co_return;
  co_await auth_->Unlink(providerId);
}

Task<std::vector<std::string>> FirebaseAuthHandler::GetConnectedProviders(std::string userMail) {
  // Before there is a backend, Auth throws out of the call itself, not through the returned task.
  return Auth().ProvidersOf(std::move(userMail));
}
