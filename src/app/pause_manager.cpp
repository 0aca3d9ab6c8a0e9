/*
 * Passes the platform's pauses on to the game, and holds a return back until a new synchronisation
 * has ended when the absence was too long. While Status() is not Success, HandlePause only notes
 * the platform's state, and HandleSyncEnd later decides from it what the game hears.
 */
#include "app/pause_manager.h"

#include <cmath>

PauseManagerModel::PauseManagerModel(IRemoteDateTimeProvider& remoteDateTimeProvider,
                                     IApplicationPauseNotifier& pauseNotifier,
                                     const IDateTimeProvider& deviceClock)
    : remoteDateTimeProvider_(remoteDateTimeProvider),
      pauseNotifier_(pauseNotifier),
      deviceClock_(deviceClock) {}

void PauseManagerModel::Initialize() {
  subscriptions_ += remoteDateTimeProvider_.OnSyncEnd.Subscribe([this] { HandleSyncEnd(); });
  subscriptions_ +=
      pauseNotifier_.OnPause.Subscribe([this](bool isPaused) { HandlePause(isPaused); });
  synchronization_ = remoteDateTimeProvider_.Synchronize();
}

void PauseManagerModel::HandlePause(bool isPaused) {
  isPlatformPaused_ = isPaused;
  // isPlatformPaused_ is set before this, because HandleSyncEnd reads it for a pause that came
  // while the clock was pending.
  if (Status() != SyncStatus::Success) return;
  if (isPaused) {
    lastPauseTime_ = remoteDateTimeProvider_.UtcNow();
    return Relay(true);
  }
  // Without asking the network; a device whose clock was changed meanwhile asks it too.
  const TimeSpan absence = deviceClock_.UtcNow() - lastPauseTime_ + clockDiff_;
  // An absence of 119 seconds returns at once, one of 120 asks the network. A clock turned back
  // gives a negative absence, which abs catches too.
  if (std::abs(absence.TotalSeconds()) >= RESUME_TOLERANCE) {
    OnSyncStart.Raise();
    synchronization_ = remoteDateTimeProvider_.Synchronize();
    return;
  }
  Relay(false);
  OnLoadingFinished.Raise();
}

void PauseManagerModel::HandleSyncEnd() {
  const DateTime now = remoteDateTimeProvider_.UtcNow();
  clockDiff_ = now - deviceClock_.UtcNow();
  OnSyncEnd.Raise();
  if (!isPlatformPaused_) return Relay(false);
  // The player has left again while we waited.
  lastPauseTime_ = now;
  // While isLoading_ holds, the game still counts as paused and needs no second pause.
  if (!isLoading_) Relay(true);
}

void PauseManagerModel::Relay(bool isPaused) {
  isLoading_ = isPaused;
  OnPause.Raise(isPaused);
  OnLatePause.Raise(isPaused);
}
