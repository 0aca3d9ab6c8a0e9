/*
 * Fetches a save from the cloud and passes it to CloudSaveModel. Both public methods check the
 * sign-in and that no download is running, then start the same coroutine. The task is kept in
 * download_, which is also how IsDownloading knows whether it has ended.
 */
#include "devtools/save_options/cloud_downloads.h"

#include "base/log.h"
#include "base/parse.h"
#include "devtools/save_states/save_states_model.h"
#include "devtools/save_states/save_states_ui_controller.h"
#include "features/cloud_save/cloud_save_model.h"
#include "online/user.h"
#include "options/developer_detection.h"

void CloudDownloads::DownloadCustomSave(const std::string& playerId) {
  if (!detection_.IsDeveloper()) {
    throw UnauthorizedAccessException("You are not authorized to access this feature!");
  }
  if (!IsSignedIn()) return;
  if (IsDownloading()) {
    return LogWarning("Download in progress... Please wait before attempting again.");
  }
  const std::string id(Trim(playerId));
  if (id.empty()) return LogWarning("Can't load custom save, CustomId is empty.");
  CheckSaveStateName(id);  // it becomes part of a path
  download_ = Download(id, false);
}

void CloudDownloads::DownloadCloudSave() {
  if (IsSignedIn() && !IsDownloading()) download_ = Download(user_.UserId(), true);
}

bool CloudDownloads::IsSignedIn() const {
  if (user_.CloudPersistence()) return true;
  LogWarning("You need to connect to Google Play Games/Game Center to perform this action.");
  return false;
}

// The id is taken by value because the coroutine can outlast the caller's string.
Task<> CloudDownloads::Download(std::string playerId, bool isOwn) {
  try {
    // The developer's own save comes through the persistence the user already has, another
    // player's through one made for that id. The shared pointer keeps either alive during the
    // wait.
    const auto cloud = isOwn ? user_.CloudPersistence()
                             : std::make_shared<CloudPersistence>(playerId, start_, true);
    CloudLook look = co_await cloud->GetLatestSaveAsync(CloudFetch::Forced);
    if (look.save) {
      choice_.ValidateIncomingCloudSave(*std::move(look.save), true);
    } else {
      LogWarning("No cloud save file found for user: {}", playerId);
    }
  } catch (...) {
    // A failure ends here in the log, so the task finishes and another download can be started.
    LogException(std::current_exception(), "the save of a player in the cloud");
  }
}
