#pragma once

#include "base/event.h"

// Whether hints may show while a lesson runs.
class ILessonHints {
 public:
  virtual ~ILessonHints() = default;
  virtual bool EnableHelpers() const = 0;

  Event<> OnEnableHelpersValueChanged;
};
