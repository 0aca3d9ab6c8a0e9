/*
 * Walks one helper through registering, waiting, postponing and forgetting live-ops under a
 * hand-moved clock, checking the next start or end along the way.
 */
#include "ads/live_ops_event_notification_helper.h"

#include <gtest/gtest.h>

#include "toolkit/testing/manual_clock.h"

TEST(LiveOpsEventNotificationHelper, KnowsWhatComesNextAndWhatEndsNext) {
  ManualDateTimeProvider clock;
  const auto in = [start = clock.UtcNow()](int hours) {
    return start + TimeSpan::FromHours(hours);
  };
  LiveOpsEventNotificationHelper helper(clock);
  EXPECT_EQ(helper.NextEventStart(), std::nullopt);

  helper.RegisterLiveOp(1, in(24), in(48));
  helper.RegisterLiveOp(2, in(12), in(72));
  helper.RegisterLiveOp(3, in(-48), in(-24));
  EXPECT_EQ(helper.NextEventStart(), in(12));
  EXPECT_EQ(helper.NextEventEnd(), in(48));  // he may not be back before it begins

  // Now at hour 30: the starts at 12 and 24 have passed, but the ends at 48 and 72 are still
  // ahead.
  clock.Advance(TimeSpan::FromHours(30));
  EXPECT_EQ(helper.NextEventStart(), std::nullopt);
  EXPECT_EQ(helper.NextEventEnd(), in(48));

  helper.RegisterLiveOp(1, in(96), in(120));  // put off
  EXPECT_EQ(helper.NextEventStart(), in(96));
  EXPECT_EQ(helper.NextEventEnd(), in(72));

  helper.ForgetLiveOp(2);  // before its time
  EXPECT_EQ(helper.NextEventEnd(), in(120));
  // 30 + 90 is hour 120, exactly the last end, which no longer counts as ahead.
  clock.Advance(TimeSpan::FromHours(90));
  EXPECT_EQ(helper.NextEventEnd(), std::nullopt);
}
