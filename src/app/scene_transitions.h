#pragma once

#include <memory>

#include "ui/fade_to_black.h"

class SceneLoad;

// The loading screen's bar and tips.
class IContextChangeTransition {
 public:
  virtual ~IContextChangeTransition() = default;
  virtual void SetupLoad(std::shared_ptr<const SceneLoad> load) = 0;
  virtual void FinishLoading() = 0;
};
