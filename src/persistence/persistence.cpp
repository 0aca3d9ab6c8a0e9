/*
 * Keeps the loaded save in memory for the main thread and does its file work as jobs on a queue
 * with one worker, so files are touched in the order of the calls. Loading tries the save, then
 * the temporary file, then the backup, each with the changes file beside it. Writing goes two
 * ways: WriteSoon queues a copy of the whole save, FlushChanges only the difference to the last
 * such copy. lastCopy_, the flush numbers and mark_ tie the two together, so code that replaces or
 * drops the save must clear lastCopy_ too.
 */
#include "persistence/persistence.h"

#include "base/log.h"
#include "persistence/persistence_file_manager.h"
#include "persistence/save_changes.h"
#include "persistence/string_cryptographer.h"
#include "persistence/under_way.h"
#include "platform/storage/preferences.h"
#include "toolkit/clocks.h"

namespace {
// Beside the save lie: what was written last, if it was cut off before it took its place; the file
// that was loaded last, or in a new game's first run the last save but one; and one that the game
// could not go on with. Each of them may have a file with later changes.
constexpr const char* kTemporaryEnding = PersistenceFileManager::kTemporaryEnding;
constexpr char kBackupEnding[] = ".bak";
constexpr char kOldEnding[] = ".old";
constexpr char kChangesEnding[] = ".changes";
constexpr char kBrokenEnding[] = ".broken";
constexpr size_t kMostChanges = 20'000;  // bytes; beyond them the whole save is written again
}  // namespace

struct Persistence::Attempt {
  GameSaveLoadResult result = {};
  std::exception_ptr damage = {};
};

// The arguments taken by reference must outlive this object and its queued jobs. saveQueue_ is
// declared last and so destroyed first, while the members its jobs use are still alive.
Persistence::Persistence(MainThread& mainThread, PersistenceFileManager& files,
                         const StringCryptographer& cryptographer, IGameSaveMigration& migration,
                         Preferences& preferences, const IDateTimeProvider& clock,
                         const IEntropy& entropy, SemanticVersion applicationVersion)
    : files_(files),
      cryptographer_(cryptographer),
      migration_(migration),
      preferences_(preferences),
      clock_(clock),
      entropy_(entropy),
      applicationVersion_(applicationVersion),
      version_(applicationVersion),
      saveQueue_(mainThread, 1) {}

const GameSaveMetadata* Persistence::LocalMeta() {
  return saveFile_ && saveFile_->metadata ? &*saveFile_->metadata : nullptr;
}

SemanticVersion Persistence::LoadedVersion() const {
  if (!saveFile_) LogError("Failed to get LoadedVersion. Reason: no game file loaded");
  return loadedVersion_;
}

Task<> Persistence::Load(SemanticVersion target, bool skipMigration) {
  if (isLoading_) throw InvalidOperationError("GameSaveFile is being loaded.");
  const UnderWay loading(isLoading_);
  GameSaveLoadResult result = co_await LoadWhatIsWhole(target, skipMigration);
  if (!result.saveFile) {
    result.saveFile = GameSaveFile::New(clock_.UtcNow(), entropy_);
    result.saveFile->model.UpdateVersion(applicationVersion_);
    isNewGame_ = true;
  }
  // A newer game's save has lost what is new in it. It must not take the place of the whole one in
  // the cloud.
  if (result.version > applicationVersion_) result.saveFile->metadata.reset();
  saveFile_ = std::make_shared<GameSaveFile>(*std::move(result.saveFile));
  // No whole copy belongs to the new save yet, so the first FlushChanges after a load writes all
  // of it.
  lastCopy_ = nullptr;
  loadedVersion_ = result.version;
}

Task<GameSaveLoadResult> Persistence::LoadWhatIsWhole(SemanticVersion target, bool skipMigration) {
  Attempt save = co_await TryToLoad(saveFileName_, skipMigration, target);
  if (save.result.saveFile) {
    // The next flush replaces a save that is too old, and strips a newer one of what is new, or a
    // damaged one of what could not be read.
    const bool losesSomething = save.result.isWiped || save.result.hasLostRecords ||
                                save.result.version > applicationVersion_;
    // KeepBackup handles its own failures, so the load need not wait for it; the queue still runs
    // it before any later write. KeepOld may throw, and then the load must fail while the full
    // save is still there.
    const Task<> keeping = losesSomething ? saveQueue_.Run([this] { KeepOld(); })
                                          : saveQueue_.Run([this] { KeepBackup(); });
    if (losesSomething) co_await keeping;
    co_return std::move(save.result);
  }

  // The temporary file comes first because it is newer than the backup. A wiped result is passed
  // over, as it would only be a new game.
  for (const char* ending : {kTemporaryEnding, kBackupEnding}) {
    Attempt other = co_await TryToLoad(saveFileName_ + ending, skipMigration, target);
    if (other.result.saveFile && !other.result.isWiped) {
      co_await saveQueue_.Run([this, ending] { GoOnWith(ending); });
      co_return std::move(other.result);
    }
    // The very first save may have been cut off; a damaged backup is the rest of a real one.
    if (ending == kBackupEnding && !save.damage) save.damage = other.damage;
  }
  if (save.damage) {
    LogException(save.damage, "neither the save nor its backup can be read");
    throw BrokenSaveError("the save in " + files_.DefaultDirectory() + " is broken");
  }
  co_return std::move(save.result);
}

