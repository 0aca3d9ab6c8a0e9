/*
 * Runs a timed effect that makes energy infinite, and turns item ids into seconds of it. The data
 * holds the moment at which the effect stops, and FollowClock corrects that moment before the
 * other steps move it. Begin switches the effect on and starts the countdown, whose end switches
 * it off. Initialize takes up an effect that the data still holds.
 */
#include "items/collectibles/infinite_energy.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "economy/energy/energy.h"
#include "economy/super_charge/super_charge.h"
#include "toolkit/clocks.h"
#include "ui/toast_notification_type.h"

void InfiniteEnergyModel::Initialize() {
  FollowClock();
  if (Duration() > TimeSpan()) return Begin();
  SetActive(false);
}

TimeSpan InfiniteEnergyModel::Duration() const { return data_.effectStopTime - clock_.UtcNow(); }

// What was left stays where the time stands still, and where the clock has been set back: cups add
// up without limit, so no length would tell that.
void InfiniteEnergyModel::FollowClock() {
  const DateTime now = clock_.UtcNow();
  if (now < data_.lastEvaluationTime || (isActive_ && keepers_ > 0)) {
    // With the stop at 100, the last look at 40 and the clock now at 10, 60 are left and the stop
    // moves to 70.
    const TimeSpan left = data_.effectStopTime - data_.lastEvaluationTime;
    data_.effectStopTime = now + std::max(left, TimeSpan());
  }
  data_.lastEvaluationTime = now;
}

void InfiniteEnergyModel::ActivateTimedEffect(int seconds) {
  FollowClock();
  // The effect can run out between two ticks while still marked active. New seconds then count
  // from now, or the time already past would eat into them. With 30 seconds left, 60 more make 90.
  const bool isRunning = isActive_ && Duration() > TimeSpan();
  const DateTime from = isRunning ? data_.effectStopTime : clock_.UtcNow();
  data_.effectStopTime = from + TimeSpan::FromSeconds(seconds);
  // For an active effect the countdown already runs and reads the moved stop by itself.
  if (!isActive_) return Begin();
  OnDurationTimerUpdated.Raise();
}

UIHold InfiniteEnergyModel::KeepWarm() {
  // The time before the hold still counts, so this comes before the count goes up. At release it
  // comes before the count goes down, so that the held span is given back.
  FollowClock();
  ++keepers_;
  return UIHold([this] {
    FollowClock();
    --keepers_;
  });
}

void InfiniteEnergyModel::Begin() {
  SetActive(true);
  const auto timeLeft = [this] {
    FollowClock();
    return Duration();
  };
  countdown_.Start({.timeLeft = timeLeft,
                    .onTick = [this](TimeSpan) { OnDurationTimerUpdated.Raise(); },
                    .onEnd = [this] { SetActive(false); }});
}

void InfiniteEnergyModel::SetActive(bool isActive) {
  isActive_ = isActive;
  energy_.SetInfiniteEnergyActive(isActive);
  (isActive ? OnEffectActivated : OnEffectExpired).Raise();
}

bool InfiniteEnergyItemManagerModel::TryUseItem(int itemId) {
  if (superCharge_.IsActive()) {
    superCharge_.HandleInfiniteEnergyActivationRequest();
    OnInvalidInputTriggered.Raise(ToastNotificationType::InfiniteEnergyWithSuperCharge);
    return false;
  }
  // An unknown id throws here, before the effect or its listeners notice anything.
  effect_.ActivateTimedEffect(GetDurationById(itemId));
  OnItemUsed.Raise();
  return true;
}

int InfiniteEnergyItemManagerModel::GetDurationById(int itemId) const {
  const auto settings = settings_.Value();
  for (const InfiniteEnergyItemSettings& tea : settings->infiniteEnergyItemSettings) {
    if (tea.itemId == itemId) return tea.duration;
  }
  const auto why = fmt::format("Couldn't find id {} in infinite energy item settings.", itemId);
  LogError("Exception caused when using First! Log Info: {}", why);
  throw InvalidOperationError(why);
}
