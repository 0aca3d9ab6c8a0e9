/*
 * Checks screening on values that floats hold exactly, hence plain equality.
 */
#include "toolkit/colors.h"

#include <gtest/gtest.h>

TEST(Colors, AreScreened) {
  EXPECT_EQ(Screen(0.5f, 0.5f), 0.75f);
  EXPECT_EQ(Screen(ColorPresets::Red, ColorPresets::Green), (Color{1, 1, 0, 1}));
}
