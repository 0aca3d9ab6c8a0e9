/*
 * Steps a function each frame until it returns false, Stop is called or the component is gone.
 */
#include "platform/engine/motion/motion.h"

#include "platform/engine/scene/component.h"

ComponentMotion::ComponentMotion(Component& owner, std::function<bool(double)> step)
    : owner_(owner), step_(std::move(step)) {}

bool ComponentMotion::Step(double seconds) {
  if (isStopped_ || !owner_) return false;
  // The step may call Stop itself, so the flag is read again.
  return step_(seconds) && !isStopped_;
}
