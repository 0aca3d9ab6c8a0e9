#pragma once

#include <memory>
#include <vector>

#include "persistence/game_save_migration.h"

class IEntropy;
class Resources;

struct MigrationSources {
  const Resources& assets;
  const IEntropy& entropy;
};

// How the format of the save has changed since 0.18.0. Each step is a function on the JSON text's
// document in steps_0.cpp and steps_1.cpp, with a row in migrations.cpp. What a save does not have,
// a step leaves out: zeros are never written, and a player may not have met everything.
std::vector<std::unique_ptr<IMigration>> AllMigrations(const MigrationSources& sources);
