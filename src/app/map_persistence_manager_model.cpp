#include "app/map_persistence_manager_model.h"

#include "app/save_triggers.h"
#include "base/starts.h"
#include "base/task_runner.h"
#include "board/board_change_notifier.h"
#include "economy/energy/energy.h"
#include "orders/order_manager_model.h"
#include "persistence/persistence.h"
#include "quests/quest_manager.h"

MapPersistenceManagerModel::MapPersistenceManagerModel(
    IBoardChangeNotifierModel& boardChangeNotifier, IEnergyModel& energy,
    IQuestManagerModel& questManager, IPersistence& persistence, ICoroutineRunner& runner,
    Background& background, IOrderManagerModel& orderManagerModel)
    : boardChangeNotifier_(boardChangeNotifier),
      energy_(energy),
      questManager_(questManager),
      persistence_(persistence),
      background_(background),
      orderManagerModel_(orderManagerModel),
      saveRoutine_(runner) {}

void MapPersistenceManagerModel::Initialize() {
  const auto saveSoon = [this](const auto&...) { ScheduleSave(); };
  subscriptions_ += boardChangeNotifier_.OnBoardUpdated.Subscribe(saveSoon);
  subscriptions_ += energy_.OnEnergyRestored.Subscribe(saveSoon);
  subscriptions_ += questManager_.OnQuestRewarded.Subscribe(saveSoon);
  subscriptions_ += orderManagerModel_.OnOrderRewarded.Subscribe(saveSoon);
}

void MapPersistenceManagerModel::ScheduleSave() {
  isSaved_ = false;
  if (!saveRoutine_.IsRunning()) saveRoutine_.Start(Save(*this));
}

// One write at a time: what changes meanwhile goes into the next.
Routine MapPersistenceManagerModel::Save(MapPersistenceManagerModel& self) {
  while (!self.isSaved_) {
    co_await EndOfFrame();  // an action has paid and got all by then
    self.isSaved_ = true;
    const Task<bool> saving = self.persistence_.Flush(false);
    self.background_.Detach(saving, "autosave");  // it goes on when the map ends
    if (co_await saving) continue;
    self.isSaved_ = false;
    co_await Seconds(kSaveIntervalSeconds);  // the player may make room on the disk
  }
}

void InstallMapPersistence(Scope& models) {
  models.Add<MapPersistenceManagerModel>().As<IMapPersistenceManagerModel>();
  models.Get<Starts>().Add<IMapPersistenceManagerModel>();
  models.Add<SaveTriggers>().WithExisting(models);
  models.Get<Starts>().Add<SaveTriggers>();
}
