#pragma once

#include <atomic>

#include "base/coroutine_runner.h"
#include "base/frame_clock.h"
#include "online/remote_date_time_provider.h"

// The calendar of a game under test: it moves with the frames and when the test says so, and goes
// on over restarts.
class TestClock : public IRemoteDateTimeProvider {
 public:
  DateTime UtcNow() const override { return kFirstMorning + TimeSpan::FromTicks(ticks_); }
  SyncStatus Status() const override { return SyncStatus::Success; }
  Task<> Synchronize() override {
    OnSyncEnd.Raise();
    return Finished();
  }

  void Advance(TimeSpan span) { ticks_ += span.Ticks(); }
  static Routine Follow(TestClock& self, const FrameClock& frames) {
    while (true) {
      co_await NextFrame();
      self.Advance(TimeSpan::FromSeconds(frames.RealDeltaTime()));
    }
  }

 private:
  inline static const DateTime kFirstMorning{2025, 6, 10, 9, 0, 0, DateTimeKind::Utc};

  std::atomic<int64_t> ticks_ = 0;
};
