/*
 * Drives PauseManagerModel with hand-moved clocks and a platform whose ForcePause raises OnPause
 * directly. The fixture writes what the manager raises into log, so a test compares the order of
 * events as words. The world clock feeds the remote time and device the local one; Pass moves
 * both, while moving one alone plays a changed clock.
 */
#include "app/pause_manager.h"

#include <gmock/gmock.h>

#include "toolkit/testing/manual_clock.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Synchronises when the test says so.
struct TestRemoteClock : IRemoteDateTimeProvider {
  explicit TestRemoteClock(const IDateTimeProvider& worldTime) : world(worldTime) {}
  DateTime UtcNow() const override { return world.UtcNow(); }
  SyncStatus Status() const override { return status; }
  Task<> Synchronize() override {
    // The task is finished at once, but the status stays Pending until Finish, so a test can let
    // things happen in between.
    status = SyncStatus::Pending;
    return Finished();
  }
  void Finish() {
    status = SyncStatus::Success;
    OnSyncEnd.Raise();
  }

  const IDateTimeProvider& world;
  SyncStatus status = SyncStatus::Pending;
};

struct TestPlatform : IApplicationPauseNotifier {
  void ForcePause(bool isPaused) override { OnPause.Raise(isPaused); }
};

class PauseManager : public testing::Test {
 protected:
  PauseManager() {
    subscriptions += manager.OnPause.Subscribe(
        [this](bool isPaused) { log.push_back(isPaused ? "pause" : "return"); });
    subscriptions += manager.OnSyncStart.Subscribe([this] { log.push_back("sync"); });
    subscriptions += manager.OnLoadingFinished.Subscribe([this] { log.push_back("finished"); });
    manager.Initialize();
  }
  void Synchronize() {
    clock.Finish();
    // The first synchronisation logs a "return", which would stand in front of what the test looks
    // for.
    log.clear();
  }
  void Pass(double seconds) {
    world.Advance(TimeSpan::FromSeconds(seconds));
    device.Advance(TimeSpan::FromSeconds(seconds));
  }

  ManualDateTimeProvider world;
  ManualDateTimeProvider device{DateTime(2001, 1, 1, 0, 0, 0, DateTimeKind::Utc)};
  TestRemoteClock clock{world};
  TestPlatform platform;
  // Takes references to the three members above, so it has to be declared after them.
  PauseManagerModel manager{clock, platform, device};
  std::vector<std::string> log;
  Subscriptions subscriptions;
};

}  // namespace

TEST_F(PauseManager, SaysNothingBeforeTheClockIsRight) {
  manager.ForcePause(true);
  manager.ForcePause(false);
  EXPECT_THAT(log, IsEmpty());
  EXPECT_FALSE(manager.IsLoading());
  clock.Finish();
  // One "return" is right: both earlier calls met a pending clock and were not relayed.
  EXPECT_THAT(log, ElementsAre("return"));
}

TEST_F(PauseManager, AsksForTheTimeAfterALongAbsence) {
  Synchronize();
  manager.ForcePause(true);
  EXPECT_TRUE(manager.IsLoading());
  Pass(119);
  manager.ForcePause(false);
  EXPECT_THAT(log, ElementsAre("pause", "return", "finished"));

  log.clear();
  manager.ForcePause(true);
  Pass(120);
  manager.ForcePause(false);
  EXPECT_THAT(log, ElementsAre("pause", "sync"));
  EXPECT_TRUE(manager.IsLoading());
  clock.Finish();
  EXPECT_THAT(log, ElementsAre("pause", "sync", "return"));
  EXPECT_FALSE(manager.IsLoading());
}

TEST_F(PauseManager, NoticesADeviceWhoseClockWasTurnedBack) {
  Synchronize();
  manager.ForcePause(true);
  // Together with the 5 seconds below the device stands at -120, whose absolute value just reaches
  // the limit.
  device.Advance(TimeSpan::FromSeconds(-125));
  Pass(5);
  manager.ForcePause(false);
  EXPECT_THAT(log, ElementsAre("pause", "sync"));
}

TEST_F(PauseManager, DoesNotWakeAGameThatWasLeftAgain) {
  Synchronize();
  manager.ForcePause(true);
  Pass(500);
  manager.ForcePause(false);
  manager.ForcePause(true);
  clock.Finish();
  EXPECT_THAT(log, ElementsAre("pause", "sync"));
  EXPECT_TRUE(manager.IsLoading());

  // If HandleSyncEnd did not renew lastPauseTime_, the absence would be 500 + 119 = 619 seconds
  // and the return would ask for the time again.
  Pass(119);  // counts from the time that was asked for
  manager.ForcePause(false);
  EXPECT_THAT(log, ElementsAre("pause", "sync", "return", "finished"));
}
