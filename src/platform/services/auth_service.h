#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/task.h"
#include "platform/services/backend_app.h"

inline constexpr int kInvalidCredential = 4;
inline constexpr int kEmailAlreadyInUse = 8;
inline constexpr int kCredentialAlreadyInUse = 10;
inline constexpr int kWrongPassword = 12;
inline constexpr int kUserNotFound = 14;
inline constexpr int kProviderAlreadyLinked = 15;

inline constexpr const char* kEmailProvider = "password";
inline constexpr const char* kGameServicesProvider = "play-games";
inline constexpr const char* kGameCenterProvider = "game-center";

// What proves to the backend who the player is.
struct AuthCredential {
  std::string provider;
  std::string email;   // of mail accounts
  std::string secret;  // the password, or a one-time code of the provider
};

struct BackendUser {
  std::string userId;
  std::string displayName;
  std::string email;
  std::vector<std::string> providers;
  std::string playerId = {};  // at the platform that is linked; "" while none is
};

// A credential could not be linked to the signed-in account.
class AccountLinkError : public BackendError {
 public:
  using BackendError::BackendError;
};

// The accounts of the backend, and which of them this game is signed in to. Failures are
// BackendErrors.
class IAuthService {
 public:
  virtual ~IAuthService() = default;

  virtual Task<> CreateUser(std::string email, std::string password) = 0;  // signs nobody in
  virtual Task<BackendUser> SignIn(AuthCredential credential) = 0;
  virtual Task<BackendUser> SignInWithCustomToken(std::string token) = 0;
  virtual void SignOut() = 0;
  virtual Task<std::vector<std::string>> ProvidersOf(std::string email) = 0;

  virtual const std::optional<BackendUser>& CurrentUser() const = 0;
  Event<> OnStateChanged;  // another user is signed in, or none

  // These change the signed-in user.
  virtual Task<> Link(AuthCredential credential) = 0;  // refused with an AccountLinkError
  virtual Task<> Unlink(std::string provider) = 0;
  virtual Task<> UpdateLogin(std::string email, std::string password) = 0;  // both or neither
};
