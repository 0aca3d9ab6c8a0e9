#pragma once

#include "base/coroutine_runner.h"
#include "economy/resets/reset_type_data.h"

class IDateTimeProvider;

// Tells its owner when a count starts over: once, however many periods have passed. It keeps only
// the moment of the next reset, and runs from the first UpdateResetTypes to its own end.
class ResetTypeContainer : public Referable {
 public:
  ResetTypeContainer(ICoroutineRunner& runner, const IDateTimeProvider& clock, ResetTypeData& data);

  // A reset that is due happens within the call, so subscribe first. Another kind or period holds
  // from the next reset on.
  void UpdateResetTypes(const ResetTypeSettings& settings);

  ResetType Type() const { return settings_.resetType; }
  DateTime CurrentResetTime() const { return data_.nextResetTime; }
  DateTime LastResetTime() const { return data_.nextResetTime - CurrentPeriod(); }
  TimeSpan TimeLeft() const;  // negative once the moment has passed

  void ForceExpireTimer();      // resets now
  void ForceUpdateResetTime();  // begins a new period without a reset
  void IncreaseResetTime();     // after a purchase; only a refreshing timer begins anew

  Event<> OnResetTimeReached;          // the next moment is stored already
  Event<TimeSpan> OnTimeValueChanged;  // the time left, twice a second

 private:
  static Routine Tick(Ref<ResetTypeContainer> self);
  void BeginPeriod();
  TimeSpan Period() const;  // at most
  TimeSpan CurrentPeriod() const;
  bool IsTooFar(TimeSpan left) const;

  const IDateTimeProvider& clock_;
  ResetTypeData& data_;  // of the save
  ResetTypeSettings settings_;
  UniqueCoroutine ticks_;
};
