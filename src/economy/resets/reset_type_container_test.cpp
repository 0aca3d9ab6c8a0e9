/*
 * Runs the timer on a real scheduler with a clock moved by hand, in Berlin time. The data starts
 * out empty, so the first UpdateResetTypes already counts as one reset, and the expected numbers
 * include it.
 */
#include "economy/resets/reset_type_container.h"

#include <gtest/gtest.h>

#include <memory>

#include "base/json.h"
#include "base/testing/time_zone.h"
#include "toolkit/testing/manual_clock.h"

namespace {

class ResetTimer : public testing::Test {
 protected:
  // However far the clock moves, the routines are stepped once. Negative hours set the clock back.
  void Pass(double hours) {
    clock.Advance(TimeSpan::FromHours(hours));
    frames.Advance(1);
    routines.Step(RoutinePhase::Frame);
  }
  double HoursLeft() const { return timer->TimeLeft().TotalHours(); }

  const TestTimeZone zone{"Europe/Berlin"};
  ManualDateTimeProvider clock{DateTime(2025, 6, 10, 17, 0, 0, DateTimeKind::Utc)};  // 19:00 there
  FrameClock frames;
  RoutineScheduler routines{frames};
  CoroutineRunner runner{routines, "timers"};
  ResetTypeData data;
  // Declared after the runner, clock and data that it refers to, and so destroyed before them.
  std::unique_ptr<ResetTypeContainer> timer =
      std::make_unique<ResetTypeContainer>(runner, clock, data);
  int resets = 0;
  Subscription counting = timer->OnResetTimeReached.Subscribe([this] { ++resets; });
};

}  // namespace

TEST_F(ResetTimer, ResetsOnceAtLocalMidnightHoweverManyHavePassed) {
  timer->UpdateResetTypes({ResetType::MidnightReset});
  EXPECT_EQ(resets, 1);  // a new one is due
  EXPECT_EQ(HoursLeft(), 5);
  // Exactly midnight: nothing is left, but the moment has not passed yet.
  Pass(5);
  EXPECT_EQ(resets, 1);
  // Now it is 02:00 three days later. Several midnights have gone by, yet they make one reset, and
  // the next is 22 hours away.
  Pass(3 * 24 + 2);
  EXPECT_EQ(resets, 2);
  EXPECT_EQ(HoursLeft(), 22);
}

TEST_F(ResetTimer, KeepsItsMomentWhenItsKindChanges) {
  timer->UpdateResetTypes({ResetType::MidnightReset});
  timer->UpdateResetTypes({ResetType::TimedReset, 3600});
  EXPECT_EQ(HoursLeft(), 5);
  // The reset comes at 00:30, so the new hour ends at 01:30.
  Pass(5.5);
  EXPECT_EQ(resets, 2);
  EXPECT_EQ(HoursLeft(), 1);  // from the reset, not from midnight
}

TEST_F(ResetTimer, KeepsItsMomentWhenItsPeriodBecomesMuchShorter) {
  timer->UpdateResetTypes({ResetType::TimedReset, 7 * 24 * 3600});
  Pass(4 * 24);
  // Three days are left, far more than the new hour and the day of tolerance. The stored period of
  // seven days keeps them valid.
  timer->UpdateResetTypes({ResetType::TimedReset, 3600});
  EXPECT_EQ(resets, 1);
  EXPECT_EQ(HoursLeft(), 3 * 24);
  Pass(3 * 24 + 0.5);
  EXPECT_EQ(resets, 2);
  EXPECT_EQ(HoursLeft(), 1);
}

TEST_F(ResetTimer, KeepsItsMomentInAnotherTimeZone) {
  timer->UpdateResetTypes({ResetType::MidnightReset});
  const std::string saved = ToJson(data);
  const TestTimeZone abroad("America/Sao_Paulo");
  // The timer refers to this same object, so it now counts with the moment as read in the other
  // zone.
  data = FromJson<ResetTypeData>(saved);
  EXPECT_EQ(HoursLeft(), 5);
}

TEST_F(ResetTimer, IsDueWhenItsMomentLiesMuchFurtherAwayThanItsPeriod) {
  timer->UpdateResetTypes({ResetType::MidnightReset});
  // 29 hours are left, within the period of 24 and a day of tolerance.
  Pass(-24);  // as after a journey around the world
  EXPECT_EQ(resets, 1);
  // 53 hours are too many, so a new period begins, up to the midnight 5 hours ahead.
  Pass(-24);
  EXPECT_EQ(resets, 2);
  EXPECT_EQ(HoursLeft(), 5);
}

TEST_F(ResetTimer, OnlyARefreshingOneBeginsAnewWithAPurchase) {
  for (const auto& [type, hoursLeft] :
       {std::pair(ResetType::TimedReset, 1.5), {ResetType::RefreshingTimedReset, 2}}) {
    // Without a stored moment the next start is due again, which gives each kind its one reset.
    data = {};
    resets = 0;
    timer->UpdateResetTypes({type, 7200});
    Pass(0.5);
    timer->IncreaseResetTime();
    EXPECT_EQ(HoursLeft(), hoursLeft);
    EXPECT_EQ(resets, 1);
  }
}

TEST_F(ResetTimer, MayBeRestartedOrEndedByItsOwnReset) {
  Subscription owner = timer->OnResetTimeReached.Subscribe([this] {
    timer->UpdateResetTypes({ResetType::TimedReset, 3600});
  });
  // The first reset restarts the timer within this call, the second within the next Pass.
  timer->UpdateResetTypes({ResetType::MidnightReset});
  Pass(6);
  int ticks = 0;
  const Subscription ticking = timer->OnTimeValueChanged.Subscribe([&](TimeSpan) { ++ticks; });
  Pass(0.1);
  EXPECT_EQ(resets, 2);
  EXPECT_EQ(ticks, 1);  // one run is left, not three

  owner = timer->OnResetTimeReached.Subscribe([this] { timer = nullptr; });
  // The listener destroys the timer in the middle of its tick. The run must stop there without
  // telling the time left, and the second Pass finds nothing to run.
  Pass(2);
  Pass(2);
  EXPECT_EQ(resets, 3);
  EXPECT_EQ(ticks, 1);
}
