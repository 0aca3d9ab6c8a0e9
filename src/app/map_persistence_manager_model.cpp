#include "app/map_persistence_manager_model.h"

#include "app/save_triggers.h"
#include "base/starts.h"
#include "base/task_runner.h"
#include "persistence/persistence.h"

void MapPersistenceManagerModel::ScheduleSave() {
  isSaved_ = false;
  if (!saveRoutine_.IsRunning()) saveRoutine_.Start(Save(*this));
}

// One write at a time: what changes meanwhile goes into the next.
Routine MapPersistenceManagerModel::Save(MapPersistenceManagerModel& self) {
  while (!self.isSaved_) {
    co_await EndOfFrame();  // an action has paid and got all by then
    self.isSaved_ = true;
    const Task<bool> saving = self.persistence_.FlushChanges();
    self.background_.Detach(saving, "autosave");  // it goes on when the map ends
    if (co_await saving) continue;
    self.isSaved_ = false;
    co_await Seconds(kSaveIntervalSeconds);  // the player may make room on the disk
  }
  self.restRoutine_.Start(CatchUp(self));
}

Routine MapPersistenceManagerModel::CatchUp(MapPersistenceManagerModel& self) {
  co_await Seconds(kSaveIntervalSeconds);
  self.background_.Detach(self.persistence_.CatchUp(), "save at rest");
}

void InstallMapPersistence(Scope& models) {
  models.Add<MapPersistenceManagerModel>();
  models.Add<SaveTriggers>().WithExisting(models);
  models.Get<Starts>().Add<SaveTriggers>();
}
