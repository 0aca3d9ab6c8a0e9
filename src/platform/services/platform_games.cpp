#include "platform/services/platform_games.h"

#include "platform/services/auth_service.h"
#include "platform/services/one_time_codes.h"

namespace {
constexpr const char* kPlatformPlayer = "player-1";
}

Task<SignInStatus> LocalPlatformGames::Authenticate() {
  try {
    co_await app_.Request([] {});
  } catch (const BackendError&) {
    co_return SignInStatus::InternalError;
  }
  isAuthenticated_ = true;
  co_return SignInStatus::Success;
}

Task<std::string> LocalPlatformGames::RequestServerSideAccess() {
  try {
    co_return co_await app_.Request(
        [&app = app_] { return IssueCode(app, kGameServicesProvider, kPlatformPlayer); });
  } catch (const BackendError&) {
    co_return "";
  }
}