// A file that cannot be read at the moment fails the load: nothing may take its place.
Task<Persistence::Attempt> Persistence::TryToLoad(std::string fileName, bool skipMigration,
                                                  SemanticVersion target) {
  Attempt attempt;
  try {
    attempt.result = co_await LoadSaveFile(fileName, skipMigration, target);
  } catch (const FileAccessError&) {
    throw;
  } catch (...) {
    attempt.damage = std::current_exception();
  }
  co_return attempt;
}

Task<GameSaveLoadResult> Persistence::LoadSaveFile(std::string fileName, bool skipMigration,
                                                   SemanticVersion target) {
  // The save and its changes are read in one job, so that no write can come between them.
  const Task<std::optional<std::string>> reading =
      saveQueue_.Run([this, fileName]() -> std::optional<std::string> {
        std::optional<std::string> json = ReadJson(fileName);
        return json ? WithItsChanges(fileName, *std::move(json)) : json;
      });
  std::optional<std::string> json = co_await reading;
  co_return co_await DeserializeSaveFile(std::move(json).value_or(""), skipMigration, target);
}

Task<GameSaveLoadResult> Persistence::DeserializeSaveFile(std::string json, bool skipMigration,
                                                          SemanticVersion target) {
  Task<GameSaveLoadResult> parsing =
      saveQueue_.Run([this, json = std::move(json), skipMigration, target] {
        return Parse(json, skipMigration, target);
      });
  co_return co_await std::move(parsing);
}

GameSaveLoadResult Persistence::Parse(const std::string& json, bool skipMigration,
                                      const SemanticVersion& target) const {
  // From LoadSaveFile an empty text means a missing file, since ReadJson throws when a file that
  // is there deciphers to nothing.
  if (json.empty()) return {{}, target};
  const int lostBefore = SavedRecord::Lost();
  GameSaveLoadResult result = {.version = target};
  if (skipMigration) {
    result.saveFile = GameSaveFile::FromText(json, clock_.UtcNow());
  } else {
    MigrationResult migrated = migration_.Migrate(json, target);
    result = {std::move(migrated.gameSave), migrated.loadedVersion,
              std::move(migrated.migrationsInfo), migrated.isWiped};
  }
  // Lost() is a running count, so only a rise matters: 3 before and 5 after sets the flag, 3 and 3
  // does not.
  result.hasLostRecords = SavedRecord::Lost() > lostBefore;
  return result;
}

// Text that begins like JSON is taken as it is, so a plain file can be read as well as an
// enciphered one.
std::optional<std::string> Persistence::ReadJson(const std::string& fileName) const {
  std::optional<std::string> text = files_.Read(fileName);
  const bool isPlain = text && (text->starts_with('{') || text->starts_with('['));
  if (!text || isPlain) return text;
  std::string json = cryptographer_.Decrypt(*text);
  if (json.empty()) throw FormatError(fileName + " is empty");
  return json;
}

// A whole write leaves the old changes file lying, so Apply gets the mark of the save that is
// there now. The mark is made from the text in the file, as in Write, and not from the deciphered
// JSON; hence the second read.
std::string Persistence::WithItsChanges(const std::string& fileName, std::string json) const {
  try {
    const std::optional<std::string> changes = ReadJson(fileName + kChangesEnding);
    if (!changes) return json;
    const std::optional<std::string> text = files_.Read(fileName);
    if (text) return SaveChanges::Apply(*changes, SaveChanges::MarkOf(*text), json);
  } catch (const FileAccessError&) {
    throw;  // the next write would make the loss final
  } catch (...) {
    LogException(std::current_exception(), "the last changes of the save are lost");
  }
  return json;
}

// Throws when there is no save to copy, so callers have loaded it or checked for it. The changes
// go along because the copy has the same bytes and thus the same mark.
void Persistence::KeepAs(const std::string& ending) {
  files_.Copy(saveFileName_, saveFileName_ + ending, true);
  const std::string changes = saveFileName_ + kChangesEnding;
  if (files_.Exists(changes)) files_.Copy(changes, saveFileName_ + ending + kChangesEnding, true);
}

