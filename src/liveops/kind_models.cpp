/*
 * Holds the shared part of the progression and interaction models: one-time completion, and a
 * timer that ticks until the schedule ends.
 */
#include "liveops/kinds.h"
#include "liveops/live_op.h"

void BaseLiveOpsProgressionModel::Setup() {
  // Runs before the event, so that listeners find the subclass already set up.
  OnSetup();
  OnProgressionSetup.Raise();
}

void BaseLiveOpsProgressionModel::Complete() {
  // The flag is set before the event is raised, so a listener that calls back in, or a record
  // restored as complete, raises nothing.
  if (std::exchange(data_.isComplete, true)) return;
  OnProgressionCompleted.Raise();
}

BaseLiveOpsInteractionModel::BaseLiveOpsInteractionModel(const LiveOpsScheduleModel& schedule,
                                                         BaseLiveOpsProgressionModel& progression,
                                                         ICoroutineRunner& runner)
    : schedule_(schedule), progression_(progression), timer_(runner) {}

TimeSpan BaseLiveOpsInteractionModel::TimeToStart() const { return schedule_.TimeToStart(); }
TimeSpan BaseLiveOpsInteractionModel::TimeToEnd() const { return schedule_.TimeToEnd(); }

void BaseLiveOpsInteractionModel::Start() {
  timer_.Start(TellTime(*this));
  OnStart();
}

void BaseLiveOpsInteractionModel::Stop() {
  timer_.Stop();
  OnStop();
}

Routine BaseLiveOpsInteractionModel::TellTime(BaseLiveOpsInteractionModel& self) {
  // Checked before each tick: an event already over at Start gives none.
  while (self.schedule_.Status() != LiveOpsScheduleStatus::Ended) {
    self.OnTimerUpdated.Raise();
    co_await Seconds(0.5);
  }
}
