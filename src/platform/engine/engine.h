#pragma once

#include <string>
#include <vector>

#include "base/frame_clock.h"
#include "base/main_thread.h"
#include "base/routine.h"
#include "base/scope.h"
#include "base/task_runner.h"
#include "platform/engine/input/input.h"
#include "platform/engine/motion/ending.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/shell/device.h"
#include "platform/engine/sound/sound.h"
#include "platform/storage/resources.h"

// Everything that one running game stands on, with a window or without. Two may run in one process.
class Engine {
 public:
  explicit Engine(std::vector<std::string> assetFolders, DeviceSettings device = {});
  ~Engine();

  // One frame, in the order that the whole game relies on. While the game is paused only the main
  // thread's callbacks run.
  void Frame(double realSeconds, double gameSeconds);
  void Frame(double seconds = 1.0 / 60) { Frame(seconds, seconds); }

  static constexpr double kFixedStep = 0.02;

  FrameClock clock;
  Device device;
  MainThread mainThread{clock};
  TaskRunner workers{mainThread};
  Background background{mainThread};
  Resources resources;
  Templates templates{resources};
  SoundMixer sound{resources, clock};
  EndingQueue endings;
  Motions motions{clock, endings, resources};
  RoutineScheduler routines{clock};
  Scope scope{"engine"};  // offers all of these to whoever asks by type
  // These two know the stage and outlive it: dying components may still ask them.
  Input input{stage};
  Scenes scenes{stage, routines, templates, resources};
  Stage stage{clock, routines, scope};

 private:
  double untilFixedStep_ = kFixedStep;
};
