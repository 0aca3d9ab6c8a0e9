/*
 * Checks the choice and order of migration steps, what a step can see and change, and the ways in
 * which a migration ends early. Each test adds steps to the fixture and then calls its Migrate,
 * which builds a new runner from them. The runner is kept afterwards so that its progress flag can
 * be checked.
 */
#include "persistence/game_save_migration.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/log.h"
#include "persistence/testing/feature_records.h"
#include "toolkit/testing/manual_clock.h"

namespace {
// A step whose version and effect the test chooses. Without an action it leaves the save alone.
class TestStep : public IMigration {
 public:
  using Action = std::function<void(JsonValue&)>;
  explicit TestStep(const char* version, Action action = {}) : version_(version), action_(action) {}
  SemanticVersion Version() const override { return version_; }
  void Migrate(JsonValue& save) const override {
    if (action_) action_(save);
  }

 private:
  SemanticVersion version_;
  Action action_;
};

class MigrationTest : public testing::Test {
 protected:
  void Add(const char* version, TestStep::Action action = {}) {
    steps_.push_back(std::make_unique<TestStep>(version, action));
  }
  MigrationResult Migrate(const std::string& json, const char* target = "1.30.0") {
    // Moving the steps leaves steps_ empty, so each call needs its own Add calls first. The oldest
    // supported version is 0.18.0, and the application's 1.30.1 differs from the default target on
    // purpose of telling them apart.
    runner_.emplace(std::move(steps_), SemanticVersion(0, 18, 0), SemanticVersion(1, 30, 1),
                    clock_);
    return runner_->Migrate(json, SemanticVersion(target));
  }

  // Declared before runner_, which keeps a reference to it, and therefore destroyed after it.
  ManualDateTimeProvider clock_;
  std::vector<std::unique_ptr<IMigration>> steps_;
  std::optional<GameSaveMigration> runner_;
};
}  // namespace

TEST_F(MigrationTest, TakesTheStepsBetweenTheSaveAndTheTarget) {
  const struct {
    const char* version;
    const char* target;
    std::vector<std::string> steps;
  } cases[] = {
      {"0.18.0", "1.30.0", {"0.23.0", "1.4.0", "1.17.0", "1.30.0"}},
      {"1.4.0", "1.30.0", {"1.17.0", "1.30.0"}},
      {"1.0.0", "1.15.0", {"1.4.0"}},
      {"1.30.0", "1.30.0", {}},
  };
  for (const auto& each : cases) {
    std::vector<std::string> taken;
    // Added out of order, so the expected lists also prove the sorting. 0.23.0 has to come before
    // 1.4.0, and 1.4.0 before 1.17.0, which comparing them as text would get wrong.
    for (const char* step : {"1.30.0", "0.23.0", "1.17.0", "1.4.0"}) {
      Add(step, [&taken, step](JsonValue&) { taken.push_back(step); });
    }
    const MigrationResult result =
        Migrate("{\"model\":{\"version\":\"" + std::string(each.version) + "\"}}", each.target);
    EXPECT_EQ(taken, each.steps) << each.version;
    EXPECT_EQ(result.migrationsInfo.size(), taken.size());
    EXPECT_EQ(result.loadedVersion, SemanticVersion(each.version));
    // Holds in the last case too, where no step runs: the version is updated regardless.
    EXPECT_EQ(result.gameSave.model.version, SemanticVersion(1, 30, 1));
  }
}

TEST_F(MigrationTest, StepsSeeWhatTodaysRecordsNoLongerKnow) {
  Add("1.5.0", [this](JsonValue& save) {
    // Asked from inside a step, because the flag is set only while Migrate runs.
    EXPECT_TRUE(runner_->IsMigrationInProgress());
    // oldExperience is in the text but not in the records, so the 40 can only arrive if steps work
    // on the JSON tree.
    save["model"]["playerData"]["level"]["xp"] = *save.Find("model.oldExperience");
  });
  const MigrationResult result =
      Migrate(R"({"model":{"version":"1.0.0","oldExperience":40,"playerData":{"level":{}}}})");
  EXPECT_EQ(result.gameSave.model.playerData->level->xp, 40);
  EXPECT_FALSE(runner_->IsMigrationInProgress());
}

TEST_F(MigrationTest, ASaveThatCannotGoOnBecomesANewOne) {
  // One save is older than 0.18.0, one has no version and counts as 0.0.0, and one is new enough
  // but is given up by the step. The first two never reach the step.
  for (const char* json :
       {R"({"model":{"version":"0.17.9","id":"old"}})", R"({"model":{"id":"old"}})",
        R"({"model":{"version":"1.0.0","id":"old"}})"}) {
    Add("1.1.0", [](JsonValue&) {
      throw MigrationAbortAndWipeSaveException({1, 0, 0}, {1, 1, 0}, "too early");
    });
    std::vector<std::string> log;
    const LogListener listener([&](const LogEntry& entry) { log.push_back(entry.text); });
    const MigrationResult result = Migrate(json);
    EXPECT_TRUE(result.isWiped);
    // The length tells the new id from "old".
    EXPECT_EQ(result.gameSave.model.id.size(), 32u);
    EXPECT_EQ(result.loadedVersion, SemanticVersion::ZeroVersion);
    // Exactly one entry is allowed for each save. In the third case there is no "Migrated from"
    // entry, since that is logged after a step has returned.
    EXPECT_THAT(log, testing::ElementsAre(testing::AnyOf(
                         "Aborting migration from 0.17.9 to 0.18.0. Reason: Support for versions "
                         "prior to 0.18.0 was deprecated",
                         testing::StartsWith("Aborting migration from 0.0.0 to 0.18.0."),
                         "Aborting migration from 1.0.0 to 1.1.0. Reason: too early")));
  }
}

TEST_F(MigrationTest, RefusesWhatIsNoSave) {
  // The last text passes the version check and fails only when the whole model is read, because
  // playerData is a number.
  for (const char* json :
       {"", "[]", "{}", R"({"version":"1.0.0"})", R"({"model":{"version":"new"}})",
        R"({"model":{"version":"1.0.0","playerData":5}})"}) {
    EXPECT_THROW(Migrate(json), Error) << json;
    EXPECT_FALSE(runner_->IsMigrationInProgress());
  }
  // Here the text is good at first and the step spoils it, so the error comes from the second
  // check, in FromText.
  Add("1.1.0", [](JsonValue& save) { save.AsObject()->Remove("model"); });
  EXPECT_THROW(Migrate(R"({"model":{"version":"1.0.0"}})"), InvalidOperationError);
}