void Persistence::KeepOld() { KeepAs(kOldEnding); }

void Persistence::KeepBackup() {
  try {
    KeepAs(kBackupEnding);
  } catch (...) {
    LogException(std::current_exception(), "the save has no new backup");
  }
}

// What lies in the save's place is copied to .old before the temporary file moves there. A backup
// is not moved: the next whole write fills the place, and until then a load finds the backup
// again.
void Persistence::GoOnWith(const std::string& ending) {
  LogWarning("{} is missing or damaged, the game goes on with {}{}", saveFileName_, saveFileName_,
             ending);
  if (files_.Exists(saveFileName_)) KeepOld();
  if (ending == kTemporaryEnding) files_.RecoverFromTemporaryFile(saveFileName_);
}

// The write is queued before the handlers hear of it, so they can already ask for its copy and its
// task.
Task<bool> Persistence::Flush(bool forceUpload) {
  if (!saveFile_) return saveQueue_.Run([this] { return SavePreferences(); });
  const Task<bool> written = WriteSoon();
  Announce(forceUpload, lastCopy_, written);
  return written;
}

// Writes the whole save while the last whole write still waits or has failed: with newestCopy_ 5
// and writtenCopy_ 4 the file is not lastCopy_. newestCopy_ needs no lock here, as only WriteSoon
// changes it, on this same thread.
Task<bool> Persistence::FlushChanges() {
  // The file must be as it is remembered, or the changes would be those of another one.
  if (!saveFile_ || !lastCopy_ || writtenCopy_ != newestCopy_) return Flush(false);
  // Compared with the last whole save and not with the last changes, so each changes file holds
  // everything since then and can replace the one before.
  SaveChanges changes = SaveChanges::Between(*lastCopy_, *saveFile_);
  if (changes.Size() > kMostChanges) return Flush(false);
  isBehind_ = true;
  const Task<bool> written = saveQueue_.Run([this, changes = std::move(changes)] {
    // Saved first and kept in a variable, so that a failure here does not keep the save from being
    // written.
    const bool arePreferencesSaved = SavePreferences();
    return WriteChanges(changes) && arePreferencesSaved;
  });
  Announce(false, nullptr, written);
  return written;
}

Task<bool> Persistence::CatchUp() {
  if (saveFile_ && isBehind_) return WriteSoon();
  return saveQueue_.Run([] { return true; });
}

// The game goes on changing saveFile_ in place, so the worker needs a copy of its own. Callers
// must have checked that a save is loaded.
Task<bool> Persistence::WriteSoon() {
  saveFile_->model.UpdateVersion(applicationVersion_);
  lastCopy_ = std::make_shared<const GameSaveFile>(*saveFile_);
  isBehind_ = false;
  long number = 0;
  {
    const std::lock_guard guard(waitingLock_);
    waitingCopy_ = lastCopy_;
    number = ++newestCopy_;
  }
  return saveQueue_.Run([this, number] {
    const bool arePreferencesSaved = SavePreferences();
    return WriteNewestCopy(number) && arePreferencesSaved;
  });
}

// A handler may flush again.
void Persistence::Announce(bool forceUpload, SharedSave copy, const Task<bool>& written) {
  // The earlier values are put back at the end, not cleared. When a handler flushes, the inner
  // round sees the inner copy, and the handlers of the outer flush still to come see the outer one
  // again.
  const SharedSave outer = std::exchange(copyOfFlush_, std::move(copy));
  const Task<bool> outerFlush = std::exchange(flushUnderWay_, written);
  const bool wasAnnouncing = std::exchange(isAnnouncing_, true);
  OnFlush.Raise(forceUpload);
  isAnnouncing_ = wasAnnouncing;
  copyOfFlush_ = outer;
  flushUnderWay_ = outerFlush;
}

// Makes the copy on first demand and keeps it for the other handlers of the same flush. Once the
// outermost Announce has ended there is none.
std::shared_ptr<const GameSaveFile> Persistence::CopyOfFlush() const {
  if (isAnnouncing_ && !copyOfFlush_ && saveFile_) {
    copyOfFlush_ = std::make_shared<const GameSaveFile>(*saveFile_);
  }
  return copyOfFlush_;
}

// makeText runs later and on the worker, so it must own what it reads and not touch the loaded
// save.
Task<bool> Persistence::WriteBeside(std::string fileName, std::function<std::string()> makeText) {
  return saveQueue_.Run([this, fileName = std::move(fileName), makeText = std::move(makeText)] {
    return files_.WriteAllText(fileName, cryptographer_.Encrypt(makeText()));
  });
}

