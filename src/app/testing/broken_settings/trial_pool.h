#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "app/testing/broken_settings/game_trial.h"

// Lets several trials run side by side.
class TrialPool {
 public:
  using Hear = std::function<void(const PlayedGame&)>;

  TrialPool(const TrialPlan& plan, int places) : plan_(plan), places_(places) {}

  void Add(const RemoteTexts& settings, Hear hear);  // waits for a free place
  void Finish();

 private:
  struct Place {
    std::unique_ptr<GameTrial> trial;
    Hear hear;
    bool IsFree() const { return !hear; }
  };
  void Look();

  const TrialPlan plan_;
  std::vector<Place> places_;
};
