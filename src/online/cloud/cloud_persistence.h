#pragma once

#include <optional>
#include <string>
#include <vector>

#include "config/game_session_settings.h"
#include "online/task_order.h"
#include "persistence/persistence.h"

class ICloudStorageAnalytics;
class ICloudStorageHandler;
class IDateTimeProvider;
class IFirebaseManager;
class IUserAuthHandler;
class SentSaves;
struct SeenFile;

struct CloudPersistenceUploadOptions {
  bool ignoreCooldown = false;  // the player, or an update of the game, wants it now
  bool ignoreWaitForDownloadFirst = false;
  bool ignoreConflict = false;
  bool isLeaving = false;  // no other upload will follow soon
};

// What the cloud saves of all accounts share in one start.
struct CloudSaveStart {
  IPersistence& persistence;
  ICloudStorageHandler& storage;
  ICloudStorageAnalytics& analytics;
  const IGameSessionSettings& settings;
  const IDateTimeProvider& clock;  // the network's
  IFirebaseManager& backend;
  IUserAuthHandler& authHandler;
  ITaskRunner& workers;
  SentSaves& sent;

  std::shared_ptr<TaskLock> transfers = TaskLock::Make();  // one at a time
  bool isPlayerToldOfNewerGame = false;
  std::optional<GameSaveMetadata> chosen = {};  // of the save that the player took, until it loads

  // After a failure nobody asks the network for a while, each time for longer.
  void Rest();
  void GoOn() { rest = {}, pause = 0; }
  bool IsResting() const { return rest.IsSet() && !rest.IsDone(); }
  Task<> rest = {};
  double pause = 0;

  std::vector<Task<>> backups = {};  // under way: they go on when the game begins anew
};

// Why the game looks at the file in the cloud.
enum class CloudFetch {
  IfNeeded,  // another device may have been there
  Forced     // the player wants to see it, also if it was sent from here
};

struct CloudLook {
  std::optional<GameSaveFile> save = {};  // the player has to choose between this one and his own
  bool isTakenOver = {};                  // the file may be replaced: upload
};

// The copy of the save in the cloud, of one account. A save only takes the place of the file that
// it has seen: the one whose name and time stand in its metadata. Whatever else is there was
// written by another device, and is looked at first.
class CloudPersistence {
 public:
  using SharedSave = std::shared_ptr<const GameSaveFile>;

  CloudPersistence(std::string userId, CloudSaveStart& start, bool isAdmin = false);
  Task<> Initialize();  // reads when the last copy was made
  void Dispose();       // forgets it, so that the next start uploads what the last one could not

  bool saveConflictPending = true;  // nothing is uploaded until it is clear who may be replaced
  bool downloadFailed = false;      // until the next look
  bool isNewerGameThere = false;    // its save is neither offered nor replaced

  // Costs next to nothing when the answer is no.
  bool CanUpload(const CloudPersistenceUploadOptions& options) const;
  bool SaveUploadOnCooldown(bool isLeaving = false) const;

  // For handlers of OnFlush. False: it is not there. When it has met another file, then
  // `saveConflictPending` says so.
  Task<bool> UploadSaveAsync(CloudPersistenceUploadOptions options);
  // The same with any save, which gets the new file's metadata.
  Task<bool> SendCloudSave(std::shared_ptr<GameSaveFile> customSave,
                           CloudPersistenceUploadOptions options);
  bool CanLook() const { return !start_.IsResting() && ValidateBaseOperation(); }
  Task<CloudLook> GetLatestSaveAsync(CloudFetch fetch);
  Task<bool> BackupSaveAsync(SharedSave save, std::string customPrefix);
  Task<> WipeCache();
  static std::string DiscardPrefix(DateTime utc);  // for a game that may give way to another

  const std::string& UserId() const { return userId_; }
  bool IsOfThisAccount(const std::optional<GameSaveMetadata>& metadata) const;

  std::string Directory() const { return "user/" + userId_; }
  std::string DefaultFileName() const { return "CloudSave_" + userId_; }
  std::string DefaultFilePath() const { return Directory() + "/" + DefaultFileName(); }

 private:
  using Save = std::weak_ptr<GameSaveFile>;

  bool ValidateBaseOperation() const;
  bool Refuse(const std::string& warning) const;
  bool NeedsLook() const;
  bool IsSignedIn() const;
  std::string BackupPath(const std::string& prefix) const;
  SeenFile Seen(const GameSaveFile& save) const;
  bool TakeOver(const GameSaveMetadata& metadata, const Save& save) const;
  void Keep(SharedSave copy, const GameSaveMetadata& metadata);
  void ReportFailure(const std::string& what);

  struct Parcel;
  Task<bool> Send(Parcel parcel, CloudPersistenceUploadOptions options);
  Task<std::optional<GameSaveMetadata>> Upload(const Parcel& parcel);
  Task<CloudLook> Look(CloudFetch fetch);
  Task<bool> Backup(SharedSave save, std::string path);
  template <class T>
  Task<T> Limited(Task<T> transfer, std::string message) const;

  const std::string userId_;
  CloudSaveStart& start_;
  const bool isAdmin_;
  std::optional<GameSaveMetadata> lastCopy_;
  mutable std::string lastWarning_;  // told once: the game saves with nearly every action
};
