/*
 * Uploads the game save of one account to the cloud, looks at what is there and stores backups. An
 * upload passes through CanUpload, Send and Upload and ends in Keep; a look goes from
 * GetLatestSaveAsync to Look. Transfers take turns through the lock in start_, and conditions are
 * checked again after the wait, because the account or the save may have changed. The metadata
 * inside a save says which cloud file it has seen, and the upload passes this on, so that a file
 * from another device leads to a conflict. Failures lengthen a rest that all accounts share, and a
 * success ends it.
 */
#include "online/cloud/cloud_persistence.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/log.h"
#include "online/analytics.h"
#include "online/cloud/cloud_storage_handler.h"
#include "online/cloud/save_text.h"
#include "online/cloud/sent_saves.h"
#include "online/cloud/time_limit.h"
#include "online/cloud/upload_cooldown.h"
#include "online/device_platform_auth_handler.h"
#include "online/firebase_auth_handler.h"
#include "online/firebase_manager.h"
#include "online/user_auth_handler.h"
#include "toolkit/clocks.h"

namespace {

constexpr char kCacheFile[] = "Cloud/CloudSave.json";
constexpr TimeSpan kUploadCooldown = TimeSpan::FromSeconds(kCloudUploadCooldown);
constexpr TimeSpan kCooldownAtLeaving = TimeSpan::FromSeconds(60);
constexpr double kShortestRest = 10;  // seconds
constexpr double kLongestRest = 300;

// Lets Look recognise the file of a newer game before anything tries to read it as a save.
struct VersionOnly {
  SemanticVersion version = {};
  static constexpr auto fields = Fields(Field{"version", &VersionOnly::version});
};
struct MetadataOnly {
  std::optional<GameSaveMetadata> metadata = {};
  static constexpr auto fields = Fields(Field{"metadata", &MetadataOnly::metadata});
};

struct TextToSend {
  std::string json;
  std::string fingerprint;
};

// What can be said of a file without reading it as a save. No version: it is none.
struct TextFromCloud {
  std::string json = {};
  std::string fingerprint = {};
  std::optional<SemanticVersion> version = {};
};

// The hash is taken of the very text that is uploaded, without the save's metadata. Examine hashes
// the downloaded text in the same way, so the two fingerprints can be compared.
TextToSend MakeText(const GameSaveFile& save) {
  std::string json = ToJson(save.model);
  std::string fingerprint = GetSHA256Hash(json);
  return {std::move(json), std::move(fingerprint)};
}

// yyMMddHHmmss
std::string BackupTime(DateTime utc) {
  // 7 March 2024, 09:05:02 gives 240307090502. With fixed widths the names also sort by time.
  return fmt::format("{:02}{:02}{:02}{:02}{:02}{:02}", utc.Year() % 100, utc.Month(), utc.Day(),
                     utc.Hour(), utc.Minute(), utc.Second());
}

TextFromCloud Examine(std::string json) {
  TextFromCloud text;
  // Taken before parsing, so that a text that is no valid JSON still has a fingerprint.
  text.fingerprint = GetSHA256Hash(json);
  try {
    text.version = FromJson<VersionOnly>(json).version;
  } catch (const JsonError&) {
    LogWarning("The save in the cloud is damaged");
  }
  text.json = std::move(json);
  return text;
}

}  // namespace

// Without a success in between, the pauses are 10, 20, 40, 80, 160 and then 300 seconds, since 320
// is cut to the longest rest. GoOn sets the pause back to 0, and the row begins again at 10.
void CloudSaveStart::Rest() {
  pause = std::clamp(pause * 2, kShortestRest, kLongestRest);
  rest = workers.Delay(pause);
}

CloudPersistence::CloudPersistence(std::string userId, CloudSaveStart& start, bool isAdmin)
    : userId_(std::move(userId)), start_(start), isAdmin_(isAdmin) {}

// A missing or unreadable cache is no obstacle: lastCopy_ stays empty, and then
// SaveUploadOnCooldown holds nothing back.
Task<> CloudPersistence::Initialize() {
  try {
    const std::optional<std::string> text = co_await start_.persistence.ReadBeside(kCacheFile);
    if (text) lastCopy_ = FromJson<MetadataOnly>(*text).metadata;
  } catch (...) {
    LogException(std::current_exception(), "the last copy of the cloud's save cannot be read");
  }
}

