/*
 * Ties save format versions to the functions that change a save for them, and wraps each table row
 * in an IMigration object. AllMigrations makes one object per row, in table order, which is
 * ascending by version; calling Migrate on one passes the save and the sources to the row's
 * function.
 */
#include "persistence/migrations/migrations.h"

#include "persistence/migrations/steps.h"

namespace {

struct MigrationRow {
  SemanticVersion version;
  MigrationStep step;
};

const MigrationRow kMigrations[] = {
    {{0, 23, 0}, Migrate_0_23_0}, {{0, 28, 0}, Migrate_0_28_0}, {{1, 4, 0}, Migrate_1_4_0},
    {{1, 5, 0}, Migrate_1_5_0},   {{1, 8, 0}, Migrate_1_8_0},   {{1, 12, 1}, Migrate_1_12_1},
    {{1, 13, 0}, Migrate_1_13_0}, {{1, 15, 0}, Migrate_1_15_0}, {{1, 16, 2}, Migrate_1_16_2},
    {{1, 17, 0}, Migrate_1_17_0}, {{1, 18, 0}, Migrate_1_18_0}, {{1, 28, 0}, Migrate_1_28_0},
    {{1, 30, 0}, Migrate_1_30_0},
};

class RowMigration : public IMigration {
 public:
  RowMigration(const MigrationRow& row, const MigrationSources& sources)
      : row_(row), sources_(sources) {}
  SemanticVersion Version() const override { return row_.version; }
  void Migrate(JsonValue& save) const override { row_.step(save, sources_); }

 private:
  // The row may be held by reference because kMigrations is static. The sources are copied, but
  // the copy holds references itself, so assets and entropy must outlive the migrations.
  const MigrationRow& row_;
  const MigrationSources sources_;
};

}  // namespace

std::vector<std::unique_ptr<IMigration>> AllMigrations(const MigrationSources& sources) {
  std::vector<std::unique_ptr<IMigration>> migrations;
  for (const MigrationRow& row : kMigrations) {
    migrations.push_back(std::make_unique<RowMigration>(row, sources));
  }
  return migrations;
}
