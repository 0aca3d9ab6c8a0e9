/*
 * Counts down to a stored local moment. UpdateResetTypes takes the settings and starts Tick, which
 * compares the moment with the clock, begins a new period when it is past or too far off, and then
 * tells the time left.
 */
#include "economy/resets/reset_type_container.h"

#include "toolkit/clocks.h"

ResetTypeContainer::ResetTypeContainer(ICoroutineRunner& runner, const IDateTimeProvider& clock,
                                       ResetTypeData& data)
    : clock_(clock), data_(data), ticks_(runner) {}

void ResetTypeContainer::UpdateResetTypes(const ResetTypeSettings& settings) {
  settings_ = settings;
  data_.resetType = settings.resetType;
  // Ends an earlier run, so repeated calls do not multiply the ticks.
  ticks_.Start(Tick(this));
}

TimeSpan ResetTypeContainer::TimeLeft() const { return data_.nextResetTime - clock_.Now(); }

void ResetTypeContainer::ForceExpireTimer() {
  BeginPeriod();
  OnResetTimeReached.Raise();
}

void ResetTypeContainer::ForceUpdateResetTime() {
  BeginPeriod();
  OnTimeValueChanged.Raise(TimeLeft());
}

void ResetTypeContainer::IncreaseResetTime() {
  if (Type() == ResetType::RefreshingTimedReset) ForceUpdateResetTime();
}

// Whoever hears of a reset may restart or end this very timer.
Routine ResetTypeContainer::Tick(Ref<ResetTypeContainer> self) {
  constexpr double kSecondsPerTick = 0.5;
  while (self) {
    TimeSpan left = self->TimeLeft();
    // With exactly nothing left the timer still waits for a later pass.
    if (left < TimeSpan() || self->IsTooFar(left)) {
      self->ForceExpireTimer();
      if (!self) break;
      // The reset has moved the moment, so the old value no longer holds.
      left = self->TimeLeft();
    }
    self->OnTimeValueChanged.Raise(left);
    co_await Seconds(kSecondsPerTick);
  }
}

void ResetTypeContainer::BeginPeriod() {
  const bool isMidnight = Type() == ResetType::MidnightReset;
  // Counted from now, not from the missed moment. At 19:00 a midnight reset is 5 hours away, and a
  // timer of 3600 seconds ends at 20:00.
  data_.nextResetTime = (isMidnight ? clock_.Today() : clock_.Now()) + Period();
  data_.period = static_cast<float>(Period().TotalSeconds());
}

TimeSpan ResetTypeContainer::Period() const {
  if (Type() == ResetType::MidnightReset) return TimeSpan::FromDays(1);
  return TimeSpan::FromSeconds(settings_.timer);
}

// Another kind or length holds from the next one on.
TimeSpan ResetTypeContainer::CurrentPeriod() const {
  return data_.period > 0 ? TimeSpan::FromSeconds(data_.period) : Period();
}

// Much further away than its period is long: the clock has been set back.
bool ResetTypeContainer::IsTooFar(TimeSpan left) const {
  // For a period of 24 hours, 29 hours left are accepted and 53 are not.
  return left > CurrentPeriod() + TimeSpan::FromDays(1);
}
