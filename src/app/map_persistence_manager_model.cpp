#include "app/map_persistence_manager_model.h"

#include "base/starts.h"
#include "base/task_runner.h"
#include "board/board_change_notifier.h"
#include "economy/energy/energy.h"
#include "orders/order_manager_model.h"
#include "persistence/persistence.h"
#include "quests/quest_manager_model.h"
#include "toolkit/clocks.h"

MapPersistenceManagerModel::MapPersistenceManagerModel(
    IBoardChangeNotifierModel& boardChangeNotifier, IEnergyModel& energy,
    IQuestManagerModel& questManager, IPersistence& persistence, const ITimeProvider& timeProvider,
    ICoroutineRunner& runner, Background& background, IOrderManagerModel& orderManagerModel)
    : boardChangeNotifier_(boardChangeNotifier),
      energy_(energy),
      questManager_(questManager),
      persistence_(persistence),
      timeProvider_(timeProvider),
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

// Each change puts the save off again. In steady play the one that comes with the session's time
// is the only one.
void MapPersistenceManagerModel::ScheduleSave() {
  isSaved_ = false;
  nextSaveTime_ = timeProvider_.Time() + SAVE_INTERVAL_SECONDS;
  if (!saveRoutine_.IsRunning()) saveRoutine_.Start(Save(*this));
}

Routine MapPersistenceManagerModel::Save(MapPersistenceManagerModel& self) {
  while (!self.isSaved_) {
    while (self.timeProvider_.Time() < self.nextSaveTime_) co_await Seconds(1);
    self.isSaved_ = true;
    const Task<bool> saving = self.persistence_.Flush(false);
    self.background_.Detach(saving, "autosave");  // it goes on when the map ends
    if (!co_await saving) self.ScheduleSave();    // the player may make room on the disk
  }
}

void InstallMapPersistence(Scope& models) {
  models.Add<MapPersistenceManagerModel>().As<IMapPersistenceManagerModel>();
  models.Get<Starts>().Add<IMapPersistenceManagerModel>();
}
