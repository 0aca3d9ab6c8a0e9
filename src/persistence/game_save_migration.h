#pragma once

#include <atomic>
#include <memory>
#include <thread>
#include <vector>

#include "base/error.h"
#include "persistence/game_save_file.h"

class IDateTimeProvider;

// One change of the save's format. It rewrites the text as it was, so nothing is lost that today's
// records no longer know:
//   void Version_1_28_0::Migrate(JsonValue& save) const {
//     save["model"]["gameSessionData"]["playerCategorizationBehaviourData"] = JsonValue::Object();
//   }
class IMigration {
 public:
  virtual ~IMigration() = default;
  virtual SemanticVersion Version() const = 0;      // for saves that are older than this
  virtual void Migrate(JsonValue& save) const = 0;  // the whole file, "model" and "metadata"
};

// Thrown by a step for a save that cannot go on: the player begins anew.
class MigrationAbortAndWipeSaveException : public Error {
 public:
  MigrationAbortAndWipeSaveException(const SemanticVersion& from, const SemanticVersion& to,
                                     const std::string& reason);
};

struct MigrationResult {
  GameSaveFile gameSave = {};
  SemanticVersion loadedVersion = {};                // before the migration
  std::vector<SemanticVersion> migrationsInfo = {};  // the steps that were taken
  bool isWiped = {};                                 // the old save could not be taken over
};

class IGameSaveMigration {
 public:
  virtual ~IGameSaveMigration() = default;
  virtual bool IsMigrationInProgress() const = 0;  // on this thread: others go on meanwhile
  virtual MigrationResult Migrate(std::string_view json, const SemanticVersion& target) = 0;
  virtual SemanticVersion MinSupportedVersion() const = 0;
};

// Brings old saves up to date, step by step; one at a time, on any thread.
class GameSaveMigration : public IGameSaveMigration {
 public:
  GameSaveMigration(std::vector<std::unique_ptr<IMigration>> migrations,
                    SemanticVersion minSupportedVersion, SemanticVersion applicationVersion,
                    const IDateTimeProvider& clock);

  bool IsMigrationInProgress() const override {
    return migratingThread_ == std::this_thread::get_id();
  }
  MigrationResult Migrate(std::string_view json, const SemanticVersion& target) override;
  SemanticVersion MinSupportedVersion() const override { return minSupportedVersion_; }

 private:
  MigrationResult MigrateFrom(const SemanticVersion& version, std::string_view json,
                              const SemanticVersion& target) const;

  std::vector<std::unique_ptr<IMigration>> migrations_;  // the oldest first
  const SemanticVersion minSupportedVersion_;
  const SemanticVersion applicationVersion_;
  const IDateTimeProvider& clock_;
  std::atomic<std::thread::id> migratingThread_;
};
