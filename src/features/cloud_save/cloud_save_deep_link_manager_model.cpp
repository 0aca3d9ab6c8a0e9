/*
 * Answers a link that asks for the cloud save by fetching that save and offering it to the player
 * through CloudSaveModel. HandleLink starts Download, which first waits for a connection and then
 * checks the state again, because the wait also ends when its time is up. Failures are logged and
 * leave the game as it is.
 */
#include "features/cloud_save/cloud_save_deep_link_manager_model.h"

#include "base/log.h"
#include "features/cloud_save/deep_link_manager.h"
#include "online/device_platform_auth_handler.h"
#include "online/user.h"
#include "online/user_auth_handler.h"

CloudSaveDeepLinkManagerModel::CloudSaveDeepLinkManagerModel(DeepLinkManager& links,
                                                             CloudSaveModel& cloudSave, User& user,
                                                             ITaskRunner& workers)
    : links_(links), cloudSave_(cloudSave), user_(user), workers_(workers) {}

void CloudSaveDeepLinkManagerModel::Initialize() {
  // A link may have arrived before the subscription exists.
  HandleLink();
  subscriptions_ += links_.OnDeepLinkReceived.Subscribe([this] { HandleLink(); });
}

void CloudSaveDeepLinkManagerModel::HandleLink() {
  if (links_.Action() != DeepLinkAction::cloudSave || links_.isAnswered) return;
  // Marked even while a download is running: that one then serves this link, too.
  links_.isAnswered = true;
  const bool isDownloading = download_.IsSet() && !download_.IsDone();
  if (!isDownloading) download_ = Download();
}

Task<> CloudSaveDeepLinkManagerModel::WaitForConnection() {
  constexpr double kPause = 0.25;
  if (user_.FirebaseAuthState() == AuthState::Disconnected) {
    (void)co_await user_.AuthHandler().PlatformAuth().SignIn(true);
  }
  double waited = 0;
  while (user_.FirebaseAuthState() != AuthState::Connected && waited < kLongestSignIn) {
    // Only time spent disconnected counts, 120 pauses of 0.25 seconds; a sign-in under way may
    // take longer.
    if (user_.FirebaseAuthState() == AuthState::Disconnected) waited += kPause;
    co_await workers_.Delay(kPause);
  }
}

Task<> CloudSaveDeepLinkManagerModel::Download() {
  LogInfo("(DeepLink) Trying to download cloud save.");
  try {
    co_await WaitForConnection();
    // The shared pointer keeps the persistence alive during the download, even if the user's own
    // is replaced.
    const std::shared_ptr<CloudPersistence> cloud = user_.CloudPersistence();
    if (user_.FirebaseAuthState() != AuthState::Connected || !cloud) {
      LogError("(DeepLink) Unable to connect to Firebase.");
      co_return;
    }
    CloudLook look = co_await cloud->GetLatestSaveAsync(CloudFetch::Forced);
    if (look.save) {
      cloudSave_.ValidateIncomingCloudSave(*std::move(look.save), true);
    } else {
      LogError("(DeepLink) No cloud save found for user.");
    }
  } catch (...) {
    // The task is only asked whether it is done, so an exception has to be reported here.
    LogException(std::current_exception(), "(DeepLink) the cloud save was not downloaded");
  }
}