// Memory is cleared at once and nobody waits for the file to go. WipeCache does wait, and clears
// the memory only after the file has been deleted.
void CloudPersistence::Dispose() {
  lastCopy_.reset();
  (void)start_.persistence.DeleteBeside(kCacheFile);
}

Task<> CloudPersistence::WipeCache() {
  co_await start_.persistence.DeleteBeside(kCacheFile);
  lastCopy_.reset();
}

// Who may do what.

bool CloudPersistence::Refuse(const std::string& warning) const {
  // The answer is false in either case, so callers can return it directly. Keep empties
  // lastWarning_, so after a successful upload the same warning is logged again.
  if (warning != lastWarning_) LogWarning("{}", warning);
  lastWarning_ = warning;
  return false;
}

bool CloudPersistence::ValidateBaseOperation() const {
  if (!start_.backend.Available()) {
    return Refuse("Failed to do cloud save operation. Reason: Dependency Status:" +
                  std::string(NameOf(start_.backend.Status())));
  }
  const ISocialAuthProvider& platform = start_.authHandler.PlatformAuth();
  // An admin needs no platform sign-in, but the backend has to be available for him too.
  if (!isAdmin_ && !platform.Authenticated()) {
    return Refuse("Failed to do cloud save operation. Reason: Platform Auth State:" +
                  std::string(NameOf(platform.State())));
  }
  return true;
}

bool CloudPersistence::SaveUploadOnCooldown(bool isLeaving) const {
  if (!IsOfThisAccount(lastCopy_)) return false;
  const TimeSpan cooldown = isLeaving ? kCooldownAtLeaving : kUploadCooldown;
  const TimeSpan passed = start_.clock.UtcNow() - lastCopy_->UpdatedTimeUtc();
  // The time passed is negative when the copy's time lies ahead of the clock, and the second test
  // limits that case. With the 60 seconds for leaving, a copy from 30 seconds ago or 30 seconds
  // ahead holds the upload back, but one two hours ahead does not, so a wrong clock cannot block
  // uploads for long.
  return passed < cooldown && -passed < cooldown;
}

bool CloudPersistence::CanUpload(const CloudPersistenceUploadOptions& options) const {
  // No option gets around these two.
  if (isNewerGameThere || start_.chosen) return false;
  // An ordinary upload waits for nobody: the next action of the player brings another one.
  const bool isBusy = (start_.transfers->IsTaken() && !options.isLeaving) || start_.IsResting() ||
                      SaveUploadOnCooldown(options.isLeaving);
  // ignoreCooldown sets aside all of isBusy: also the taken lock and the rest after a failure.
  if (isBusy && !options.ignoreCooldown) return false;
  if (!ValidateBaseOperation()) return false;
  if (saveConflictPending && !options.ignoreConflict) {
    return Refuse("Failed to upload cloud save. Reason: Cloud save conflict pending.");
  }
  return true;
}

bool CloudPersistence::IsSignedIn() const {
  return isAdmin_ || start_.backend.Auth().FirebaseId() == userId_;
}

bool CloudPersistence::IsOfThisAccount(const std::optional<GameSaveMetadata>& metadata) const {
  // The ending has to match the one that CloudStorageHandler appends. For the user u1 the name is
  // user/u1/CloudSave_u1.json.gzip.
  return metadata && metadata->name == DefaultFilePath() + ".json.gzip";
}

// Metadata from another account counts as none: the empty result says that this save has seen no
// file here.
SeenFile CloudPersistence::Seen(const GameSaveFile& save) const {
  if (!IsOfThisAccount(save.metadata)) return {};
  return {save.metadata->name, save.metadata->UpdatedTimeUtc()};
}

// The save may be another one by now, and the player may have moved to another account.
bool CloudPersistence::TakeOver(const GameSaveMetadata& metadata, const Save& save) const {
  const auto loaded = save.lock();
  // True is returned only when the metadata has really been written into a save that is still
  // alive.
  if (isAdmin_ || !loaded || !IsSignedIn()) return false;
  loaded->metadata = metadata;
  return true;
}

