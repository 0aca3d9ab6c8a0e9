#pragma once

#include "base/coroutine_runner.h"

class Background;
class IBoardChangeNotifierModel;
class IEnergyModel;
class IOrderManagerModel;
class IPersistence;
class IQuestManagerModel;
class ITimeProvider;
class Scope;

// Saves the game when the player pauses for a few seconds after a change.
class IMapPersistenceManagerModel {
 public:
  virtual ~IMapPersistenceManagerModel() = default;
  virtual void Initialize() = 0;
};

class MapPersistenceManagerModel : public IMapPersistenceManagerModel {
 public:
  MapPersistenceManagerModel(IBoardChangeNotifierModel& boardChangeNotifier, IEnergyModel& energy,
                             IQuestManagerModel& questManager, IPersistence& persistence,
                             const ITimeProvider& timeProvider, ICoroutineRunner& runner,
                             Background& background, IOrderManagerModel& orderManagerModel);

  void Initialize() override;

 private:
  static constexpr float SAVE_INTERVAL_SECONDS = 5;

  void ScheduleSave();
  static Routine Save(MapPersistenceManagerModel& self);

  IBoardChangeNotifierModel& boardChangeNotifier_;
  IEnergyModel& energy_;
  IQuestManagerModel& questManager_;
  IPersistence& persistence_;
  const ITimeProvider& timeProvider_;
  Background& background_;
  IOrderManagerModel& orderManagerModel_;
  float nextSaveTime_ = 0;
  bool isSaved_ = true;  // or about to be
  UniqueCoroutine saveRoutine_;
  Subscriptions subscriptions_;
};

void InstallMapPersistence(Scope& models);
