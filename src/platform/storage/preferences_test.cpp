/*
 * Runs Preferences on real files in a temporary folder. Most tests save or plant a file and then
 * open it with a second object, so that the answers come from the disk and not from memory. The
 * last but one kills a saving process again and again to show that the file holds one complete
 * save.
 */
#include "platform/storage/preferences.h"

#include <gmock/gmock.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <limits>

#include "base/testing/temporary_folder.h"

namespace {

class PreferencesFile : public testing::Test {
 protected:
  // Must stay above file, whose initial value is made from it.
  const TemporaryFolder folder;
  const std::string file = folder.Path("preferences.json");
};

}  // namespace

TEST_F(PreferencesFile, KeepsValuesOfEachTypeOnceSaved) {
  // Quotes and a line break need escaping in JSON, and the byte ff is not valid UTF-8, so this
  // passes only if the parser accepts such bytes.
  const std::string oddText = "a \"quote\"\n\xff and\xc3\xa9";
  {
    Preferences preferences(file);
    preferences.SetInt("runs", -3);
    preferences.SetFloat("volume", 1);
    preferences.SetFloat("silence", std::numeric_limits<float>::lowest());
    preferences.SetFloat("never", std::numeric_limits<float>::infinity());
    preferences.SetString("odd / key", oddText);
    preferences.SetInt("gone", 1);
    preferences.DeleteKey("gone");
    preferences.Save();
    preferences.SetInt("runs", 100);  // not saved
  }
  const Preferences preferences(file);
  EXPECT_EQ(preferences.GetInt("runs"), -3);
  EXPECT_EQ(preferences.GetFloat("volume"), 1);
  EXPECT_EQ(preferences.GetFloat("silence"), std::numeric_limits<float>::lowest());
  EXPECT_EQ(preferences.GetFloat("never"), std::numeric_limits<float>::infinity());
  EXPECT_EQ(preferences.GetString("odd / key"), oddText);
  EXPECT_FALSE(preferences.HasKey("gone"));

  // Another type finds nothing under the same name.
  EXPECT_EQ(preferences.GetInt("volume", 7), 7);
  EXPECT_EQ(preferences.GetString("runs"), "");

  struct stat status;
  // Only the owner may read and write the file; the mask drops the bits for the kind of file.
  ASSERT_EQ(stat(file.c_str(), &status), 0);
  EXPECT_EQ(status.st_mode & 0777, 0600u);
}

TEST_F(PreferencesFile, SetsAsideWhatItCannotRead) {
  // Text cut short, a root that is no object, and an empty file. Each round damages the file that
  // the round before had saved, so three files are set aside.
  for (const char* text : {"{\"ints\":", "[]", ""}) {
    folder.Write("preferences.json", text);
    Preferences preferences(file);
    EXPECT_FALSE(preferences.HasKey("user"));
    preferences.SetString("user", "new");
    preferences.Save();
    EXPECT_EQ(Preferences(file).GetString("user"), "new");
  }
  // The sizes show which text went where: {"ints": has 8 bytes and [] has 2.
  EXPECT_EQ(std::filesystem::file_size(file + ".unreadable"), 8u);
  EXPECT_EQ(std::filesystem::file_size(file + ".unreadable-2"), 2u);
  EXPECT_TRUE(std::filesystem::exists(file + ".unreadable-3"));
}

TEST_F(PreferencesFile, LeavesAloneWhatCannotBeReadNow) {
  Preferences preferences(file);
  preferences.SetString("user", "pell");
  preferences.Save();
  std::filesystem::rename(file, file + ".away");
  std::filesystem::create_directory(file);  // a read that fails
  EXPECT_THROW(Preferences{file}, std::system_error);
  EXPECT_THROW(preferences.Reload(), std::system_error);
  std::filesystem::remove(file);
  std::filesystem::rename(file + ".away", file);
  EXPECT_EQ(Preferences(file).GetString("user"), "pell");
}

TEST_F(PreferencesFile, TellsWhenItCannotWrite) {
  Preferences preferences(folder.Path("missing/preferences.json"));
  EXPECT_THROW(preferences.Save(), std::system_error);
}

TEST_F(PreferencesFile, SurvivesBeingKilledWhileItSaves) {
  // The letter follows from the run, 'b' for 1 and 'a' for 26, so a file mixed from two runs would
  // not match.
  const auto filler = [](int run) { return std::string(20000, static_cast<char>('a' + run % 26)); };
  int lastRun = 0;
  for (int kill = 0; kill < 20; ++kill) {
    int saved[2];
    ASSERT_EQ(pipe(saved), 0);
    const pid_t writer = fork();
    if (writer == 0) {
      Preferences preferences(file);
      // The child never leaves this loop, or it would go on with the test as a second process;
      // _exit also skips the destructors that it shares with the parent.
      for (int run = lastRun + 1;; ++run) {
        preferences.SetInt("run", run);
        preferences.SetString("filler", filler(run));
        preferences.Save();
        if (write(saved[1], "", 1) != 1) _exit(1);
      }
    }
    char once;
    // Waits for the first finished save, which is why the run found below must be greater than the
    // last.
    ASSERT_EQ(read(saved[0], &once, 1), 1);
    // From 0 to 1843 microseconds, so that the kills fall on different moments of a save.
    usleep(97 * kill);
    ASSERT_EQ(::kill(writer, SIGKILL), 0);
    waitpid(writer, nullptr, 0);
    close(saved[0]);
    close(saved[1]);

    const Preferences preferences(file);
    const int run = preferences.GetInt("run");
    EXPECT_GT(run, lastRun);
    EXPECT_EQ(preferences.GetString("filler"), filler(run));
    lastRun = run;
  }
  EXPECT_FALSE(std::filesystem::exists(file + ".unreadable"));
}

TEST_F(PreferencesFile, AWrongValueCostsThatValue) {
  // "many" costs only its own key, and the 7 in place of an object costs only the floats.
  folder.Write("preferences.json",
               R"({"ints": {"runs": "many", "day": 4}, "floats": 7, "texts": {"user": "pell"}})");
  const Preferences preferences(file);
  EXPECT_FALSE(preferences.HasKey("runs"));
  EXPECT_EQ(preferences.GetInt("day"), 4);
  EXPECT_EQ(preferences.GetString("user"), "pell");
}
