/*
 * Carries out the logins asked for and restores a sign-in that was lost. A requested login goes
 * through LoginSocial to Login, which either signs in to the backend or links accounts. Apart from
 * that, a returning network, a change of the backend's state and the minute timer all end in a
 * request to evaluation_, whose EvaluateConnection works out from the current states what is
 * missing. pause_ and nextTry_ space out the tries after repeated drops; a connected state or a
 * returning network resets both.
 */
#include "online/user_auth_handler.h"

#include <algorithm>

#include "base/log.h"
#include "online/device_platform_auth_handler.h"
#include "online/firebase_auth_handler.h"
#include "online/firebase_manager.h"
#include "toolkit/connection_verifier.h"

namespace {
constexpr double kKeepAliveSeconds = 60;
constexpr double kLongestPause = 60;  // between two tries to sign in to the backend

// An unknown provider becomes None instead of being left out, so the list in
// FirebaseConnectedPlatforms has one entry for each provider, in the same order.
AuthPlatform ProviderIDToAuthPlatform(const std::string& provider) {
  if (provider == kEmailProvider) return AuthPlatform::Anonym;
  if (provider == kGameServicesProvider) return AuthPlatform::PlayGames;
  if (provider == kGameCenterProvider) return AuthPlatform::GameCenter;
  return AuthPlatform::None;
}

// Turns a missing token, or one without a credential, into an exception, because the callbacks
// given to LinkCredentials have to yield a credential.
Task<AuthCredential> CredentialOf(Task<std::optional<FirebaseAuthToken>> token) {
  const std::optional<FirebaseAuthToken> given = co_await token;
  if (!given || !given->credential) throw InvalidOperationError("there is no credential");
  co_return *given->credential;
}
}  // namespace

UserAuthHandler::UserAuthHandler(IConnectionVerifier& connectionVerifier, ITaskRunner& taskRunner,
                                 IFirebaseManager& firebaseManager,
                                 IDevicePlatformAuthHandler& platformAuth)
    : connectionVerifier_(connectionVerifier),
      taskRunner_(taskRunner),
      firebaseAuth_(firebaseManager.Auth()),
      platformAuth_(platformAuth),
      evaluation_("keeping the player signed in", [this] { return EvaluateConnection(); }) {
  subscriptions_ += firebaseAuth_.OnAuthStateChange.Subscribe(
      [this](AuthState state) { HandleFirebaseAuthStateChange(state); });
  subscriptions_ += connectionVerifier_.OnConnectionStatusChanged.Subscribe(
      [this](bool isConnected) { OnConnectionStatusChanged(isConnected); });
}

Task<bool> UserAuthHandler::LoginSocial(AuthPlatform auth, bool) {
  // The minute timer starts with the first login, not with the object, so it requests nothing
  // before somebody has asked for a sign-in.
  if (!keepAlive_.IsSet()) keepAlive_ = KeepAlive();
  // Finished logins are cleared out here, which keeps logins_ from growing with every call; those
  // still running stay held.
  std::erase_if(logins_, [](const Task<bool>& login) { return login.IsDone(); });
  return logins_.emplace_back(Login(auth));
}

Task<bool> UserAuthHandler::Login(AuthPlatform auth) {
  if (!co_await platformAuth_.LoginWithAuthPlatform(auth)) co_return false;
  // Linking needs a backend account to link to, and the device's own account is never linked. So
  // PlayGames is linked while connected but signed in while disconnected, and Anonym is signed in
  // either way.
  if (firebaseAuth_.State() != AuthState::Connected || auth == AuthPlatform::Anonym) {
    co_return co_await firebaseAuth_.SignInAsync(platformAuth_);
  }
  co_return co_await LinkAccounts();
}

Task<bool> UserAuthHandler::LinkAccounts() {
  const std::optional<FirebaseAuthToken> token = co_await platformAuth_.GetAuthTokenAsync();
  if (!token || !token->credential) {
    LogInfo(
        "[Vanto::Auth] Only `FederatedProviders` are eligible for linking. {} is not one of them",
        NameOf(platformAuth_.Platform()));
    co_return false;
  }
  // The lambdas capture this local reference instead of the handler itself. Each fetches its token
  // only when it is called, not when the link begins.
  IDevicePlatformAuthHandler& platform = platformAuth_;
  const bool isLinked = co_await firebaseAuth_.LinkCredentials(
      *token->credential, [&platform] { return CredentialOf(platform.GetAnonymTokenAsync()); },
      [&platform] { return CredentialOf(platform.GetAuthTokenAsync()); });
  if (isLinked) {
    LogInfo("Accounts Linked");
  } else {
    LogInfo("[Vanto::Auth] There's been an error trying to authenticate");
  }
  co_return isLinked;
}