// Nobody waits for the write to disk. Its function holds the copy and the metadata itself, so it
// does not depend on this object.
void CloudPersistence::Keep(SharedSave copy, const GameSaveMetadata& metadata) {
  lastCopy_ = metadata;
  lastWarning_.clear();
  start_.GoOn();
  (void)start_.persistence.WriteBeside(kCacheFile, [copy = std::move(copy), metadata] {
    return GameSaveFile{copy->model, metadata}.ToText();
  });
}

// Uploads, downloads, copies and backups all share the one timeout from the settings.
template <class T>
Task<T> CloudPersistence::Limited(Task<T> transfer, std::string message) const {
  return WithTimeLimit(start_.workers, std::move(transfer), start_.settings->cloudSaveUploadTimeout,
                       std::move(message));
}

// Call it only from within a catch block: it throws the current exception again to learn its type,
// and without one the program would end. Only a BackendError has a code to send to the analytics.
void CloudPersistence::ReportFailure(const std::string& what) {
  start_.Rest();
  try {
    throw;
  } catch (const BackendError& error) {
    LogError("{} {}", what, error.what());
    start_.analytics.SendCloudStorageError(error.code);
  } catch (...) {
    LogException(std::current_exception(), what);
  }
}

// Uploading.

struct CloudPersistence::Parcel {
  // Fixed content for the upload, while `save` points to the live object, which may change or
  // disappear during the transfer.
  SharedSave copy;
  Save save;  // of which it is one
  // Yields whether the save has reached the disk.
  Task<bool> flush;
  bool isOwnGame;  // and not any save
  int age;         // of what is known as sent, when it was made
};

Task<bool> CloudPersistence::UploadSaveAsync(CloudPersistenceUploadOptions options) {
  if (!CanUpload(options)) co_return false;
  // Copy, flush and age are all taken before the first wait, so they belong to the same moment.
  co_return co_await Send({.copy = start_.persistence.CopyOfFlush(),
                           .save = start_.persistence.LoadedSave(),
                           .flush = start_.persistence.FlushUnderWay(),
                           .isOwnGame = true,
                           .age = start_.sent.Age()},
                          options);
}

Task<bool> CloudPersistence::SendCloudSave(std::shared_ptr<GameSaveFile> customSave,
                                           CloudPersistenceUploadOptions options) {
  if (!CanUpload(options)) co_return false;
  // customSave must not be null. The parcel refers to it only weakly; it is this coroutine's
  // parameter that keeps it alive until its metadata can be set.
  co_return co_await Send({.copy = std::make_shared<const GameSaveFile>(*customSave),
                           .save = customSave,
                           .flush = Finished(true),
                           .isOwnGame = false,
                           .age = start_.sent.Age()},
                          options);
}

Task<bool> CloudPersistence::Send(Parcel parcel, CloudPersistenceUploadOptions options) {
  if (!parcel.copy) co_return false;
  // Remembered before waiting for the turn, so that a copy made by another upload in the meantime
  // shows as a difference.
  const std::optional<GameSaveMetadata> copyBefore = lastCopy_;
  const auto turn = co_await TaskLock::Enter(start_.transfers);
  options.ignoreCooldown = true;  // it was off when this upload began, and the turn is its own
  if (!CanUpload(options)) co_return false;
  try {
    // What the cloud has and the disk has not would be lost by a kill.
    const bool isOnDisk = co_await parcel.flush;
    if (!isOnDisk) co_return false;
    // The upload before it may just have brought all there.
    const bool isSecond = lastCopy_ != copyBefore;
    if (isSecond && parcel.isOwnGame && start_.sent.IsInCloud(*parcel.copy)) co_return true;
    const std::optional<GameSaveMetadata> metadata = co_await Upload(parcel);
    if (!metadata) co_return false;
    const bool isTakenOver = TakeOver(*metadata, parcel.save);
    // If the age has changed since the parcel was made, the record of what was sent is no longer
    // the one this copy belongs to, and it is not noted there.
    if (isTakenOver && parcel.isOwnGame && parcel.age == start_.sent.Age()) {
      start_.sent.NoteInCloud(parcel.copy);
    }
    // Done even if the save was not taken over: the file is in the cloud, and the cooldown counts
    // from it.
    Keep(parcel.copy, *metadata);
    LogInfo("Cloud save successfully uploaded");
    co_return true;
  } catch (const BackendError& error) {
    // Another device's file is no failure, so there is no rest and no error report. The flag stops
    // further uploads, except those with ignoreConflict.
    if (error.code == kStorageOtherFile) {
      saveConflictPending = true;
      co_return false;
    }
    ReportFailure("Failed to upload cloud save.");
  } catch (...) {
    ReportFailure("Failed to upload cloud save.");
  }
  co_return false;
}

