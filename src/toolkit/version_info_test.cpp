#include "toolkit/version_info.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "base/error.h"
#include "platform/engine/resources.h"

namespace {

class VersionInfoTest : public testing::Test {
 protected:
  void SetUp() override { std::filesystem::create_directories(folder_ / "GameData"); }
  void TearDown() override { std::filesystem::remove_all(folder_); }

  void Write(const char* name, const char* text) {
    std::ofstream(folder_ / "GameData" / name) << text;
  }

  const std::filesystem::path folder_ =
      std::filesystem::temp_directory_path() / ("duskward_version_" + std::to_string(getpid()));
  const Resources resources_{{folder_.string()}};
};

}  // namespace

TEST_F(VersionInfoTest, ReadsTheBuildNumber) {
  EXPECT_EQ(VersionInfo::LoadVersionInfo(resources_).buildNumber, "");
  Write("VersionInfo.json", R"({"buildNumber":"1234"})");
  EXPECT_EQ(VersionInfo::LoadVersionInfo(resources_).buildNumber, "1234");
  Write("VersionInfo.json", "1234}");
  EXPECT_THROW(VersionInfo::LoadVersionInfo(resources_), FormatError);
}

TEST_F(VersionInfoTest, ListsTheBuildServicesNotes) {
  EXPECT_EQ(GetBuildMetadata(resources_), std::nullopt);
  Write("BuildManifest.json", R"({"scmBranch":"main","buildStartTime":"5/15/2024"})");
  EXPECT_EQ(GetBuildMetadata(resources_), "scmBranch: main\nbuildStartTime: 5/15/2024");
  Write("BuildManifest.json", "[");
  EXPECT_EQ(GetBuildMetadata(resources_), "");
}
