/*
 * These tests run a real PersistenceFileManager on a temporary folder and judge it by what lies on
 * the disk afterwards. The fixture initializes the manager on the "saves" folder before each test;
 * Put then writes bytes there without the manager, so a test can leave cut-off, packed or damaged
 * files for it to find. Failures are real too: a link to /dev/full fills the disk, and a second
 * manager competes for the folder.
 */
#include "persistence/persistence_file_manager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/log.h"
#include "base/testing/temporary_folder.h"
#include "persistence/testing/save_machine.h"
#include "toolkit/compression.h"

namespace {
using testing::Optional;

class FileManagerTest : public testing::Test {
 protected:
  void SetUp() override { files_.Initialize(); }
  void Put(const std::string& name, std::string_view bytes) {
    folder_.Write("saves/" + name, bytes);
  }
  // Gives bare names from every depth, so a temporary file left in any subfolder shows up as an
  // extra element.
  std::vector<std::string> Names() const {
    std::vector<std::string> names;
    for (const auto& each :
         std::filesystem::recursive_directory_iterator(folder_.Path() + "/saves")) {
      if (each.is_regular_file()) names.push_back(each.path().filename());
    }
    return names;
  }

  TemporaryFolder folder_;
  FrameClock clock_;
  MainThread mainThread_{clock_};
  PersistenceFileManager files_{folder_.Path() + "/saves", mainThread_};
};
}  // namespace

TEST_F(FileManagerTest, WritesReadsCopiesAndDeletes) {
  EXPECT_EQ(files_.Read("Cloud/a.json"), std::nullopt);
  std::filesystem::create_directories(folder_.Path() + "/saves/Cloud");
  // Longer than "one" on purpose: if the write did not cut the file first, the end of this text
  // would survive behind the new one.
  Put("Cloud/a.json.tmp", "a text that was cut off, and longer than the new one");
  EXPECT_TRUE(files_.WriteAllText("Cloud/a.json", "one"));
  EXPECT_TRUE(files_.WriteAllText("Cloud/a.json", "two"));
  EXPECT_THAT(Names(), testing::ElementsAre("a.json"));
  EXPECT_THAT(files_.Read("Cloud/a.json"), Optional(std::string("two")));
  // A full path that leads into the folder reads the same file as the relative name.
  EXPECT_THAT(files_.Read(folder_.Path() + "/saves/Cloud/a.json"), Optional(std::string("two")));

  files_.Copy("Cloud/a.json", "b.json", false);
  EXPECT_TRUE(files_.WriteAllText("Cloud/a.json", "three"));
  EXPECT_THROW(files_.Copy("Cloud/a.json", "b.json", false), ArgumentError);
  EXPECT_THAT(files_.Read("b.json"), Optional(std::string("two")));
  files_.Copy("Cloud/a.json", "b.json", true);
  EXPECT_THAT(files_.Read("b.json"), Optional(std::string("three")));
  EXPECT_THROW(files_.Copy("missing", "b.json", true), std::exception);

  files_.Delete("b.json");
  files_.Delete("b.json");
  EXPECT_FALSE(files_.Exists("b.json"));
}

TEST_F(FileManagerTest, ReadsEveryFormOfText) {
  // The third text is ü as UTF-16, low byte first, behind its byte order mark. Its length is given
  // because it contains a null byte.
  const std::pair<const char*, std::string> cases[] = {
      {"plain", "ü"},
      {"marked", "\xEF\xBB\xBFü"},
      {"wide", std::string("\xFF\xFE\xFC\x00", 4)},
      {"packed.gzip", Compress("ü")},
  };
  for (const auto& [name, bytes] : cases) {
    Put(name, bytes);
    EXPECT_THAT(files_.Read(name), Optional(std::string("ü"))) << name;
  }
  // The first four characters are also the bytes of a UTF-7 byte order mark, yet they have to come
  // back as text.
  Put("base64", "+/v8AAAA");  // no mark of UTF-7
  EXPECT_THAT(files_.Read("base64"), Optional(std::string("+/v8AAAA")));
  Put("damaged.gzip", "not gzip");
  EXPECT_THROW(files_.Read("damaged.gzip"), FormatError);
  // The folder itself is there but is no readable file, so the answer is an error and not "no such
  // file".
  EXPECT_THROW(files_.Read("."), FileAccessError);
}

TEST_F(FileManagerTest, AFullDiskIsAnnouncedOnceAndTheOldTextStays) {
  int announced = 0;
  const Subscription subscription = files_.OnDiskFull.Subscribe([&] { ++announced; });
  EXPECT_TRUE(files_.WriteAllText("a", "old"));
  for (int i = 0; i < 2; ++i) {
    // create_symlink throws when the name is taken, so the second round also proves that the
    // failed write removed its temporary file.
    std::filesystem::create_symlink("/dev/full", folder_.Path() + "/saves/a.tmp");
    EXPECT_FALSE(files_.WriteAllText("a", "new"));
    EXPECT_THAT(files_.Read("a"), Optional(std::string("old")));
  }
  EXPECT_EQ(announced, 1);
  EXPECT_TRUE(files_.WriteAllText("a", "new"));
}

TEST_F(FileManagerTest, ASecondGameStaysOut) {
  PersistenceFileManager second(folder_.Path() + "/saves", mainThread_);
  // The iterator's own descriptor is in both counts and cancels out.
  const auto countOpenFiles = [] {
    return std::distance(std::filesystem::directory_iterator("/proc/self/fd"), {});
  };
  EXPECT_THROW(second.Initialize(), FolderInUseError);
  // Counted after the first refusal, so the second one shows whether a refused Initialize leaves
  // the folder open.
  const auto openFiles = countOpenFiles();
  EXPECT_THROW(second.Initialize(), FolderInUseError);
  EXPECT_EQ(countOpenFiles(), openFiles);
  PersistenceFileManager elsewhere(folder_.Path() + "/others", mainThread_);
  EXPECT_NO_THROW(elsewhere.Initialize());
}
