#pragma once

#include "base/coroutine_runner.h"

class ActCameraController;
class ActCameraView;
class ActContainerView;
class ActDirectorModel;
class BaseActStepModel;
class MapView;

// What the controllers of all steps work with.
struct ActStepContext {
  ActStepContext(const ActDirectorModel& director, MapView& map, ActCameraController& camera,
                 ICoroutineRunner& runner)
      : director(director), map(map), camera(camera), runner(runner) {}

  const ActDirectorModel& director;
  MapView& map;
  ActCameraController& camera;
  ICoroutineRunner& runner;
};

// What is seen of one kind of step. It answers its model's events, at once unless a hook takes its
// time.
class BaseActStepController {
 public:
  BaseActStepController(BaseActStepModel& model, const ActStepContext& context);
  virtual ~BaseActStepController() = default;

  void Initialize();
  void CleanUp() { OnActEndedCleanUp(); }  // at the end of every act

 protected:
  virtual void OnSetup() {}
  virtual void OnExecutionStart() { CompleteExecution(); }
  virtual void OnExecutionEnd() {}
  virtual void OnFastForward() {}  // leaves the scene as the step would have
  virtual void OnAbandoned() {}    // takes down what is still shown; a fast-forward follows
  virtual void OnActEndedCleanUp() {}

  void CompleteExecution();                           // the step's own work may begin
  Routine AnimateCamera(const ActCameraView* pivot);  // null: it stays

  const ActStepContext& context_;
  Ref<ActContainerView> currentActView_;  // empty when the map has no container for the act
  UniqueCoroutine animationRoutine_;

 private:
  void FindActContainerView();

  BaseActStepModel& step_;
  Subscriptions subscriptions_;
};
