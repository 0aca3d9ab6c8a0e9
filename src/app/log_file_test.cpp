/*
 * Starts more runs than are kept and checks which logs remain.
 */
#include "app/log_file.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "base/testing/temporary_folder.h"

TEST(LogFile, KeepsTheLastFiveRuns) {
  const TemporaryFolder folder;
  // Each log is closed before the next run moves it on. After seven runs, run 7 has no number and
  // run 3 has number 4.
  for (int run = 1; run <= 7; ++run) {
    const LogFile log(folder.Path("Logs"));
    LogWarning("run {}", run);
  }
  EXPECT_EQ(folder.Read("Logs/duskward.log"), "warning: run 7\n");
  EXPECT_EQ(folder.Read("Logs/duskward.4.log"), "warning: run 3\n");
  EXPECT_FALSE(std::filesystem::exists(folder.Path("Logs/duskward.5.log")));
  EXPECT_EQ(std::filesystem::status(folder.Path("Logs")).permissions(),
            std::filesystem::perms::owner_all);
}
