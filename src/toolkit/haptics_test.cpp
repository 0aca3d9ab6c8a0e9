/*
 * Sends every kind of feedback through the model to a silent device, and compares what the device
 * remembers and what is logged.
 */
#include "toolkit/haptics.h"

#include <gmock/gmock.h>

#include "base/log.h"

using testing::ElementsAre;

TEST(Haptics, EachKindIsOneCallOfTheDevice) {
  std::vector<std::string> logged;
  const LogListener listener([&](const LogEntry& entry) { logged.push_back(entry.text); });
  SilentHapticsDevice device;
  HapticsManagerModel haptics(device);
  // 0 is Empty and leaves no trace, 1 to 7 make one request each, and 8 is no kind at all.
  for (int type = 0; type <= 8; ++type) haptics.Vibrate(static_cast<FeedbackType>(type));
  EXPECT_THAT(device.Recent(), ElementsAre("default", "light", "medium", "heavy", "50 ms", "100 ms",
                                           "50 50 50 50 50 ms"));
  EXPECT_THAT(logged, ElementsAre("this device does not vibrate",
                                  testing::HasSubstr("Invalid feedback type: 8")));

  haptics.SetHapticsEnabled(false);
  haptics.Vibrate(FeedbackType::Pop);
  // The setting is checked before the kind, so even a wrong number is not logged.
  haptics.Vibrate(static_cast<FeedbackType>(8));
  EXPECT_EQ(device.Recent().size(), 7u);
  EXPECT_EQ(logged.size(), 2u);
}
