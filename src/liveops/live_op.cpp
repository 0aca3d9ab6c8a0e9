/*
 * Moves an event's calendar status on, keeps its points, and opens and closes its how-to-play
 * pages. Dates come in by EvaluateStatus, against the clock, or by NotifyDateReached, and both end
 * in MoveOnTo, which raises OnStatusChanged only for a step forward. The wallet works directly on
 * the data it was given, and changes it before raising its events.
 */
#include "liveops/live_op.h"

#include <algorithm>
#include <climits>
#include <cmath>

#include "analytics/live_ops_events.h"
#include "toolkit/clocks.h"
#include "toolkit/saturating_sum.h"

DateTime LiveOpsScheduleModel::CurrentTime() const { return clock_.UtcNow(); }

void LiveOpsScheduleModel::EvaluateStatus() {
  // Latest date first: an event whose start and end have both passed goes straight to Ended, with
  // one OnStatusChanged and no Running before it.
  if (CurrentTime() > EndDate()) return MoveOnTo(LiveOpsScheduleStatus::Ended);
  if (CurrentTime() > StartDate()) return MoveOnTo(LiveOpsScheduleStatus::Running);
  if (HasPreview() && CurrentTime() > PreviewDate()) MoveOnTo(LiveOpsScheduleStatus::Preview);
}

void LiveOpsScheduleModel::NotifyDateReached(LiveOpsSchedulingDateType type) {
  switch (type) {
    case LiveOpsSchedulingDateType::Preview:
      return MoveOnTo(LiveOpsScheduleStatus::Preview);
    case LiveOpsSchedulingDateType::Start:
      return MoveOnTo(LiveOpsScheduleStatus::Running);
    case LiveOpsSchedulingDateType::End:
      return MoveOnTo(LiveOpsScheduleStatus::Ended);
  }
}

void LiveOpsScheduleModel::MoveOnTo(LiveOpsScheduleStatus status) {
  if (status <= status_) return;
  status_ = status;
  OnStatusChanged.Raise(status);
}

int ToLiveOpsPoints(float points) {
  if (std::isnan(points)) return 0;
  // Clamped as double, since a float cannot hold INT_MAX: it would round up to 2147483648, which
  // no int can take. 3.9 gives 3.
  return static_cast<int>(std::clamp<double>(points, INT_MIN, INT_MAX));
}

void LiveOpsPointsWalletModel::Earn(int value, SourcePosition from, bool silent) {
  if (value < 1) return;
  data_.current = SaturatingSum(data_.current, value);
  data_.totalEarned = SaturatingSum(data_.totalEarned, value);
  OnChange.Raise(data_.current);
  (silent ? OnEarnSilent : OnEarn).Raise(value, from);
}

void LiveOpsPointsWalletModel::TakeBack(int value) {
  // With 30 left and 50 to take back, 30 go from both sums, so current never falls below zero
  // here.
  value = std::min(value, data_.current);
  if (value < 1) return;
  data_.current -= value;
  data_.totalEarned -= value;
  OnChange.Raise(data_.current);
}

bool LiveOpsPointsWalletModel::Spend(int value, SourcePosition from, bool silent) {
  if (value <= 0) return true;
  if (!CanSpend(value)) {
    if (!silent) OnSpendFail.Raise(value - data_.current);
    return false;
  }
  data_.current -= value;
  OnChange.Raise(data_.current);
  (silent ? OnSpendSilent : OnSpend).Raise(value, from);
  return true;
}

void LiveOpsPointsWalletModel::ResetWallet() {
  data_ = {};
  OnChange.Raise(0);
}

void LiveOpsInstructionsModel::Enable() {
  // The event is raised only on a change, but analytics hears of each call.
  if (!std::exchange(isActive_, true)) OnActiveStateChanged.Raise();
  LiveOpsEvents::OnInstructionsOpened(analytics_, event_.liveOpsId, event_.templateId);
}

void LiveOpsInstructionsModel::Disable() {
  if (std::exchange(isActive_, false)) OnActiveStateChanged.Raise();
  LiveOpsEvents::OnInstructionsClosed(analytics_, event_.liveOpsId, event_.templateId);
}
