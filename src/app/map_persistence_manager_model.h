#pragma once

#include "base/coroutine_runner.h"

class Background;
class IPersistence;
class Scope;

// Saves the game at the end of each frame in which the player has done, got or lost something, so
// that a crash costs him no more than his last action. What counts as that stands in
// save_triggers.cpp.
class MapPersistenceManagerModel {
 public:
  MapPersistenceManagerModel(IPersistence& persistence, ICoroutineRunner& runner,
                             Background& background)
      : persistence_(persistence),
        background_(background),
        saveRoutine_(runner),
        restRoutine_(runner) {}

  void ScheduleSave();

 private:
  // After a write that has failed; and how long the player rests before the save is written whole.
  static constexpr float kSaveIntervalSeconds = 5;

  static Routine Save(MapPersistenceManagerModel& self);
  static Routine CatchUp(MapPersistenceManagerModel& self);

  IPersistence& persistence_;
  Background& background_;
  bool isSaved_ = true;  // or about to be
  UniqueCoroutine saveRoutine_;
  UniqueCoroutine restRoutine_;
};

void InstallMapPersistence(Scope& models);
