/*
 * Stands in for the platform's game services with one fixed player, whose data lies in the
 * backend's folder. The work goes through BackendApp::Request, and a BackendError becomes a plain
 * result: a status, an empty code or false.
 */
#include "platform/services/platform_games.h"

#include <algorithm>

#include "base/json.h"
#include "base/ordered_map.h"
#include "platform/services/auth_service.h"
#include "platform/services/one_time_codes.h"

namespace {
constexpr const char* kPlatformPlayer = "player-1";
constexpr const char* kAchievementsFile = "achievements.json";

// Progress is never lost again.
void KeepProgress(const BackendApp& app, const std::string& achievementId, double percent) {
  using Progress = OrderedMap<std::string, double>;
  const BackendApp::Lock lock(app);
  const auto text = app.Read(kAchievementsFile);
  auto progress = text ? FromJson<Progress>(*text) : Progress();
  double& reached = progress[achievementId];
  // A new achievement starts at 0. With 40 reached, a report of 25 leaves 40, and one of 130 gives
  // 100.
  reached = std::clamp(percent, reached, 100.0);
  app.Write(kAchievementsFile, ToJson(progress, JsonForm::Indented));
}
}  // namespace

Task<SignInStatus> LocalPlatformGames::Authenticate() {
  try {
    // The request does nothing: it only finds out whether the backend answers.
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

Task<bool> LocalPlatformGames::ReportProgress(std::string achievementId, double percent) {
  try {
    co_await app_.Request([=, &app = app_] { KeepProgress(app, achievementId, percent); });
  } catch (const BackendError&) {
    co_return false;
  }
  co_return true;
}
