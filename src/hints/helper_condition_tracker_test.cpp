#include "hints/helper_condition_tracker.h"

#include <gtest/gtest.h>

TEST(LingeringWindow, OutlastsItsStretchOnlyWhileItsHintGoesOnApplying) {
  constexpr struct {
    bool isEnabled, applies, isOpen;
  } kMoments[] = {
      {false, true, false},   // before its stretch
      {true, false, true},    // within
      {false, true, true},    // beyond, and still called for
      {false, false, false},  // no longer
      {true, true, false},    // and never again
  };
  LingeringWindow window;
  for (const auto& moment : kMoments) {
    window.Update(moment.isEnabled, moment.applies);
    EXPECT_EQ(window.IsOpen(), moment.isOpen) << "moment " << &moment - kMoments;
  }
}
