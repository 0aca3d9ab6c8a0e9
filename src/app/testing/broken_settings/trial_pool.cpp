/*
 * Runs trials in a fixed number of places and polls them on the caller's thread, so listeners are
 * called from within Add and Finish.
 */
#include "app/testing/broken_settings/trial_pool.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

void TrialPool::Add(const RemoteTexts& settings, Hear hear) {
  auto place = places_.end();
  while ((place = std::ranges::find_if(places_, &Place::IsFree)) == places_.end()) Look();
  if (!place->trial) place->trial = std::make_unique<GameTrial>(plan_);
  place->trial->Begin(settings);
  place->hear = std::move(hear);
}

void TrialPool::Finish() {
  while (!std::ranges::all_of(places_, &Place::IsFree)) Look();
}

void TrialPool::Look() {
  std::this_thread::sleep_for(std::chrono::milliseconds(5));
  for (Place& place : places_) {
    // An empty hear marks a free place, so taking it out frees the place and lets a result be
    // heard once.
    if (!place.IsFree() && place.trial->IsOver())
      std::exchange(place.hear, {})(place.trial->Result());
  }
}
