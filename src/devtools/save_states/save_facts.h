#pragma once

#include <string>

#include "persistence/game_save_file.h"

// By what a developer knows a snapshot.
struct SaveFacts {
  std::string mapId;
  int softCurrency = 0;
  int hardCurrency = 0;
  int level = 0;
  std::string version;

  std::string ToText() const;
};

SaveFacts FactsOf(const GameSaveFile& save);
