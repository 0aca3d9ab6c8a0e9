/*
 * Picks the event's own end once, then checks the clock each second in a coroutine and ends the
 * progression when that time has passed.
 */
#include "liveops/kinds/half_hours/timer_progression.h"

#include <algorithm>

DateTime LiveOpsTimerProgressionModel::FeatureEndDate() const {
  return std::min(data_.timedEndDate, schedule_.EndDate());
}

// It may be announced before: that takes nothing of its time.
void LiveOpsTimerProgressionModel::OnSetup() {
  // A default date means that none was chosen yet; a stored one is kept, so a restart does not
  // renew the time.
  if (data_.timedEndDate == DateTime()) {
    data_.timedEndDate = std::max(schedule_.CurrentTime(), schedule_.StartDate()) +
                         TimeSpan::FromSeconds(settings_.maxTimeToEnd);
  }
  if (!IsCompleted()) WatchTheTime();
}

void LiveOpsTimerProgressionModel::WatchTheTime() {
  if (!CheckTimerRunOut()) timer_.Start(Watch(*this));
}

Routine LiveOpsTimerProgressionModel::Watch(LiveOpsTimerProgressionModel& self) {
  do {
    co_await Seconds(1);
  } while (!self.CheckTimerRunOut());
}

bool LiveOpsTimerProgressionModel::CheckTimerRunOut() {
  // Exactly zero still counts as running.
  if (FeatureTimeToEnd() >= TimeSpan()) return false;
  End();
  return true;
}

void LiveOpsTimerProgressionModel::End() {
  Stop();
  // Without participation nothing is completed here, so the next setup comes to End again.
  if (event_.hasParticipated) Complete();
  OnProgressionEnded.Raise();
}
