/*
 * Brings the text of a save up to a target version and reads it into today's records. Migrate
 * first reads nothing but the version, then MigrateFrom runs the due steps on the JSON tree and
 * parses the result in full. A save that must be given up ends in a new one marked as wiped; any
 * other error is logged and passed on to the caller.
 */
#include "persistence/game_save_migration.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "toolkit/clocks.h"

namespace {
// These two records list just the path to the version, so an old text can be asked for it even if
// the rest no longer fits today's records.
struct VersionOfSave {
  SemanticVersion version = {};
  static constexpr auto fields = Fields(Field{"version", &VersionOfSave::version});
};
struct SaveWithVersion {
  std::optional<VersionOfSave> model = {};
  static constexpr auto fields = Fields(Field{"model", &SaveWithVersion::model});
};

// Marks the current thread as migrating for as long as the object lives. The destructor puts back
// the empty id, which no running thread has, even when a step throws.
class OnThisThread {
 public:
  explicit OnThisThread(std::atomic<std::thread::id>& thread) : thread_(thread) {
    thread_ = std::this_thread::get_id();
  }
  ~OnThisThread() { thread_ = std::thread::id(); }
  OnThisThread(const OnThisThread&) = delete;

 private:
  std::atomic<std::thread::id>& thread_;
};

// A model without a version yields 0.0.0, which MigrateFrom then compares with the oldest
// supported version like any other.
SemanticVersion VersionIn(std::string_view json) {
  const auto save = FromJson<SaveWithVersion>(json);
  if (!save.model) throw InvalidOperationError("the text is no save file: it has no \"model\"");
  return save.model->version;
}
}  // namespace

MigrationAbortAndWipeSaveException::MigrationAbortAndWipeSaveException(const SemanticVersion& from,
                                                                       const SemanticVersion& to,
                                                                       const std::string& reason)
    : Error("Aborting migration from " + from.ToString() + " to " + to.ToString() +
            ". Reason: " + reason) {}

GameSaveMigration::GameSaveMigration(std::vector<std::unique_ptr<IMigration>> migrations,
                                     SemanticVersion minSupportedVersion,
                                     SemanticVersion applicationVersion,
                                     const IDateTimeProvider& clock)
    : migrations_(std::move(migrations)),
      minSupportedVersion_(minSupportedVersion),
      applicationVersion_(applicationVersion),
      clock_(clock) {
  // The loop in MigrateFrom relies on this order. Steps of equal version stay in the order in
  // which they were given.
  std::ranges::stable_sort(migrations_, {}, [](const auto& step) { return step->Version(); });
}

MigrationResult GameSaveMigration::Migrate(std::string_view json, const SemanticVersion& target) {
  const OnThisThread migrating(migratingThread_);
  try {
    return MigrateFrom(VersionIn(json), json, target);
  } catch (const MigrationAbortAndWipeSaveException& abort) {
    LogInfo("{}", abort.what());
    // loadedVersion and the list of steps stay empty, and the new file has no metadata.
    return {GameSaveFile::New(clock_.UtcNow()), {}, {}, true};
  } catch (...) {
    LogException(std::current_exception(), "the save cannot be brought up to date");
    throw;
  }
}

MigrationResult GameSaveMigration::MigrateFrom(const SemanticVersion& version,
                                               std::string_view json,
                                               const SemanticVersion& target) const {
  if (version < minSupportedVersion_) {
    throw MigrationAbortAndWipeSaveException(
        version, minSupportedVersion_,
        "Support for versions prior to " + minSupportedVersion_.ToString() + " was deprecated");
  }

  std::optional<JsonValue> save;  // only when there is something to change
  std::vector<SemanticVersion> taken;
  for (const auto& step : migrations_) {
    // The save's own version is excluded and the target included: from 1.4.0 to 1.30.0, a step
    // 1.4.0 is skipped, while 1.17.0 and 1.30.0 run.
    if (step->Version() <= version || step->Version() > target) continue;
    if (!save) save = FromJson<JsonValue>(json);
    step->Migrate(*save);
    LogInfo("Migrated from {} to {}", (taken.empty() ? version : taken.back()).ToString(),
            step->Version().ToString());
    taken.push_back(step->Version());
  }

  // Without a due step the original text is parsed as it came. FromText checks for "model" again,
  // since a step may have removed it.
  GameSaveFile file =
      GameSaveFile::FromText(save ? ToJson(*save) : std::string(json), clock_.UtcNow());
  // The save gets the version of the application, not that of the target or the last step.
  file.model.UpdateVersion(applicationVersion_);
  return {std::move(file), version, std::move(taken), false};
}