// What is known as sent is never offered to the player: that is his own game only.
Task<std::optional<GameSaveMetadata>> CloudPersistence::Upload(const Parcel& parcel) {
  // Works on the shared copy, so the game can go on changing its own save meanwhile.
  TextToSend text = co_await start_.workers.Run([copy = parcel.copy] { return MakeText(*copy); });
  if (parcel.isOwnGame) {
    const long long played = parcel.copy->model.analyticsData->totalTimePlayed;
    // Noted before the upload starts: if the answer gets lost, Look can still recognise the file
    // as sent from here. If the note fails, nothing is uploaded.
    const bool isNoted = co_await start_.sent.Note(std::move(text.fingerprint), played, parcel.age);
    if (!isNoted) co_return std::nullopt;
  }
  const auto loaded = parcel.save.lock();
  // Asked after the waits above, since the path belongs to userId_ and the player may have changed
  // accounts.
  if (!loaded || !IsSignedIn()) co_return std::nullopt;
  // The text comes from the copy, but the seen file comes from the live save, whose metadata may
  // have been renewed by TakeOver since the copy was made.
  const StorageMetadata file = co_await Limited(
      start_.storage.UploadJson(DefaultFilePath(), std::move(text.json), {}, Seen(*loaded)),
      "Cloud save upload timed out.");
  co_return MetadataOf(file);
}

// Looking at what is there.

bool CloudPersistence::NeedsLook() const {
  return !isNewerGameThere && !start_.chosen && ValidateBaseOperation() &&
         start_.persistence.SaveFile();
}

Task<CloudLook> CloudPersistence::GetLatestSaveAsync(CloudFetch fetch) {
  if (!NeedsLook()) co_return CloudLook{};
  LogInfo("Attempting to fetch cloud save...");
  const auto turn = co_await TaskLock::Enter(start_.transfers);
  if (!NeedsLook()) co_return CloudLook{};
  try {
    CloudLook look = co_await Look(fetch);
    downloadFailed = false;
    start_.GoOn();
    co_return look;
  } catch (const BackendError& error) {
    // An account without a file is a normal result: no rest follows, and the look does not count
    // as failed.
    if (error.code == kStorageObjectNotFound) {
      LogWarning("No existing cloud save found for current user.");
      downloadFailed = false;
      co_return CloudLook{};
    }
    ReportFailure("StorageException when downloading cloud save. Ex:");
  } catch (...) {
    ReportFailure("Failed to download cloud save. Ex:");
  }
  // The empty look returned here is the same as when there is nothing to do; downloadFailed tells
  // the two apart.
  downloadFailed = true;
  co_return CloudLook{};
}

