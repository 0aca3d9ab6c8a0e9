/*
 * Puts the parts of a running game together and drives them frame by frame. The constructor offers
 * the members by type in `scope` and tells the templates which tags and attributes stand for which
 * component. Frame() then calls the parts in a fixed order, so that later ones see what earlier
 * ones did in the same frame.
 */
#include "platform/engine/engine.h"

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/input/touch_dimmer.h"
#include "platform/engine/input/touch_solid.h"
#include "platform/engine/motion/animator.h"
#include "platform/engine/motion/bursts.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/motion/timeline.h"
#include "platform/engine/scene/camera.h"
#include "platform/engine/text/text.h"

Engine::Engine(std::vector<std::string> assetFolders, DeviceSettings deviceSettings)
    : device(std::move(deviceSettings)), resources(std::move(assetFolders)) {
  scope.AddExisting(clock);
  scope.AddExisting(mainThread);
  // Also found by who asks for the interface.
  scope.AddExisting(workers).As<ITaskRunner>();
  scope.AddExisting(background);
  scope.AddExisting(resources);
  scope.AddExisting(templates);
  scope.AddExisting(endings);
  scope.AddExisting(motions);
  scope.AddExisting(routines);
  scope.AddExisting(input);
  scope.AddExisting(stage);
  scope.Add<WorldSight>();
  scope.AddExisting(device);
  scope.AddExisting(device.GetPreferences());
  scope.AddExisting(sound);
  scope.AddExisting(scenes);

  // Register() names an element, RegisterAttribute() a component put on an element of another
  // kind; Button has both.
  templates.RegisterAttribute<Panel>("skin");
  templates.Register<Image>("Image");
  templates.Register<Text>("Text");
  templates.Register<Button>("Button");
  templates.RegisterAttribute<Button>("button");
  templates.RegisterAttribute<Solid>("solid");
  templates.Register<Dimmer>("Dimmer");
  templates.Register<Camera>("Camera");
  templates.Register<WorldRoot>("World");
  templates.Register<Bursts>("Bursts");
  templates.RegisterAttribute<ClipPlayer>("animation");
  templates.RegisterAttribute<Animator>("animator");
  templates.RegisterAttribute<TimelinePlayer>("timeline");
}

Engine::~Engine() = default;

void Engine::Frame(double realSeconds, double gameSeconds) {
  clock.Advance(realSeconds, gameSeconds);
  input.Step();
  mainThread.Drain();
  sound.Update();
  // Read after the callbacks, so a pause that one of them sets holds for this very frame.
  if (clock.isPaused) return;

  // Counts down to the next step and keeps the rest: 0.05 s from 0.02 leaves -0.03, so two steps
  // run and 0.01 remains.
  untilFixedStep_ -= clock.DeltaTime();
  for (; untilFixedStep_ <= 0; untilFixedStep_ += kFixedStep) {
    routines.Step(RoutinePhase::FixedStep);
  }
  stage.Update();
  routines.Step(RoutinePhase::Frame);
  motions.Step();
  endings.RaiseAll();
  stage.LateUpdate();
  scope.Get<WorldSight>().Look();
  stage.Layout();
  stage.Draw();
  routines.Step(RoutinePhase::EndOfFrame);
  stage.FreeDestroyed();
}
