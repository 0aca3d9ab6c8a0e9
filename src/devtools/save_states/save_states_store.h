#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/error.h"
#include "base/task.h"
#include "persistence/game_save_file.h"

// A snapshot that another state of the game's code has written: today's records can't hold it.
class ForeignSaveError : public Error {
 public:
  using Error::Error;
};

// A place for snapshots. Everything that fails throws.
class ISaveStatesStore {
 public:
  virtual ~ISaveStatesStore() = default;
  virtual Task<std::vector<std::string>> List() = 0;
  virtual Task<GameSaveFile> Read(std::string name) = 0;  // brought up to date
  virtual Task<> KeepRunningGame(std::string name) = 0;   // as it was flushed last
  virtual Task<> Write(std::string name, GameSaveFile save) = 0;
  virtual Task<> Delete(std::string name) = 0;
};

// Throws a ForeignSaveError. Text that is no JSON may be an enciphered save, and passes.
void CheckThatSaveFits(const std::string& name, const std::string& json);
void WarnOfForeignSave(const std::string& name);
