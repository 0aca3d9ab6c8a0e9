#pragma once

#include <string>

#include "base/enum_names.h"
#include "base/task.h"

class BackendApp;

enum class SignInStatus { Success, InternalError, Canceled };
template <>
struct EnumNames<SignInStatus> {
  static constexpr EnumName all[] = {{"Success", SignInStatus::Success},
                                     {"InternalError", SignInStatus::InternalError},
                                     {"Canceled", SignInStatus::Canceled}};
};

// The game services of the platform, where a player keeps one identity for all devices.
class IPlatformGames {
 public:
  virtual ~IPlatformGames() = default;
  virtual bool IsAuthenticated() const = 0;
  virtual Task<SignInStatus> Authenticate() = 0;          // without asking the player
  virtual Task<SignInStatus> ManuallyAuthenticate() = 0;  // may ask
  // A one-time code with which the backend learns who the player is; "" when there is none.
  virtual Task<std::string> RequestServerSideAccess() = 0;
  // How much of an achievement the player has reached; true: it was noted.
  virtual Task<bool> ReportProgress(std::string achievementId, double percent) = 0;
};

// One player, the same for every game that uses this backend.
class LocalPlatformGames : public IPlatformGames {
 public:
  explicit LocalPlatformGames(BackendApp& app) : app_(app) {}
  bool IsAuthenticated() const override { return isAuthenticated_; }
  Task<SignInStatus> Authenticate() override;
  Task<SignInStatus> ManuallyAuthenticate() override { return Authenticate(); }
  Task<std::string> RequestServerSideAccess() override;
  Task<bool> ReportProgress(std::string achievementId, double percent) override;

 private:
  BackendApp& app_;
  bool isAuthenticated_ = false;
};
