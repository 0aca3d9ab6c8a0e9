#include "base/log.h"
#include "online/device_account.h"
#include "online/firebase_auth_handler.h"
#include "toolkit/clocks.h"

namespace {
bool LeadsToAnotherAccount(int code) {
  return code == kEmailAlreadyInUse || code == kCredentialAlreadyInUse ||
         code == kProviderAlreadyLinked;
}

void LogLinkError(const std::string& provider, int code) {
  LogError("[Vanto::Auth]Error trying to link credentials:: ConnectingProvider: {}", provider);
  LogError("[Vanto::Auth]Code: {}", code);
}
}  // namespace

Task<bool> FirebaseAuthHandler::LinkCredentials(AuthCredential credentialToLink,
                                                CredentialPromise anonymTokenPromise,
                                                CredentialPromise socialTokenPromise) {
  // Two moves at once would take each other's address away.
  const TaskLock::Turn turn = co_await TaskLock::Enter(operations_);
  try {
    co_await Auth().Link(credentialToLink);
    co_return true;
  } catch (const AccountLinkError& error) {
    if (!LeadsToAnotherAccount(error.code)) {
      LogLinkError(credentialToLink.provider, error.code);
      throw;
    }
  } catch (const BackendError& error) {
    LogLinkError(credentialToLink.provider, error.code);
    co_return false;
  }
  co_await MoveToOtherAccount(std::move(anonymTokenPromise), std::move(socialTokenPromise));
  OnAuthStateChange.Raise(state_);  // whatever depends on the user id is made anew
  co_return true;
}

Task<> FirebaseAuthHandler::MoveToOtherAccount(CredentialPromise anonym, CredentialPromise social) {
  const std::string before = userId_;
  try {
    co_await TakeOverAccount(std::move(anonym), std::move(social));
  } catch (...) {
    // Nobody was told of the account where it stopped: everybody begins anew.
    if (userId_ != before) auth_->SignOut();
    throw;
  }
}

// From now on the device's credential leads to the account that has the social one. The device's
// former account stays behind under another address.
Task<> FirebaseAuthHandler::TakeOverAccount(CredentialPromise anonym, CredentialPromise social) {
  const BackendUser other = co_await auth_->SignIn(co_await social());
  const AuthCredential device = co_await anonym();
  const bool hasOwnAccount = co_await SignInIfThere(device);
  if (hasOwnAccount && userId_ == other.userId) co_return;
  if (!hasOwnAccount) {
    co_await auth_->UpdateLogin(device.email, device.secret);
    co_return;
  }

  AuthCredential retired = device;
  retired.email = co_await RetireAccount();
  std::exception_ptr failure;
  try {
    co_await auth_->SignIn(co_await social());
    co_await auth_->UpdateLogin(device.email, device.secret);
    co_return;
  } catch (...) {
    failure = std::current_exception();
  }
  co_await auth_->SignIn(retired);
  co_await auth_->UpdateLogin(device.email, device.secret);
  std::rethrow_exception(failure);
}

// Another device of the same player may have taken this one's account along.
Task<bool> FirebaseAuthHandler::SignInIfThere(AuthCredential credential) {
  try {
    co_await auth_->SignIn(credential);
    co_return true;
  } catch (const BackendError& error) {
    if (error.code != kUserNotFound) throw;
  }
  co_return false;
}

Task<std::string> FirebaseAuthHandler::RetireAccount() {
  constexpr int kMostAttempts = 10;
  const std::string password = deviceAccount_.Credential().secret;
  for (int attempt = 0;; ++attempt) {
    const std::string email = deviceAccount_.RetiredEmail(clock_.UtcNow(), attempt);
    try {
      co_await auth_->UpdateLogin(email, password);
      co_return email;
    } catch (const BackendError& error) {
      if (error.code != kEmailAlreadyInUse || attempt + 1 == kMostAttempts) throw;
    }
  }
}
