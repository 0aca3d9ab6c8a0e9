/*
 * Picks a poster number per board from the date, once initialised.
 */
#include "ads/placements/anzu_manager.h"

#include "platform/services/own_ads.h"
#include "toolkit/clocks.h"

void AnzuManager::Initialize() {
  isInitialized_ = true;
  OnPlaybackStarted.Raise();
}

std::optional<int> AnzuManager::AdOn(int placementId) const {
  if (!isInitialized_) return {};
  // Whole days plus the board's id: board 1 shows today what board 2 showed yesterday.
  const auto today = static_cast<int>(clock_.Today().Ticks() / TimeSpan::kTicksPerDay);
  return today + placementId;
}

void AnzuManager::Interact(int placementId) {
  if (const auto ad = AdOn(placementId)) screen_.ShowPoster(*ad);
}
