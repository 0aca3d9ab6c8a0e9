/*
 * Ten rounds let the caches settle; forty more may then add less than 160 KB, where forgotten
 * rules would add 360.
 */
#include "platform/engine/text/fonts.h"

#include <gtest/gtest.h>

#include "base/testing/heap.h"

TEST(Fonts, AreGivenBackWithTheirRules) {
  const auto heapAfter = [](int loads) {
    for (int i = 0; i < loads; ++i) UnloadFonts(LoadFonts({"build/assets/Fonts"}, ""));
    return BytesOnTheHeap();
  };
  const size_t before = heapAfter(10);
  EXPECT_LT(heapAfter(40), before + 160'000);  // forgotten rules are 9 KB each
}
