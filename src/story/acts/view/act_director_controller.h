/*
 * Ties the act models to what is seen on the map. The two manager models are held as const
 * references, while the director, map, camera and stage may be changed from here. Apart from the
 * current view, the coroutine and the subscriptions, the members are references, so the objects
 * passed in must outlive this one.
 */
#pragma once

#include <vector>

#include "base/coroutine_runner.h"

class ActCameraController;
class ActContainerView;
class ActDirectorModel;
class ActStageController;
class BaseActStepController;
class IActManagerModel;
class IQuestManagerModel;
class MapView;

using ActStepControllers = std::vector<BaseActStepController*>;

// Sets the scene when an act begins, and clears it at the end: stage, camera, the steps' leftovers.
class ActDirectorController {
 public:
  ActDirectorController(ActDirectorModel& director, const IActManagerModel& schedule,
                        const IQuestManagerModel& quests, MapView& map, ActCameraController& camera,
                        ActStageController& stage, const ActStepControllers& steps,
                        ICoroutineRunner& runner);

  void Initialize();

 private:
  void HandleActStarted();
  void HandleActCleanUp();
  Routine EndAct();
  Routine ReturnCamera();
  const ActContainerView* ContainerOfQuest(int questId) const;

  ActDirectorModel& director_;
  const IActManagerModel& schedule_;
  const IQuestManagerModel& quests_;
  MapView& map_;
  ActCameraController& camera_;
  ActStageController& stage_;
  // The list itself is not copied: a step controller added to it later is seen here too.
  const ActStepControllers& steps_;
  Ref<ActContainerView> currentActView_;
  UniqueCoroutine end_;
  Subscriptions subscriptions_;
};
