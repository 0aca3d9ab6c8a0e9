#pragma once

#include <string>

#include "base/task.h"

class CloudSaveModel;
class IDeveloperDetectionModel;
class User;
struct CloudSaveStart;

// Offers saves from the cloud to a developer, his own or that of any player, by the same choice
// that players have between two devices.
class CloudDownloads {
 public:
  CloudDownloads(User& user, CloudSaveStart& start, CloudSaveModel& choice,
                 const IDeveloperDetectionModel& detection)
      : user_(user), start_(start), choice_(choice), detection_(detection) {}

  void DownloadCustomSave(const std::string& playerId);  // throws for who is no developer
  void DownloadCloudSave();

 private:
  bool IsSignedIn() const;
  bool IsDownloading() const { return download_.IsSet() && !download_.IsDone(); }
  Task<> Download(std::string playerId, bool isOwn);

  User& user_;
  CloudSaveStart& start_;
  CloudSaveModel& choice_;
  const IDeveloperDetectionModel& detection_;
  Task<> download_;
};
