/*
 * Implements sign-in by the device's own credential, by a custom token for the device's identifier
 * and by Play Games. SignInAsync settles the platform's side, and GetAuthTokenAsync then provides
 * what the backend accepts. The anonymous kinds have no platform to ask and report success by
 * themselves.
 */
#include "online/authenticators.h"

#include "base/log.h"
#include "online/analytics.h"
#include "online/auth_remote_functions.h"
#include "online/device_account.h"
#include "platform/services/platform_games.h"

Task<AuthenticationResponse> AnonymAuthenticator::SignInAsync() {
  // A backend error is swallowed inside, so sign-in succeeds offline too, and GetAuthTokenAsync
  // tries again.
  if (!hasAccount_) co_await TryCreateAccountForEmail();
  isAuthenticated_ = true;
  co_return AuthenticationResponse{true, "Anonym, always true"};
}

Task<> AnonymAuthenticator::TryCreateAccountForEmail() {
  if (!auth_) throw InvalidOperationError("Firebase not initialized");
  const AuthCredential account = account_.Credential();
  try {
    co_await auth_->CreateUser(account.email, account.secret);
    hasAccount_ = true;
  } catch (const BackendError& error) {
    // An address already in use means that the account exists, for example from an earlier run,
    // which is as good as having created it.
    hasAccount_ = error.code == kEmailAlreadyInUse || error.code == kCredentialAlreadyInUse;
    if (hasAccount_) co_return;
    LogError("[VANTO::AUTH]Error! {}", error.what());
    LogError("[VANTO::AUTH]Error! {}", error.code);
  }
}

Task<std::optional<FirebaseAuthToken>> AnonymAuthenticator::GetAuthTokenAsync() {
  // It could not be made while the device was offline.
  if (!hasAccount_) co_await TryCreateAccountForEmail();
  co_return FirebaseAuthToken{account_.Credential(), ""};
}

Task<AuthenticationResponse> LegacyAnonymAuthenticator::SignInAsync() {
  isAuthenticated_ = true;
  co_return AuthenticationResponse{true, "LegacyAnonym, always true"};
}

Task<std::optional<FirebaseAuthToken>> LegacyAnonymAuthenticator::GetAuthTokenAsync() {
  // If the request fails, the result still holds a value, with an empty token in it.
  co_return FirebaseAuthToken{
      {}, co_await remote_.GetCustomAuthenticationLoginToken(account_.DeviceUniqueIdentifier())};
}

// The platform may stay authenticated after the player signs out here, so isSignedOut_ overrules
// it.
bool PlayGamesAuthenticator::Authenticated() const {
  return platform_ && platform_->IsAuthenticated() && !isSignedOut_;
}

Task<AuthenticationResponse> PlayGamesAuthenticator::SignInAsync() {
  if (Authenticated()) co_return AuthenticationResponse{true, ""};
  if (!platform_) throw InvalidOperationError("there are no game services");
  isSignedOut_ = false;
  // The first call takes the automatic way and later ones the manual way. The flag is set before
  // the wait, so a first attempt that fails counts as well.
  const bool isManual = std::exchange(autoLoginFetched_, true);
  const SignInStatus status =
      co_await (isManual ? platform_->ManuallyAuthenticate() : platform_->Authenticate());
  co_return AuthenticationResponse{status == SignInStatus::Success, std::string(NameOf(status)),
                                   status == SignInStatus::Canceled};
}

Task<std::optional<FirebaseAuthToken>> PlayGamesAuthenticator::GetAuthTokenAsync() {
  const std::string code = platform_ ? co_await platform_->RequestServerSideAccess() : "";
  // No code means no token, and an error is reported just when the platform claims to be signed
  // in.
  if (code.empty()) {
    if (platform_ && platform_->IsAuthenticated()) {
      analytics_.SendPlatformAuthenticationError();
      LogWarning(
          "[Vanto::Auth]: Signed into Play Games Services but failed to get the server auth "
          "code. ");
    }
    co_return std::nullopt;
  }
  co_return FirebaseAuthToken{AuthCredential{kGameServicesProvider, "", code}, ""};
}
