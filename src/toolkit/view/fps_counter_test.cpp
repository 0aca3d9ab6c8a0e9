/*
 * Feeds one counter frames of a fixed length and compares the label and colour it then shows.
 */
#include "toolkit/view/fps_counter.h"

#include <gtest/gtest.h>

#include "platform/engine/engine.h"
#include "toolkit/colors.h"

TEST(FPSCounter, ShowsTheFramesOfEachHalfSecond) {
  Engine engine{{}};
  FPSCounter& counter = engine.scenes.AddObject("FPSCounter").Add<FPSCounter>();
  const struct {
    double frame, timeScale;
    const char* label;
    Color color;
  } cases[] = {{0.02, 1, "50.0 FPS", ColorPresets::Green},
               {0.05, 1, "20.0 FPS", ColorPresets::Red},
               {0.05, 2, "20.0 FPS", ColorPresets::Red},
               {0.2, 1, "5.0 FPS", ColorPresets::Yellow},
               {0.02, 0, "0.0 FPS", ColorPresets::Yellow}};
  for (const auto& [frame, timeScale, label, color] : cases) {
    engine.clock.timeScale = timeScale;
    // The counter is kept from case to case, so 1.6 s covers three half seconds and pushes out the
    // numbers of the case before.
    for (double time = 0; time < 1.6; time += frame) engine.Frame(frame);
    EXPECT_EQ(counter.Label(), label);
    EXPECT_EQ(counter.LabelColor(), color) << label;
  }
}
