#pragma once

#include <atomic>

#include "base/task_runner.h"
#include "persistence/game_save_migration.h"

class PersistenceFileManager;
class Preferences;
struct SaveChanges;
class StringCryptographer;

struct GameSaveLoadResult {
  std::optional<GameSaveFile> saveFile = {};         // none: there is no such file
  SemanticVersion version = {};                      // which the save had in the file
  std::vector<SemanticVersion> migrationsInfo = {};  // the steps that brought it up to date
  bool isWiped = {};                                 // too old: `saveFile` is a new game
  bool hasLostRecords = {};                          // that may be: see saved.h
};

// There is a save, but neither it nor its backup can be read. They are as they were.
class BrokenSaveError : public Error {
 public:
  using Error::Error;
};

// Owns the loaded save, which the game changes in place, and is the only way to load, write,
// replace or delete it. Main thread only; no call waits for the disk.
class IPersistence {
 public:
  virtual ~IPersistence() = default;

  // A flush has begun. True: the copy in the cloud shall follow at once.
  Event<bool> OnFlush;

  virtual GameSaveFile* SaveFile() = 0;               // null: nothing is loaded
  virtual const GameSaveMetadata* LocalMeta() = 0;    // null: it never was in the cloud
  virtual SemanticVersion LoadedVersion() const = 0;  // which the loaded save had in its file
  virtual const IGameSaveMigration& Migration() const = 0;
  virtual const std::string& SaveFileName() const = 0;

  // The version that loading brings a save to; at first the game's own.
  virtual SemanticVersion Version() const = 0;
  virtual void SetVersion(const SemanticVersion& version) = 0;

  // Loads the save, or begins a new one when there is none. Fails, and leaves all files as they
  // are, when there is one that cannot be read: with a BrokenSaveError where trying again is no
  // use.
  virtual Task<> Load(SemanticVersion target, bool skipMigration = false) = 0;
  Task<> Initialize() { return Load(Version()); }

  // Of other files and texts; the loaded save is not touched.
  virtual Task<GameSaveLoadResult> LoadSaveFile(std::string fileName, bool skipMigration,
                                                SemanticVersion target) = 0;
  virtual Task<GameSaveLoadResult> DeserializeSaveFile(std::string json, bool skipMigration,
                                                       SemanticVersion target) = 0;

  // Writes the save as it is now, and the preferences. False: they are not on the disk; try again.
  virtual Task<bool> Flush(bool forceUpload) = 0;
  // The same after each action of the player: writes only what has changed since the save was last
  // written as a whole, into a file beside it. Loading brings them together.
  virtual Task<bool> FlushChanges() = 0;
  // Writes the save as a whole when a FlushChanges has left it behind; nobody is told.
  virtual Task<bool> CatchUp() = 0;
  // For handlers of OnFlush: the copy that is being written, and whether it, or a newer one, is on
  // the disk. Any thread may read the copy.
  virtual std::shared_ptr<const GameSaveFile> CopyOfFlush() const = 0;
  virtual Task<bool> FlushUnderWay() const = 0;

  // To know the loaded save again after a wait: empty once another one has taken its place.
  virtual std::weak_ptr<GameSaveFile> LoadedSave() const = 0;

  // Other files beside the save, enciphered like it. Reading one that is not there gives none.
  virtual Task<bool> WriteBeside(std::string fileName, std::function<std::string()> makeText) = 0;
  virtual Task<std::optional<std::string>> ReadBeside(std::string fileName) = 0;
  virtual Task<> DeleteBeside(std::string fileName) = 0;

  // Takes another save in place of the loaded one. False: the old one is still there.
  virtual Task<bool> Overwrite(GameSaveFile saveFile) = 0;
  virtual Task<> Delete() = 0;
  // After a BrokenSaveError: the next load begins a new game. The broken files stay beside it,
  // under names that end in ".broken".
  virtual Task<> PutAside() = 0;

  virtual std::string GetLastKnownUserId() const = 0;

  // The player's options, which belong to the machine and not to the save.
  template <class Settings>
  Settings LoadSettings() const;
  template <class Settings>
  void UpdateSettings(const Settings& settings) {
    WriteSettings(ToJson(settings));
  }

 private:
  virtual std::string ReadSettings() const = 0;  // "" when there are none
  virtual void WriteSettings(const std::string& json) = 0;
  static void LogBrokenSettings();
};

class Persistence : public IPersistence {
 public:
  Persistence(MainThread& mainThread, PersistenceFileManager& files,
              const StringCryptographer& cryptographer, IGameSaveMigration& migration,
              Preferences& preferences, const IDateTimeProvider& clock, const IEntropy& entropy,
              SemanticVersion applicationVersion);

