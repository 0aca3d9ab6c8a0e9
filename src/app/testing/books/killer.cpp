/*
 * After each frame, names the moment the player is in and draws whether the game dies there. Touch
 * events keep the finger's state and the time of the last touch, from which Moment tells a touch,
 * a flight and a rest apart. IsItTime spreads the kills left over the frames that are probably
 * left, and Kill counts them by moment.
 */
#include "app/testing/books/killer.h"

#include <algorithm>
#include <utility>

#include "app/testing/hud_moves.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "progress/act_state.h"

namespace {
constexpr int kFramesOfAFirstDay = 10'000;  // a guess, until he has seen one
constexpr int kFramesOfAStart = 90;
constexpr double kWeightOfRare = 8;  // or few kills would fall outside the board
constexpr double kSecondsOfAFlight = 0.5;
}  // namespace

Killer::Killer(SimulatedPlayer& player, int kills, int days, uint64_t seed)
    : player_(player), lot_(seed), killsLeft_(kills), days_(days) {
  subscriptions_ += player.OnTouching.Subscribe([this](auto) { isFingerDown_ = true; });
  subscriptions_ += player.OnTouched.Subscribe([this](auto) {
    isFingerDown_ = false;
    lastTouch_ = player_.SecondsPlayed();
  });
  subscriptions_ += player.OnFrame.Subscribe([this] {
    const char* moment = Moment();
    if (!IsItTime(moment)) return;
    lastMoment_ = moment;
    Kill(moment);
    // One kill in ten is followed by another, 0 to 89 frames into the new start, if any is left.
    if (killsLeft_ == 0 || lot_.Range(0, 10) > 0) return;
    player_.game.journey.Start();
    player_.game.journey.Frames(lot_.Range(0, kFramesOfAStart));
    Kill("start");
  });
}

// He aims at being done half a day early, for nobody knows how long a day will be.
bool Killer::IsItTime(const std::string& moment) {
  // Taken only when a day has ended, so the average is of whole days.
  if (std::exchange(pastDays_, player_.Days()) < player_.Days()) framesOfPastDays_ = frames_;
  ++frames_;
  const double framesADay = pastDays_ > 0 ? framesOfPastDays_ / pastDays_ : kFramesOfAFirstDay;
  const double framesLeft = framesADay * (days_ - pastDays_ - 0.5) - (frames_ - framesOfPastDays_);
  // With 100 kills in 10 days, the first frame has 94,999 left and a chance of about 0.001. The
  // floor of 20 frames a kill holds it at 1 in 20 when time runs short or framesLeft falls below
  // zero.
  const double chance = killsLeft_ / std::max(framesLeft, 20.0 * killsLeft_);
  const bool isRare = moment == "lesson" || moment == "scene" || moment == "popup";
  const double weight = isRare && moment != lastMoment_ ? kWeightOfRare : 1;
  return killsLeft_ > 0 && lot_.Value() < chance * weight;
}

// The first match wins: a touch during a lesson counts as a lesson.
const char* Killer::Moment() const {
  if (player_.SubStep()) return "lesson";
  if (player_.game.Get<IActState>().IsActPlaying()) return "scene";
  const std::string screens = HudMoves(player_.game).OpenScreens();
  if (!screens.empty() && screens != "board") return "popup";
  if (isFingerDown_) return "touch";
  return player_.SecondsPlayed() - lastTouch_ < kSecondsOfAFlight ? "flight" : "rest";
}

void Killer::Kill(const char* moment) {
  player_.game.Kill();
  // Otherwise a touch cut off by the kill would still count as one after the restart.
  isFingerDown_ = false;
  --killsLeft_;
  ++moments_[moment];
}
