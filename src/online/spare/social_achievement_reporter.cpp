/*
 * Passes achievement progress on to the platform's game services, and answers false without
 * reporting unless both the platform and the account are signed in.
 */
#include "online/spare/social_achievement_reporter.h"

#include "online/device_platform_auth_handler.h"
#include "online/firebase_auth_handler.h"
#include "online/firebase_manager.h"
#include "platform/services/platform_games.h"

Task<bool> SocialAchievementReporter::ReportAchievementProgress(const std::string& achievementId,
                                                                double percent) const {
  IPlatformGames* platform = backend_.GetModule<FirebaseAuthHandler>().PlatformModule();
  // The pointer may be null, so it is tested first.
  const bool isSignedIn = platform && platform->IsAuthenticated() && account_.Authenticated();
  if (!isSignedIn) return Finished(false);
  return platform->ReportProgress(achievementId, percent);
}
