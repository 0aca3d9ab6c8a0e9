#include "base/files.h"

#include <gtest/gtest.h>

TEST(Files, AFolderThatHasNothingToSyncIsNoFailure) {
  EXPECT_NO_THROW(SyncFolderOf("/proc/version"));
  EXPECT_ANY_THROW(SyncFolderOf("/no such folder/file"));
}
