#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "platform/engine/shell/shell.h"

class Object;

// Plays a game as its player would, for tests: on a folder of its own, with a clock that moves only
// when it is told to. Controls are named by their ids, "shop/buy" is the first "buy" below "shop".
// What is not there, or cannot be touched, throws. What a worker is given in one frame is done at
// the beginning of the next, so the same moves give the same game, however fast the machine is.
class Journey {
 public:
  // Builds the game into the engine; what it returns dies when the game ends.
  using MakeGame = std::function<std::shared_ptr<void>(Engine&)>;

  Journey(ShellSettings settings, MakeGame makeGame);
  ~Journey();

  void Start();
  bool Close();  // by the window's button; false: the game refused
  void Kill();   // in the midst of it: what has not reached the disk by now never does
  bool IsRunning() const { return shell_ != nullptr; }

  Shell& GetShell() const;
  Engine& GetEngine() const { return GetShell().GetEngine(); }

  void Frame(double seconds);
  void Frames(int count = 1);  // of a sixtieth of a second
  void Wait(double seconds);
  bool WaitUntil(const std::function<bool()>& condition, double longestSeconds = 60);
  void WaitForWorkers();  // without frames: the game stands still

  bool IsShown(std::string_view name) const { return FindShown(name) != nullptr; }
  Object& Find(std::string_view name) const;  // shown ones only
  std::string Label(std::string_view name) const;

  void Press(std::string_view name);
  void Tap(Vec2 at);
  void Drag(Vec2 from, Vec2 to, double seconds = 0.25);

  void Screenshot(const std::string& file);  // needs a display, which may be hidden

 private:
  Object* FindShown(std::string_view name) const;
  void End();

  const ShellSettings settings_;
  const MakeGame makeGame_;
  std::unique_ptr<Shell> shell_;
  std::shared_ptr<void> game_;
};