  GameSaveFile* SaveFile() override { return saveFile_.get(); }
  const GameSaveMetadata* LocalMeta() override;
  SemanticVersion LoadedVersion() const override;
  const IGameSaveMigration& Migration() const override { return migration_; }
  const std::string& SaveFileName() const override { return saveFileName_; }
  SemanticVersion Version() const override { return version_; }
  void SetVersion(const SemanticVersion& version) override { version_ = version; }

  Task<> Load(SemanticVersion target, bool skipMigration = false) override;
  Task<GameSaveLoadResult> LoadSaveFile(std::string fileName, bool skipMigration,
                                        SemanticVersion target) override;
  Task<GameSaveLoadResult> DeserializeSaveFile(std::string json, bool skipMigration,
                                               SemanticVersion target) override;
  Task<bool> Flush(bool forceUpload) override;
  Task<bool> FlushChanges() override;
  Task<bool> CatchUp() override;
  std::shared_ptr<const GameSaveFile> CopyOfFlush() const override;
  Task<bool> FlushUnderWay() const override { return flushUnderWay_; }
  std::weak_ptr<GameSaveFile> LoadedSave() const override { return saveFile_; }
  Task<bool> WriteBeside(std::string fileName, std::function<std::string()> makeText) override;
  Task<std::optional<std::string>> ReadBeside(std::string fileName) override;
  Task<> DeleteBeside(std::string fileName) override;
  Task<bool> Overwrite(GameSaveFile saveFile) override;
  Task<> Delete() override;
  Task<> PutAside() override;
  std::string GetLastKnownUserId() const override;

 private:
  struct Attempt;
  using SharedSave = std::shared_ptr<const GameSaveFile>;

  std::string ReadSettings() const override;
  void WriteSettings(const std::string& json) override;

  Task<GameSaveLoadResult> LoadWhatIsWhole(SemanticVersion target, bool skipMigration);
  Task<Attempt> TryToLoad(std::string fileName, bool skipMigration, SemanticVersion target);
  void DropWaitingCopy();
  Task<bool> WriteSoon();
  void Announce(bool forceUpload, SharedSave copy, const Task<bool>& written);

  // On the save queue:
  std::optional<std::string> ReadJson(const std::string& fileName) const;
  std::string WithItsChanges(const std::string& fileName, std::string json) const;
  GameSaveLoadResult Parse(const std::string& json, bool skipMigration,
                           const SemanticVersion& target) const;
  void GoOnWith(const std::string& ending);
  void KeepAs(const std::string& ending);  // throws when there is no room for it
  void KeepOld();
  void KeepBackup();
  bool Write(const GameSaveFile& saveFile);
  bool WriteChanges(const SaveChanges& changes);
  bool WriteNewestCopy(long number);
  bool SavePreferences();

  PersistenceFileManager& files_;
  const StringCryptographer& cryptographer_;
  IGameSaveMigration& migration_;
  Preferences& preferences_;
  const IDateTimeProvider& clock_;
  const IEntropy& entropy_;
  const SemanticVersion applicationVersion_;
  const std::string saveFileName_ = "ActiveSave.json";

  std::shared_ptr<GameSaveFile> saveFile_;
  SemanticVersion loadedVersion_;
  SemanticVersion version_;
  bool isLoading_ = false;
  bool isAnnouncing_ = false;
  mutable SharedSave copyOfFlush_;  // made when somebody wants it
  Task<bool> flushUnderWay_;
  SharedSave
      lastCopy_;  // the save as it was last written as a whole; none: not since it was loaded
  bool isBehind_ = false;  // changes were written since then

  // Flushes are numbered. A new one replaces the copy that still waits, and speaks for it.
  std::mutex waitingLock_;
  SharedSave waitingCopy_;
  long newestCopy_ = 0;
  std::atomic<long> writtenCopy_ = 0;    // changes on the save queue
  std::string mark_;                     // of the written one; on the save queue
  std::atomic<bool> isNewGame_ = false;  // begun in this run: no file was loaded that is its backup

  // One thread, so one job after another. The end of this object waits for the last one.
  TaskRunner saveQueue_;
};

template <class Settings>
Settings IPersistence::LoadSettings() const {
  const std::string json = ReadSettings();
  try {
    auto settings = json.empty() ? std::nullopt : FromJson<std::optional<Settings>>(json);
    if (settings) return *std::move(settings);
  } catch (const JsonError&) {
    LogBrokenSettings();
  }
  return NewRecord<Settings>();
}
