/*
 * Signs the player in once the backend's start-up result arrives, and turns raw account states
 * into ones the game can act on. A new state is only noted and its handling requested;
 * HandleNewestState then loads the cloud saves and raises OnFirebaseAuthStateChange last, so
 * listeners find saves_ and firebaseAuthState_ already set. Linking the platform's account runs in
 * a loop of its own, requested after the device sign-in, on settings updates and on a connected
 * state while sessionLoggedIn_ is false.
 */
#include "online/user.h"

#include <algorithm>

#include "base/log.h"
#include "online/cloud/cloud_persistence.h"
#include "online/device_account.h"
#include "online/firebase_auth_handler.h"
#include "online/firebase_manager.h"
#include "online/user_auth_handler.h"

User::User(IFirebaseManager& firebaseManager, IUserAuthHandler& authHandler,
           IGameSessionSettings& gameSessionSettings, const DeviceAccount& deviceAccount,
           CloudSavesFactory cloudSaves)
    : firebaseAuth_(firebaseManager.Auth()),
      authHandler_(authHandler),
      gameSessionSettings_(gameSessionSettings),
      deviceAccount_(deviceAccount),
      cloudSaves_(std::move(cloudSaves)),
      gameSessionLogin_("platform sign-in", [this] { return GameSessionLogin(); }),
      stateHandling_("account state", [this] { return HandleNewestState(); }) {
  subscriptions_ += firebaseAuth_.OnAuthStateChange.Subscribe(
      [this](AuthState state) { OnAuthStateChangeHandler(state); });
  initialization_ = firebaseManager.OnFirebaseDependenciesResult.Subscribe(
      [this](DependencyStatus) { HandleFirebaseInitialization(); });
  // A sign-in that was complete before the subscription above raises no event for it, so the state
  // is fed in by hand.
  if (firebaseAuth_.State() == AuthState::Connected) {
    OnAuthStateChangeHandler(AuthState::Connected);
  }
}

User::~User() {
  if (saves_.cloud) saves_.cloud->Dispose();
}

const std::string& User::FirebaseId() const { return firebaseAuth_.FirebaseId(); }

const std::string& User::UserId() const {
  return FirebaseId().empty() ? deviceAccount_.DeviceUniqueIdentifier() : FirebaseId();
}

std::string User::PlayerId() const {
  const std::optional<BackendUser> user = firebaseAuth_.SignedInUser();
  return user ? user->playerId : "";
}

// Whatever the result: a device that cannot use the backend now may do so later.
void User::HandleFirebaseInitialization() {
  // Cancelled first, so that a later result does not start a second login.
  initialization_.Cancel();
  loginInitialization_ = LoginInitialization();
}

Task<> User::LoginInitialization() {
  try {
    co_await authHandler_.LoginSocial(AuthPlatform::Anonym, false);
  } catch (...) {
    LogException(std::current_exception(), "device sign-in");
  }
  // While social login is off, each settings update requests the login again; GameSessionLogin
  // checks the setting itself and returns if it is still off.
  if (gameSessionSettings_->socialLoginEnabled) {
    gameSessionLogin_.Request();
  } else {
    subscriptions_ +=
        gameSessionSettings_.OnUpdate.Subscribe([this] { gameSessionLogin_.Request(); });
  }
}

Task<> User::GameSessionLogin() {
  if (!gameSessionSettings_->socialLoginEnabled || (isLinkWanted && !isLinkWanted())) co_return;
  try {
    const std::vector<AuthPlatform> platforms = co_await authHandler_.FirebaseConnectedPlatforms();
    if (std::ranges::find(platforms, AuthPlatform::PlayGames) == platforms.end()) {
      co_await authHandler_.LoginSocial(AuthPlatform::PlayGames, true);
    }
    // An exception jumps past this line, so the flag stays false and the next connected state
    // requests the login again.
    sessionLoggedIn_ = true;
  } catch (...) {
    LogInfo("Error while listing connected providers: {}", Describe(std::current_exception()));
  }
}

void User::OnAuthStateChangeHandler(AuthState state) {
  newestState_ = state;
  stateHandling_.Request();
}

Task<> User::HandleNewestState() {
  // Taking the state out empties the slot, so a value found there after the wait below is a newer
  // one. If Connected and then Disconnected come before a run, only Disconnected is handled.
  const std::optional<AuthState> state = std::exchange(newestState_, std::nullopt);
  if (!state) co_return;
  if (*state == AuthState::Connected) {
    const std::string firebaseId = FirebaseId();
    if (firebaseId.empty()) co_return;
    if (cloudSaves_) {
      UserCloudSaves saves = co_await cloudSaves_(firebaseId);
      // The saves just loaded are dropped and nothing is raised, since the newer state has made
      // its own request.
      if (newestState_) co_return;  // another state has come meanwhile
      saves_ = std::move(saves);
    }
    if (!sessionLoggedIn_) gameSessionLogin_.Request();
  } else {
    saves_.cloud = nullptr;
    saves_.developer = nullptr;
  }
  firebaseAuthState_ = *state;
  OnFirebaseAuthStateChange.Raise(*state);
}