Task<std::optional<std::string>> Persistence::ReadBeside(std::string fileName) {
  return saveQueue_.Run([this, fileName = std::move(fileName)] { return ReadJson(fileName); });
}

Task<> Persistence::DeleteBeside(std::string fileName) {
  return saveQueue_.Run([this, fileName = std::move(fileName)] { files_.Delete(fileName); });
}

// With flushes 1, 2 and 3 queued, the first job takes copy 3 and sets writtenCopy_ to 3; the
// others find nothing waiting and answer true, since 3 >= 2 and 3 >= 3. If that write fails, all
// three answer false and only a new flush brings another copy.
bool Persistence::WriteNewestCopy(long number) {
  SharedSave copy;
  long newest = 0;
  {
    const std::lock_guard guard(waitingLock_);
    copy = std::exchange(waitingCopy_, nullptr);
    newest = newestCopy_;
  }
  if (copy && Write(*copy)) writtenCopy_ = newest;
  return writtenCopy_ >= number;
}

bool Persistence::Write(const GameSaveFile& saveFile) {
  const std::string text = cryptographer_.Encrypt(saveFile.ToText());
  // A save that was loaded was kept at that time. A new game makes its backup before each whole
  // write: the first finds no file to copy, the second keeps the first.
  if (isNewGame_ && files_.Exists(saveFileName_)) KeepBackup();
  if (!files_.WriteAllText(saveFileName_, text)) return false;
  mark_ = SaveChanges::MarkOf(text);
  return true;
}

// mark_ is that of the save the changes were compared with: FlushChanges queues this only once
// that one is written, and later writes come after it in the queue.
bool Persistence::WriteChanges(const SaveChanges& changes) {
  return files_.WriteAllText(saveFileName_ + kChangesEnding,
                             cryptographer_.Encrypt(changes.ToText(mark_)));
}

bool Persistence::SavePreferences() {
  try {
    if (preferences_.HasChanges()) preferences_.Save();
    return true;
  } catch (...) {
    LogException(std::current_exception(), "the preferences were not saved");
    return false;
  }
}

Task<bool> Persistence::Overwrite(GameSaveFile saveFile) {
  DropWaitingCopy();
  // During the write nothing is loaded: SaveFile() gives null and a flush writes only the
  // preferences, so the old game cannot be written over the new one.
  const auto before = std::exchange(saveFile_, nullptr);
  const auto after = std::make_shared<GameSaveFile>(std::move(saveFile));
  const Task<bool> writing = saveQueue_.Run([this, after] { return Write(*after); });
  bool isWritten = false;
  try {
    isWritten = co_await writing;
  } catch (...) {
    saveFile_ = before;
    throw;
  }
  saveFile_ = isWritten ? after : before;
  co_return isWritten;
}

Task<> Persistence::Delete() {
  DropWaitingCopy();
  saveFile_ = nullptr;
  return saveQueue_.Run([this] {
    // The save itself last: cut off before, nothing has happened.
    for (const char* ending : {kBackupEnding, kTemporaryEnding, ""}) {
      files_.Delete(saveFileName_ + ending);
      files_.Delete(saveFileName_ + ending + kChangesEnding);
    }
  });
}

Task<> Persistence::PutAside() {
  return saveQueue_.Run([this] {
    std::string broken = kBrokenEnding;
    // One ending serves the whole group. If ActiveSave.json.broken exists, i = 2 gives .broken2,
    // and if that exists too, the next try is .broken3.
    for (int i = 2; files_.Exists(saveFileName_ + broken); ++i) {
      broken = kBrokenEnding + std::to_string(i);
    }
    // The save itself last, as in Delete.
    for (const char* ending : {kBackupEnding, kTemporaryEnding, ""}) {
      for (const char* changes : {"", kChangesEnding}) {
        const std::string file = saveFileName_ + ending + changes;
        if (files_.Exists(file)) files_.Move(file, file + broken);
      }
    }
  });
}

// A late flush must not bring the old game back.
void Persistence::DropWaitingCopy() {
  // The flush numbers stay, so a job whose copy is dropped here answers false. A write already
  // begun goes on, but ends before the job that the caller queues next.
  lastCopy_ = nullptr;
  const std::lock_guard guard(waitingLock_);
  waitingCopy_ = nullptr;
}

std::string Persistence::GetLastKnownUserId() const { return preferences_.GetString("UserId"); }
std::string Persistence::ReadSettings() const { return preferences_.GetString("Settings"); }
void Persistence::WriteSettings(const std::string& json) {
  preferences_.SetString("Settings", json);
}
// Must be called inside a catch block, as in LoadSettings: it logs the exception being handled.
void IPersistence::LogBrokenSettings() {
  LogException(std::current_exception(), "the settings cannot be read and begin anew");
}
