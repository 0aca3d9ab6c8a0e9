#pragma once

#include <string>

#include "base/task.h"

class IDevicePlatformAuthHandler;
class IFirebaseManager;

// Tells the platform's game services what the player has achieved, while he is signed in there.
class SocialAchievementReporter {
 public:
  SocialAchievementReporter(const IDevicePlatformAuthHandler& account,
                            const IFirebaseManager& backend)
      : account_(account), backend_(backend) {}

  // True: it was noted.
  Task<bool> ReportAchievementProgress(const std::string& achievementId, double percent) const;
  Task<bool> ReportAchievementComplete(const std::string& achievementId) const {
    return ReportAchievementProgress(achievementId, 100);
  }

 private:
  const IDevicePlatformAuthHandler& account_;
  const IFirebaseManager& backend_;
};
