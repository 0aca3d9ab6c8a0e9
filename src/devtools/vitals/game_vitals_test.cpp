/*
 * Advances a clock by hand, so frames of known length must give known averages. Each phase changes
 * the board state, the frame length or the sampling, and checks which average follows.
 */
#include <gtest/gtest.h>

#include "devtools/vitals/game_vitals_manager_model.h"
#include "platform/engine/shell/shell.h"
#include "toolkit/clocks.h"

TEST(GameVitals, AveragesTheLastMinuteOfBoardAndMapApart) {
  FrameClock clock;
  RoutineScheduler routines(clock);
  CoroutineRunner runner(routines, "test");
  const UnscaledTimeProvider time(clock);
  Shell shell({});
  GameVitalsManagerModel vitals(runner, time, shell);
  const auto play = [&](int frames, double seconds) {
    for (int frame = 0; frame < frames; ++frame) {
      clock.Advance(seconds);
      routines.Step(RoutinePhase::Frame);
    }
  };
  EXPECT_EQ(vitals.AverageBoardClosedFps(), 0);
  vitals.HandleMapStarted();  // within the first frame, which has no length yet
  EXPECT_EQ(vitals.AverageBoardClosedFps(), 0);
  // 100 frames of 0.05 seconds make five seconds at 20 frames each.
  play(20 * 5, 0.05);
  EXPECT_EQ(vitals.AverageBoardClosedFps(), 20);
  EXPECT_EQ(vitals.AverageBoardOpenFps(), 0);

  vitals.SetBoardState(true);
  play(50 * 3, 0.02);
  EXPECT_EQ(vitals.AverageBoardOpenFps(), 50);
  EXPECT_EQ(vitals.AverageBoardClosedFps(), 20);
  // 70 seconds at 10 frames each push every sample of 50 out of the ring.
  play(10 * 70, 0.1);  // longer than the ring
  EXPECT_EQ(vitals.AverageBoardOpenFps(), 10);

  shell.Rest();  // fewer pictures on purpose
  shell.Step();
  play(20 * 5, 0.05);
  // Had the resting frames counted, their rate of 20 would have raised the average.
  EXPECT_EQ(vitals.AverageBoardOpenFps(), 10);
  shell.Step();

  vitals.Stop();
  vitals.SetBoardState(false);
  play(50 * 3, 0.02);
  EXPECT_EQ(vitals.AverageBoardClosedFps(), 20);
}
