/*
 * Keeps the points and places of those in a race, and moves the rivals along by the clock. SetOff
 * dates the first step; CatchUpTo then replays each step that is due, so one call after a long
 * absence covers them all.
 */
#include "liveops/kinds/race/competitor.h"

#include <algorithm>
#include <cmath>

#include "toolkit/random.h"

void LiveOpsCompetitorModel::SetPointsEarned(int points) {
  data_.pointsEarned = std::min(points, pointsGoal_);
  OnPointsUpdated.Raise();
}

void LiveOpsCompetitorModel::SetPlacement(int placement) {
  data_.placement = placement;
  OnPlacementChanged.Raise();
}

void LiveOpsAICompetitorModel::SetOff(DateTime now) {
  if (data_.lastPointsUpdate == DateTime()) data_.lastPointsUpdate = now;
  if (data_.nextPointsUpdate == DateTime()) data_.nextPointsUpdate = NextUpdateAfter(now);
}

bool LiveOpsAICompetitorModel::CatchUpTo(DateTime now) {
  // Settings without a sensible speed: he stands still.
  if (!(data_.progressionRate > 0) || !(data_.updateRate > 0)) return false;
  int points = PointsEarned();
  while (points < PointsGoal() && data_.nextPointsUpdate <= now) {
    const double seconds = (data_.nextPointsUpdate - data_.lastPointsUpdate).TotalSeconds();
    // Fractions are dropped at each step: a rate of 0.5 over 7 seconds earns 3.
    const double earned = std::trunc(data_.progressionRate * seconds);
    points = static_cast<int>(std::min<double>(PointsGoal(), points + earned));
    data_.lastPointsUpdate = data_.nextPointsUpdate;
    data_.nextPointsUpdate = NextUpdateAfter(data_.lastPointsUpdate);
  }
  if (points == PointsEarned()) return false;
  SetPointsEarned(points);
  return true;
}

DateTime LiveOpsAICompetitorModel::NextUpdateAfter(DateTime step) const {
  // Seeded by date and face, so the same step always gets the same length.
  RandomProvider random(static_cast<uint64_t>(step.Ticks()) * 31 +
                        static_cast<uint64_t>(data_.avatarId));
  float chance = 0;
  while (chance == 0) chance = random.Value();
  // A step of at least one tick keeps the loop in CatchUpTo moving forward.
  constexpr TimeSpan kShortest = TimeSpan::FromTicks(1);
  return step + std::max(kShortest, TimeSpan::FromSeconds(-std::log(chance) * data_.updateRate));
}
