/*
 * Checks when files and folders are synced, by putting a function named fsync in place of the
 * system's that reports each call to onSync before it does the real work.
 */
#include "base/files.h"

#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <filesystem>
#include <functional>

#include "base/testing/temporary_folder.h"

TEST(Files, AFolderThatHasNothingToSyncIsNoFailure) {
  EXPECT_NO_THROW(SyncFolderOf("/proc/version"));
  EXPECT_ANY_THROW(SyncFolderOf("/no such folder/file"));
}

static std::function<void(int)> onSync;

// Stands in for the system's in this program.
extern "C" int fsync(int file) {
  if (onSync) onSync(file);
  // The direct system call is needed because calling fsync here would call this function again.
  return static_cast<int>(syscall(SYS_fsync, file));
}

TEST(Files, TheTextIsOnTheDiskBeforeItTakesItsNameAndTheNameAfterwards) {
  const TemporaryFolder folder;
  folder.Write("save", "old");
  std::vector<std::string> syncs;
  onSync = [&](int file) {
    // The link under /proc/self/fd leads from the bare descriptor back to the path it was opened
    // with.
    const auto synced = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(file));
    const std::string what = is_directory(synced) ? "folder" : ReadFile(synced).value();
    syncs.push_back(what + " while the save is " + folder.Read("save"));
  };
  ReplaceFile(folder.Path("save"), "new");
  // The hook refers to locals of this test, so it must not outlive them.
  onSync = nullptr;
  EXPECT_EQ(syncs, (std::vector<std::string>{"new while the save is old",
                                             "folder while the save is new"}));
}
