#pragma once

#include "base/event.h"

// Plays the lessons that acts hold as steps.
class ILessonPlayer {
 public:
  virtual ~ILessonPlayer() = default;

  // False: it cannot be played. Its end may be told inside this call, also then.
  virtual bool StartTutorial(int tutorialId) = 0;

  Event<> OnTutorialEnd;
};
