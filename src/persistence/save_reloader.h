#pragma once

#include <optional>

struct GameSaveFile;

// Ends the running game and begins again with another save. One that cannot be loaded changes
// nothing: the player is told, and goes on with his own.
class ISaveReloader {
 public:
  virtual ~ISaveReloader() = default;
  virtual void ReloadWithNewSave(std::optional<GameSaveFile> save) = 0;  // none: a new game
};
