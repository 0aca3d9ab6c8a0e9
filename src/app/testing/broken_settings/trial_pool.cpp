#include "app/testing/broken_settings/trial_pool.h"

#include <chrono>
#include <thread>

void TrialPool::Add(const TrialPlan& plan, RemoteTexts settings, Hear hear) {
  WaitUntilFewerThan(places_);
  running_.push_back({std::make_unique<GameTrial>(plan, std::move(settings)), std::move(hear)});
}

void TrialPool::WaitUntilFewerThan(size_t count) {
  while (running_.size() >= count) {
    std::erase_if(running_, [](const Running& each) {
      if (!each.trial->IsOver()) return false;
      each.hear(each.trial->Result());
      return true;
    });
    if (running_.size() >= count) std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}