Task<> UserAuthHandler::UnlinkPlatform(AuthPlatform platform) {
  // Any other platform has no provider to remove here and goes straight on to the check below.
  if (platform == AuthPlatform::PlayGames) {
    co_await firebaseAuth_.UnlinkProvider(kGameServicesProvider);
  } else if (platform == AuthPlatform::GameCenter) {
    co_await firebaseAuth_.UnlinkProvider(kGameCenterProvider);
  }
  // Else the next sign-in would make him another account there.
  if (platformAuth_.Platform() == platform) {
    co_await platformAuth_.LoginWithAuthPlatform(AuthPlatform::Anonym);
  }
}

std::vector<AuthPlatform> UserAuthHandler::AvailablePlatforms() const {
  return platformAuth_.GetAvailablePlatforms();
}

Task<std::vector<AuthPlatform>> UserAuthHandler::FirebaseConnectedPlatforms() {
  const std::optional<BackendUser> user = firebaseAuth_.SignedInUser();
  // User::GameSessionLogin catches this and leaves its flag unset, so the platforms are asked for
  // again later.
  if (!user) throw InvalidOperationError("nobody is signed in");
  const std::vector<std::string> providers =
      co_await firebaseAuth_.GetConnectedProviders(user->email);
  std::vector<AuthPlatform> platforms;
  for (const std::string& provider : providers) {
    platforms.push_back(ProviderIDToAuthPlatform(provider));
  }
  co_return platforms;
}

void UserAuthHandler::OnConnectionStatusChanged(bool isConnected) {
  if (!isConnected) return;
  // The failures counted so far belong to the lost network, so the waiting try is dropped and the
  // pauses start over.
  pause_ = 0;
  nextTry_ = {};
  evaluation_.Request();
}

// A player who was dropped is signed in again at once, then after 1, 2, 4 … 60 seconds.
void UserAuthHandler::HandleFirebaseAuthStateChange(AuthState state) {
  // Connecting is only a step of a running try; counting it as a drop would lengthen the pause.
  if (state == AuthState::Connecting) return;
  nextTry_ = {};
  // This try uses the pause set last time, and the next line prepares the following one. From 0
  // the first drop waits 0 and stores 1, the second waits 1 and stores 2; after 32, 64 is cut to
  // 60.
  const double pause = state == AuthState::Connected ? 0 : pause_;
  pause_ = state == AuthState::Connected ? 0 : std::clamp(2 * pause_, 1.0, kLongestPause);
  if (pause == 0) return evaluation_.Request();
  nextTry_ = EvaluateAfter(pause);
}

Task<> UserAuthHandler::EvaluateAfter(double seconds) {
  co_await taskRunner_.Delay(seconds);
  evaluation_.Request();
}

Task<> UserAuthHandler::KeepAlive() {
  while (true) {
    co_await taskRunner_.Delay(kKeepAliveSeconds);
    // While a delayed try is waiting the timer stays out of it, otherwise it would cut the pause
    // short.
    if (!nextTry_.IsSet() || nextTry_.IsDone()) evaluation_.Request();
  }
}

Task<> UserAuthHandler::EvaluateConnection() {
  if (firebaseAuth_.State() == AuthState::Connecting ||
      platformAuth_.State() == AuthState::Connecting || !connectionVerifier_.HasConnection()) {
    co_return;
  }
  // The platform comes first because the backend sign-in below requires it to be authenticated.
  // Both states are read anew after the wait, so one run can do both steps.
  if (!platformAuth_.Authenticated() && platformAuth_.AutoSignIn()) {
    co_await platformAuth_.SignIn(false);
  }
  if (firebaseAuth_.State() == AuthState::Disconnected && platformAuth_.Authenticated()) {
    co_await firebaseAuth_.SignInAsync(platformAuth_);
  }
}
