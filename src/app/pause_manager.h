#pragma once

#include "ads/ad_manager.h"
#include "base/date_time.h"
#include "base/event.h"
#include "online/remote_date_time_provider.h"
#include "toolkit/pause_notifier.h"

// Tells the game when it goes to the background and comes back. After a long absence it comes back
// only when the clock is right again.
class IPauseManagerModel : public IApplicationPauseNotifier, public ILoadingManager {
 public:
  virtual SyncStatus Status() const = 0;  // of the game's clock
  Event<> OnSyncStart;                    // the game waits for the clock
  Event<> OnSyncEnd;

  virtual void Initialize() = 0;
  virtual void RaiseLoadingFinished() = 0;  // by who has shown the player that we wait
};

class PauseManagerModel : public IPauseManagerModel {
 public:
  PauseManagerModel(IRemoteDateTimeProvider& remoteDateTimeProvider,
                    IApplicationPauseNotifier& pauseNotifier, const IDateTimeProvider& deviceClock);

  SyncStatus Status() const override { return remoteDateTimeProvider_.Status(); }
  void Initialize() override;
  void ForcePause(bool pauseStatus) override { pauseNotifier_.ForcePause(pauseStatus); }
  bool IsLoading() const override { return isLoading_; }
  void RaiseLoadingFinished() override { OnLoadingFinished.Raise(); }

 private:
  static constexpr double RESUME_TOLERANCE = 120;  // seconds

  void HandlePause(bool isPaused);
  void HandleSyncEnd();
  void Relay(bool isPaused);

  IRemoteDateTimeProvider& remoteDateTimeProvider_;
  IApplicationPauseNotifier& pauseNotifier_;  // of the platform
  const IDateTimeProvider& deviceClock_;
  bool isPlatformPaused_ = false;
  bool isLoading_ = false;
  DateTime lastPauseTime_;
  TimeSpan clockDiff_;  // how far the game's clock is ahead of the device's
  Task<> synchronization_;
  Subscriptions subscriptions_;
};