Task<CloudLook> CloudPersistence::Look(CloudFetch fetch) {
  const std::string path = DefaultFilePath();
  const std::string tooLate = "Cloud save download timed out.";
  const Save own = start_.persistence.LoadedSave();
  // In this order: if the file changes meanwhile, it is looked at once more.
  const GameSaveMetadata metadata =
      MetadataOf(co_await Limited(start_.storage.DownloadJsonMetadata(path), tooLate));
  const auto isSeen = [&own, &metadata] {
    const auto save = own.lock();
    return save && save->metadata == metadata;
  };
  // The same metadata means that the save has already seen this file, which spares the download.
  if (fetch == CloudFetch::IfNeeded && isSeen()) co_return CloudLook{};
  TextFromCloud text;
  try {
    std::string json = co_await Limited(start_.storage.DownloadFile(path), tooLate);
    text = co_await start_.workers.Run([json = std::move(json)] { return Examine(json); });
  } catch (const FormatError&) {
    LogWarning("The save in the cloud is damaged");
  }

  // If 2.5.0 wrote the file and 2.4.1 is running, the flag set here stops later looks and uploads
  // alike, so the newer save stays as it is.
  if (text.version && *text.version > start_.persistence.Version()) {
    LogWarning("The save in the cloud comes from version {}", text.version->ToString());
    isNewerGameThere = true;
    co_return CloudLook{};
  }
  // This file was sent from here, so the player need not choose. Forced skips the shortcut,
  // because he wants to see the save.
  if (fetch != CloudFetch::Forced && start_.sent.Knows(text.fingerprint)) {
    if (!TakeOver(metadata, own)) co_return CloudLook{};
    // It may be an old one, if he has had another account meanwhile.
    GameSaveLoadResult read = co_await ReadSaveAsync(start_.persistence, text.json);
    if (own.lock() && read.saveFile) {
      start_.sent.NoteInCloud(std::make_shared<const GameSaveFile>(*std::move(read.saveFile)));
    }
    // Sent again without news, it would stand in another device's way.
    co_return CloudLook{.isTakenOver = start_.sent.HasNews()};
  }
  // Taken with the older file's metadata, the game would be asked about the newer one again.
  const StorageMetadata after =
      co_await Limited(start_.storage.DownloadJsonMetadata(path), tooLate);
  // A file replaced during the download would pair the old text with new metadata or the reverse,
  // so the look starts over.
  if (MetadataOf(after) != metadata) co_return co_await Look(fetch);
  if (text.version) {
    try {
      GameSaveLoadResult read = co_await ReadSaveAsync(start_.persistence, text.json);
      // A save that is missing, wiped or fails to be read is not offered, but goes on to the
      // backup below.
      if (read.saveFile && !read.isWiped) {
        // With the cloud file's metadata, this save counts as having seen that file and may
        // replace it later.
        co_return CloudLook{.save = GameSaveFile{std::move(read.saveFile->model), metadata}};
      }
    } catch (...) {
      LogException(std::current_exception(), "the save in the cloud cannot be read");
    }
  }
  if (isAdmin_) co_return CloudLook{};  // who only looks leaves no files
  // Nobody can play it, but somebody may repair it.
  const std::string backup = BackupPath("Unreadable_" + BackupTime(start_.clock.UtcNow()));
  // The copy has to succeed before TakeOver: if it throws, the metadata stays unchanged and the
  // unreadable file is not released for replacement.
  co_await Limited(start_.storage.Copy(path, backup), tooLate);
  co_return CloudLook{.isTakenOver = TakeOver(metadata, own)};
}

// Backups.

std::string CloudPersistence::DiscardPrefix(DateTime utc) {
  return "ConflictDiscard_" + BackupTime(utc);
}

// For u1 and the prefix Unreadable_240307090502 this gives
// user/u1/Backup_Unreadable_240307090502_CloudSave_u1, to which the storage handler adds its
// ending.
std::string CloudPersistence::BackupPath(const std::string& prefix) const {
  return Directory() + "/Backup_" + prefix + "_" + DefaultFileName();
}

Task<bool> CloudPersistence::Backup(SharedSave save, std::string path) {
  const auto turn = co_await TaskLock::Enter(start_.transfers);
  // Only the basic conditions count here: a pending conflict or a cooldown does not hold back a
  // backup.
  if (!ValidateBaseOperation()) co_return false;
  std::string json = co_await start_.workers.Run([save] { return ToJson(save->model); });
  co_await start_.storage.UploadJson(path, std::move(json));
  LogInfo("Save backup uploaded successfully!");
  co_return true;
}

Task<bool> CloudPersistence::BackupSaveAsync(SharedSave save, std::string customPrefix) {
  try {
    // The limit covers the whole of Backup, so waiting for the turn uses up time as well.
    co_return co_await Limited(Backup(std::move(save), BackupPath(customPrefix)),
                               "Cloud save backup upload timed out.");
  } catch (const BackendError& error) {
    // These two are not reported. A failed network request also arrives as
    // kStorageRetryLimitExceeded, through WithStorageCodes.
    const bool isUsual = error.code == kStorageRetryLimitExceeded || error.code == kStorageUnknown;
    if (isUsual) co_return false;
    if (error.code == kStorageNotAuthorized) LogError("UserId: {}", userId_);
    LogError("{}", error.what());
    start_.analytics.SendCloudStorageError(error.code);
  } catch (const TimeOutError& error) {
    LogError("{}", error.what());
  } catch (...) {
    LogException(std::current_exception(), "Failed to upload save backup");
    start_.analytics.SendCloudStorageUploadError();
  }
  co_return false;
}
