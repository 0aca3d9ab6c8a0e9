#pragma once

#include <optional>

#include "base/task.h"
#include "persistence/game_save_file.h"

class IPersistence;

// With which save the game goes on.
struct SaveChoice {
  enum class Kind { Current, Given, New };

  Kind kind = Kind::Current;
  std::optional<GameSaveFile> save;  // when it is given
};

// Loads the chosen save. False: that failed, and the one from before is loaded again. Throws when
// not even that was possible.
Task<bool> SwitchSave(IPersistence& persistence, SaveChoice choice);
