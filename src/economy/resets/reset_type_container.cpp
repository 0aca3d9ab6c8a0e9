#include "economy/resets/reset_type_container.h"

#include "toolkit/clocks.h"

ResetTypeContainer::ResetTypeContainer(ICoroutineRunner& runner, const IDateTimeProvider& clock,
                                       ResetTypeData& data)
    : clock_(clock), data_(data), ticks_(runner) {}

void ResetTypeContainer::UpdateResetTypes(const ResetTypeSettings& settings) {
  settings_ = settings;
  data_.resetType = settings.resetType;
  ticks_.Start(Tick(this));
}

TimeSpan ResetTypeContainer::TimeLeft() const { return data_.nextResetTime - clock_.Now(); }

void ResetTypeContainer::ForceExpireTimer() {
  data_.nextResetTime = EndOfNewPeriod();
  OnResetTimeReached.Raise();
}

void ResetTypeContainer::ForceUpdateResetTime() {
  data_.nextResetTime = EndOfNewPeriod();
  OnTimeValueChanged.Raise(TimeLeft());
}

void ResetTypeContainer::IncreaseResetTime() {
  if (Type() == ResetType::RefreshingTimedReset) ForceUpdateResetTime();
}

// Whoever hears of a reset may restart or end this very timer.
Routine ResetTypeContainer::Tick(Ref<ResetTypeContainer> self) {
  constexpr double kSecondsPerTick = 0.5;
  constexpr TimeSpan kDay = TimeSpan::FromDays(1);
  while (self) {
    TimeSpan left = self->TimeLeft();
    // Much further away than a period: the clock has been set back.
    const bool isTooFar = left > kDay && self->data_.nextResetTime > self->EndOfNewPeriod() + kDay;
    if (left < TimeSpan() || isTooFar) {
      self->ForceExpireTimer();
      if (!self) break;
      left = self->TimeLeft();
    }
    self->OnTimeValueChanged.Raise(left);
    co_await Seconds(kSecondsPerTick);
  }
}

DateTime ResetTypeContainer::EndOfNewPeriod() const {
  if (Type() == ResetType::MidnightReset) return clock_.Today() + TimeSpan::FromDays(1);
  return clock_.Now() + TimeSpan::FromSeconds(settings_.timer);
}
