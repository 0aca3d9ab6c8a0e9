#pragma once

#include "base/coroutine_runner.h"

class Background;
class IBoardChangeNotifierModel;
class IEnergyModel;
class IOrderManagerModel;
class IPersistence;
class IQuestManagerModel;
class Scope;

// Saves the game at the end of each frame in which the player has done, got or lost something, so
// that a crash costs him no more than his last action.
class IMapPersistenceManagerModel {
 public:
  virtual ~IMapPersistenceManagerModel() = default;
  virtual void Initialize() = 0;
  virtual void ScheduleSave() = 0;
};

class MapPersistenceManagerModel : public IMapPersistenceManagerModel {
 public:
  MapPersistenceManagerModel(IBoardChangeNotifierModel& boardChangeNotifier, IEnergyModel& energy,
                             IQuestManagerModel& questManager, IPersistence& persistence,
                             ICoroutineRunner& runner, Background& background,
                             IOrderManagerModel& orderManagerModel);

  void Initialize() override;
  void ScheduleSave() override;

 private:
  static constexpr float kSaveIntervalSeconds = 5;  // after a write that has failed

  static Routine Save(MapPersistenceManagerModel& self);

  IBoardChangeNotifierModel& boardChangeNotifier_;
  IEnergyModel& energy_;
  IQuestManagerModel& questManager_;
  IPersistence& persistence_;
  Background& background_;
  IOrderManagerModel& orderManagerModel_;
  bool isSaved_ = true;  // or about to be
  UniqueCoroutine saveRoutine_;
  Subscriptions subscriptions_;
};

void InstallMapPersistence(Scope& models);
