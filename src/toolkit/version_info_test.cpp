/*
 * Checks both readers of build data against real files in a temporary folder, going from a missing
 * file to a good one and then to a broken one.
 */
#include "toolkit/version_info.h"

#include <gtest/gtest.h>

#include "base/error.h"
#include "base/testing/temporary_folder.h"
#include "platform/storage/resources.h"

namespace {

class VersionInfoTest : public testing::Test {
 protected:
  // Must stay before resources_, which takes its path while the members are initialised in this
  // order.
  const TemporaryFolder folder_;
  const Resources resources_{{folder_.Path()}};
};

}  // namespace

TEST_F(VersionInfoTest, ReadsTheBuildNumber) {
  EXPECT_EQ(VersionInfo::LoadVersionInfo(resources_).buildNumber, "");
  // Written after resources_ was made and read once, so a missing file must not be remembered as
  // missing.
  folder_.Write("GameData/VersionInfo.json", R"({"buildNumber":"1234"})");
  EXPECT_EQ(VersionInfo::LoadVersionInfo(resources_).buildNumber, "1234");
  folder_.Write("GameData/VersionInfo.json", "1234}");
  EXPECT_THROW(VersionInfo::LoadVersionInfo(resources_), FormatError);
}

TEST_F(VersionInfoTest, ListsTheBuildServicesNotes) {
  EXPECT_EQ(GetBuildMetadata(resources_), std::nullopt);
  folder_.Write("GameData/BuildManifest.json",
                R"({"scmBranch":"main","buildStartTime":"5/15/2024"})");
  EXPECT_EQ(GetBuildMetadata(resources_), "scmBranch: main\nbuildStartTime: 5/15/2024");
  folder_.Write("GameData/BuildManifest.json", "[");
  EXPECT_EQ(GetBuildMetadata(resources_), "");
}
