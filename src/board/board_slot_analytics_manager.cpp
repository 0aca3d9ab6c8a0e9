/*
 * Turns pause notices into two analytics events: free slots on resume, and on pause the free slots
 * with the time since the last resume.
 */
#include "board/board_slot_analytics_manager.h"

#include "analytics/board_events.h"
#include "board/cells/empty_entry_finder.h"
#include "toolkit/clocks.h"
#include "toolkit/pause_notifier.h"

void BoardSlotAnalyticsManager::Initialize() {
  // The first pause may come without a resume before it, so its time counts from here.
  lastResumeTime_ = time_.Time();
  subscriptions_ += pauses_.OnPause.Subscribe([this](bool isPaused) { HandlePause(isPaused); });
}

void BoardSlotAnalyticsManager::HandlePause(bool isPaused) {
  const int slots = finder_.EmptyEntriesCount();
  if (isPaused) {
    BoardEvents::FreeSlotsEnd(analytics_, slots,
                              static_cast<float>(time_.Time() - lastResumeTime_));
    return;
  }
  lastResumeTime_ = time_.Time();
  BoardEvents::FreeSlotsBegin(analytics_, slots);
}
