#pragma once

#include <functional>

#include "base/ref.h"

class Component;

// Something that changes from frame to frame until it is over. Motions steps it.
class Motion {
 public:
  Motion() = default;
  Motion(const Motion&) = delete;
  Motion& operator=(const Motion&) = delete;
  virtual ~Motion() = default;

  bool isRealTime = false;  // keeps its pace when the game runs slower or faster

 protected:
  friend class Motions;

  virtual void Prepare() {}               // called by Motions::Start
  virtual bool Step(double seconds) = 0;  // false: it is over. The first step takes no time
};

// What a component moves: over when it is stopped or the component destroyed.
class ComponentMotion : public Motion {
 public:
  ComponentMotion(Component& owner, std::function<bool(double seconds)> step);

  void Stop() { isStopped_ = true; }

 protected:
  bool Step(double seconds) override;

 private:
  Ref<Component> owner_;
  std::function<bool(double)> step_;
  bool isStopped_ = false;
};
