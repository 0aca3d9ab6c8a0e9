#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "app/testing/broken_settings/game_trial.h"

// Lets several trials run side by side.
class TrialPool {
 public:
  using Hear = std::function<void(const PlayedGame&)>;

  explicit TrialPool(int places) : places_(places) {}

  void Add(const TrialPlan& plan, RemoteTexts settings, Hear hear);  // waits for a free place
  void Finish() { WaitUntilFewerThan(1); }

 private:
  struct Running {
    std::unique_ptr<GameTrial> trial;
    Hear hear;
  };
  void WaitUntilFewerThan(size_t count);

  const size_t places_;
  std::vector<Running> running_;
};
