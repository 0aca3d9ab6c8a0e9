#include "platform/engine/engine.h"

#include "platform/engine/button.h"
#include "platform/engine/camera.h"
#include "platform/engine/image.h"
#include "platform/engine/text.h"
#include "platform/engine/touch_dimmer.h"
#include "platform/engine/touch_solid.h"

Engine::Engine(std::vector<std::string> assetFolders) : resources(std::move(assetFolders)) {
  scope.AddExisting(clock);
  scope.AddExisting(mainThread);
  scope.AddExisting(workers).As<ITaskRunner>();
  scope.AddExisting(background);
  scope.AddExisting(resources);
  scope.AddExisting(templates);
  scope.AddExisting(endings);
  scope.AddExisting(routines);
  scope.AddExisting(input);
  scope.AddExisting(stage);
  scope.Add<WorldSight>();

  templates.RegisterAttribute<Panel>("skin");
  templates.Register<Image>("Image");
  templates.Register<Text>("Text");
  templates.Register<Button>("Button");
  templates.RegisterAttribute<Button>("button");
  templates.RegisterAttribute<Solid>("solid");
  templates.Register<Dimmer>("Dimmer");
  templates.Register<Camera>("Camera");
  templates.Register<WorldRoot>("World");
}

Engine::~Engine() = default;

void Engine::Frame(double realSeconds, double gameSeconds) {
  clock.Advance(realSeconds, gameSeconds);
  input.Step();
  mainThread.Drain();
  if (clock.isPaused) return;

  untilFixedStep_ -= clock.DeltaTime();
  for (; untilFixedStep_ <= 0; untilFixedStep_ += kFixedStep) {
    routines.Step(RoutinePhase::FixedStep);
  }
  stage.Update();
  routines.Step(RoutinePhase::Frame);
  endings.RaiseAll();
  stage.LateUpdate();
  stage.Layout();
  stage.Draw();
  routines.Step(RoutinePhase::EndOfFrame);
  stage.FreeDestroyed();
}
