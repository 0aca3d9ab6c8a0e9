/*
 * These tests play whole runs of the game on a temporary folder: a SaveMachine starts, changes the
 * experience, waits for a flush and ends, and the next one shows what survived. The experience
 * serves as the mark by which a test tells which save was found. Put and Get reach the save and
 * its neighbours directly, to plant damaged files before a start or to look at what a flush left.
 * Tests on BusyDiskTest hold up the disk first, so that several operations are pending at once.
 */
#include "persistence/persistence.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <random>

#include "base/files.h"
#include "base/testing/logged_errors.h"
#include "base/testing/temporary_folder.h"
#include "persistence/testing/feature_records.h"
#include "persistence/testing/killed_process.h"
#include "persistence/testing/save_machine.h"

namespace {
constexpr char kSave[] = "ActiveSave.json";

class PersistenceTest : public testing::Test {
 protected:
  std::string Path(const std::string& ending = "") const { return folder_.Path(kSave + ending); }
  void Put(const std::string& ending, std::string_view text) {
    folder_.Write(kSave + ending, text);
  }
  // The tests compare a missing file with "", just like an empty one. Where the difference counts,
  // they ask std::filesystem::exists as well.
  std::string Get(const std::string& ending = "") const { return folder_.Read(kSave + ending); }

  // One run of the game. Returns the experience that it began with.
  int Play(int newXp = -1) {
    SaveMachine game(folder_.Path());
    game.Start();
    int& xp = game.Save().playerData->level.OrNew().xp;
    const int before = xp;
    // A negative value only looks and flushes nothing, while 0 is written like any other
    // experience.
    if (newXp >= 0) {
      xp = newXp;
      EXPECT_TRUE(game.Wait(game.persistence.Flush(false)));
    }
    return before;
  }
  // What a finished save with this experience looks like on the disk.
  std::string TextWith(int xp) {
    // This machine is never started; it only lends its calendar and its cipher.
    SaveMachine game(folder_.Path());
    GameSaveFile file = GameSaveFile::New(game.calendar.UtcNow());
    file.model.UpdateVersion({1, 30, 0});
    file.model.playerData->level->xp = xp;
    return game.cipher.Encrypt(file.ToText());
  }

  TemporaryFolder folder_;
};

// The plain default is false and New() gives true, so a test can tell fresh settings from a merely
// zeroed record.
struct TestSettings {
  bool isSoundActive = {};

  static TestSettings New() { return {true}; }
  bool operator==(const TestSettings&) const = default;
  static constexpr auto fields = Fields(Field{"IsSoundActive", &TestSettings::isSoundActive});
};
}  // namespace

TEST_F(PersistenceTest, ARestartFindsWhatWasFlushed) {
  std::string saved;
  {
    SaveMachine game(folder_.Path());
    game.Start();
    EXPECT_EQ(game.persistence.LoadedVersion(), SemanticVersion(1, 30, 0));
    EXPECT_EQ(game.Save().version, SemanticVersion(1, 30, 0));
    // Starting a new game writes no save; the file first appears with the flush below.
    EXPECT_FALSE(std::filesystem::exists(Path()));
    GameContextDataProvider(game.Save()).CreateGameContextData(MapId::Map0);
    game.Save().playerData->level->xp = 7;
    EXPECT_TRUE(game.Wait(game.persistence.Flush(false)));
    saved = game.persistence.SaveFile()->ToText();
  }
  // The text on the disk is enciphered: in plain JSON this field name would be found.
  EXPECT_EQ(Get().find("model"), std::string::npos);
  SaveMachine game(folder_.Path());
  game.Start();
  EXPECT_EQ(game.persistence.SaveFile()->ToText(), saved);
}

// Whichever step of a save is the last one of the process, the next start finds a whole save.
TEST_F(PersistenceTest, SurvivesAKillAtEveryStepOfASave) {
  const std::string text = TextWith(2);
  for (const bool isFirstSave : {true, false}) {
    // Counts the runs by the experience found: 0 is a new game, 1 the save from before, 2 the one
    // being written.
    int seen[3] = {};
    bool isKilled = true;
    // Goes one step further each round and ends with the first round in which the process is not
    // killed.
    for (int step = 0; isKilled; ++step) {
      std::filesystem::remove_all(folder_.Path());
      if (!isFirstSave) Play(1);
      isKilled = IsKilledAtStep(step, [&] {
        FrameClock clock;
        MainThread mainThread(clock);
        PersistenceFileManager(folder_.Path(), mainThread).WriteAllText("ActiveSave.json", text);
      });
      const int found = Play();
      ASSERT_TRUE(found == 2 || found == (isFirstSave ? 0 : 1)) << step;
      ++seen[found];
    }
    // Without these two counts the test could pass with all kills on one side. More than five
    // rounds must still find the old state and more than two the new one.
    EXPECT_GT(seen[isFirstSave ? 0 : 1], 5);
    EXPECT_GT(seen[2], 2);
  }
}

TEST_F(PersistenceTest, NeverLosesWhatItReportedAsSaved) {
  std::minstd_rand random(std::random_device{}());
  std::uniform_real_distribution<double> seconds(0, 0.001);  // as long as one or two saves
  Play(0);  // what is loaded and linked on first use is then ready in all processes
  int saved = 0;
  for (int run = 0; run < 200; ++run) {
    const std::vector<int> reports =
        ReportsBeforeKill(1 + run % 4, seconds(random), [this](auto report) {
          SaveMachine game(folder_.Path());
          game.Start();
          // The loop below flushes first, then reports the value just written and raises it. A run
          // that begins with 7 reports 7, flushes 7, reports 7, flushes 8 and reports 8.
          int& xp = game.Save().playerData->level.OrNew().xp;
          report(xp);  // what the last run has left
          while (game.Wait(game.persistence.Flush(false))) report(xp++);
        });
    ASSERT_FALSE(reports.empty()) << "run " << run << " did not start";
    // A kill can fall between a flush and its report, so a run may begin with more than was
    // reported before it, but not with less.
    ASSERT_GE(reports.front(), saved) << "run " << run;
    saved = reports.back();
  }
  // Shows that the runs got far enough to save; otherwise the check above would hold with nothing
  // ever written.
  EXPECT_GE(saved, 150);
}

TEST_F(PersistenceTest, AnUnreadableSaveIsNeverReplacedByANewGame) {
  const std::string whole = TextWith(5);
  const std::string damaged = "damaged" + whole;
  // Fails is negative so that it cannot be mistaken for an experience, and NewGame is the 0 that a
  // new game begins with.
  enum { Fails = -1, NewGame = 0 };
  // No value means that the file is absent; "" means that it is there and empty. Only the absent
  // one may lead to a new game.
  const struct {
    const char* what;
    std::optional<std::string> save, temp, backup;
    int found;
  } cases[] = {
      {"nothing there", {}, {}, {}, NewGame},
      {"the very first save was cut off", {}, whole.substr(0, 40), {}, NewGame},
      {"not moved in place", {}, whole, {}, 5},
      {"a newer one was cut off", whole, TextWith(6), TextWith(4), 5},
      {"damaged", damaged, {}, {}, Fails},
      {"empty", "", {}, {}, Fails},
      {"no save file", "{}", {}, {}, Fails},
      {"damaged, with the last one", damaged, {}, whole, 5},
      {"damaged, with a newer one", damaged, whole, TextWith(4), 5},
      {"all damaged", damaged, "", damaged, Fails},
      {"only a damaged backup", {}, {}, damaged, Fails},
      {"damaged, with one that is too old", damaged, {}, R"({"model":{"version":"0.1.0"}})", Fails},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    std::filesystem::remove_all(folder_.Path());
    SaveMachine game(folder_.Path());
    if (each.save) Put("", *each.save);
    if (each.temp) Put(".tmp", *each.temp);
    if (each.backup) Put(".bak", *each.backup);
    if (each.found == Fails) {
      EXPECT_THROW(game.Start(), BrokenSaveError);
      EXPECT_EQ(game.persistence.SaveFile(), nullptr);
      // With no save loaded a flush still succeeds, but it must not create or change the save
      // file.
      EXPECT_TRUE(game.Wait(game.persistence.Flush(false)));
      EXPECT_EQ(std::filesystem::exists(Path()), each.save.has_value());
      EXPECT_EQ(Get(), each.save.value_or(""));

      // Moves the save and its backup out of the way, so the next start finds neither and begins a
      // new game.
      game.Wait(game.persistence.PutAside());
      EXPECT_EQ(Get(".broken"), each.save.value_or(""));
      EXPECT_EQ(Get(".bak.broken"), each.backup.value_or(""));
      game.Start();
      EXPECT_EQ(game.Save().playerData->level->xp, 0);
      continue;
    }
    game.Start();
    EXPECT_EQ(game.Save().playerData->level->xp, each.found);
    EXPECT_TRUE(game.Wait(game.persistence.Flush(false)));
    // When another copy stood in for the damaged save, the flush keeps the damaged text here. A
    // save that was loaded itself leaves nothing.
    EXPECT_EQ(Get(".old"), each.save == damaged ? damaged : "");
  }
}

TEST_F(PersistenceTest, TheFirstEveningHasABackupToo) {
  {
    SaveMachine game(folder_.Path());
    game.Start();
    // Flushes with 1, 2 and 3. The save then holds 3 and the backup 2, which is what the run after
    // the damage has to find.
    for (int& xp = game.Save().playerData->level->xp; xp < 3;) {
      ++xp;
      EXPECT_TRUE(game.Wait(game.persistence.Flush(false)));
    }
  }
  Put("", "damaged");
  EXPECT_EQ(Play(), 2);
}

// A record that may be lost begins anew alone. For the purse the backup is better.
TEST_F(PersistenceTest, OneWrongValueCostsOneRecordOrWhatCameAfterTheBackup) {
  // The values go in as raw JSON, so a quoted word can stand where a number belongs. Doubled
  // braces are single ones to fmt.
  const auto textWith = [](const char* xp, const char* seen) {
    return fmt::format(R"({{"model":{{"version":"1.30.0","playerData":{{"level":{{"xp":{}}}}},)"
                       R"("gameContextsData":{{"map0":{{"encyclopediaData":{{"seen":{}}}}}}}}}}})",
                       xp, seen);
  };
  const std::string backup = textWith("4", "2");
  // Experience 5 with a wrong "seen" gives 5 and 0. A wrong experience with "seen" 3 gives 4 and
  // 2, both from the backup, never a mix of the two files.
  const struct {
    std::string save;
    int xp, seen;
    const char* error;
  } cases[] = {
      {textWith("5", "3"), 5, 3, nullptr},
      {textWith("5", R"("many")"), 5, 0, "encyclopediaData.seen: expected a number"},
      {textWith(R"("many")", "3"), 4, 2, "level.xp: expected a number"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.save);
    std::filesystem::remove_all(folder_.Path());
    Put("", each.save);
    Put(".bak", backup);
    // Made before the machine, so that it also catches what is logged while loading.
    const LoggedErrors errors;
    SaveMachine game(folder_.Path());
    game.Start();
    EXPECT_EQ(game.Save().playerData->level->xp, each.xp);
    EXPECT_EQ(game.Save()
                  .gameContextsData.At(MapId::Map0)
                  .indexedBoardContextDatas.At(0)
                  .encyclopediaData->seen,
              each.seen);
    EXPECT_TRUE(game.Wait(game.persistence.Flush(false)));
    // After an error the flawed save goes to ".old" and the backup stays as it was. Otherwise the
    // former save becomes the backup.
    EXPECT_EQ(Get(".old"), each.error ? each.save : "");
    EXPECT_EQ(Get(".bak"), each.error ? backup : each.save);
    if (each.error) EXPECT_THAT(errors.texts, testing::Contains(testing::HasSubstr(each.error)));
  }
}

TEST_F(PersistenceTest, WhatCannotBeReadNowMayBeReadLater) {
  Play(5);
  std::filesystem::rename(Path(), Path(".away"));
  // A folder under the save's name is there but cannot be read as a file, so the start has to fail
  // instead of beginning a new game.
  std::filesystem::create_directory(Path());
  EXPECT_THROW(Play(), FileAccessError);
  std::filesystem::remove(Path());
  std::filesystem::rename(Path(".away"), Path());
  EXPECT_EQ(Play(), 5);
}

TEST_F(PersistenceTest, ATooOldSaveIsKeptBesideTheNewGame) {
  const std::string old = R"({"model":{"version":"0.17.9","playerData":{"level":{"xp":5}}}})";
  SaveMachine game(folder_.Path());
  Put("", old);
  game.Start();
  EXPECT_EQ(game.persistence.LoadedVersion(), SemanticVersion::ZeroVersion);
  EXPECT_EQ(game.Save().playerData->level->xp, 0);
  // Loading alone leaves the old file in place; the first flush moves it aside.
  EXPECT_EQ(Get(), old);
  game.Wait(game.persistence.Flush(false));
  EXPECT_EQ(Get(".old"), old);
}

TEST_F(PersistenceTest, ANewerSaveIsKeptAsItWas) {
  const std::string newer = R"({"model":{"version":"9.0.0","boats":3}})";
  Put("", newer);
  // All three runs flush, Play(0) included. The later ones must not push their own saves over the
  // one kept first.
  for (int run = 0; run < 3; ++run) Play(run);
  EXPECT_EQ(Get(".old"), newer);
}

TEST_F(PersistenceTest, LoadsPlainTextWithOrWithoutMigration) {
  SaveMachine game(folder_.Path());
  Put("", R"({"model":{"version":"1.2.0"}})");
  // With true the loaded version is the one passed in, while the model keeps its own 1.2.0. Start
  // then reads the same file and reports 1.2.0.
  game.Wait(game.persistence.Load({1, 30, 0}, true));
  EXPECT_EQ(game.persistence.LoadedVersion(), SemanticVersion(1, 30, 0));
  EXPECT_EQ(game.Save().version, SemanticVersion(1, 2, 0));

  game.Start();
  EXPECT_EQ(game.persistence.LoadedVersion(), SemanticVersion(1, 2, 0));

  Put(".other", R"({"model":{"version":"1.3.0","id":"other"}})");
  const GameSaveLoadResult other =
      game.Wait(game.persistence.LoadSaveFile("ActiveSave.json.other", false, {1, 30, 0}));
  EXPECT_EQ(other.saveFile->model.id, "other");
  EXPECT_FALSE(game.Wait(game.persistence.LoadSaveFile("none", false, {1, 30, 0})).saveFile);
  // Reading another file, or a missing one, leaves the state of the loaded save alone.
  EXPECT_EQ(game.persistence.LoadedVersion(), SemanticVersion(1, 2, 0));
}

TEST_F(PersistenceTest, AFailedWriteIsReportedAndTheSaveStaysLoaded) {
  SaveMachine game(folder_.Path());
  game.Start();
  game.Save().playerData->level->xp = 5;
  // Needed before each write that has to fail, because a failed write takes the link away. The
  // last flush therefore succeeds.
  const auto fillDisk = [&] { std::filesystem::create_symlink("/dev/full", Path(".tmp")); };
  fillDisk();
  EXPECT_FALSE(game.Wait(game.persistence.Flush(false)));
  fillDisk();
  EXPECT_FALSE(game.Wait(game.persistence.Overwrite(GameSaveFile::New(game.calendar.UtcNow()))));
  EXPECT_EQ(game.Save().playerData->level->xp, 5);
  EXPECT_TRUE(game.Wait(game.persistence.Flush(false)));
}

// Opening a pipe for reading waits until someone opens it for writing. The load begun in the
// constructor therefore stays stuck, and the file operations started after it wait until Free()
// writes into the pipe.
class BusyDiskTest : public PersistenceTest {
 protected:
  BusyDiskTest() {
    game_.Start();
    mkfifo(Path(".pipe").c_str(), 0600);
    reading_ = game_.persistence.LoadSaveFile("ActiveSave.json.pipe", true, {1, 30, 0});
  }
  ~BusyDiskTest() override { Free(); }
  void Free() {
    // A second write into the pipe would wait for a reader that no longer comes. This lets the
    // destructor call Free() after a test has done so.
    if (reading_.IsDone()) return;
    Put(".pipe", R"({"model":{}})");
    game_.Wait(reading_);
  }

  SaveMachine game_{folder_.Path()};
  Task<GameSaveLoadResult> reading_;
};

TEST_F(BusyDiskTest, ASecondLoadIsRefusedAndTheFirstGoesOn) {
  // Cannot finish before Free(), so the next call surely meets a load in progress.
  const Task<> first = game_.persistence.Initialize();
  try {
    game_.Wait(game_.persistence.Initialize());
    ADD_FAILURE();
  } catch (const InvalidOperationError& error) {
    EXPECT_STREQ(error.what(), "GameSaveFile is being loaded.");
  }
  Free();
  game_.Wait(first);
  EXPECT_NO_THROW(game_.Start());
}

TEST_F(BusyDiskTest, TheNewestCopySpeaksForAll) {
  std::vector<bool> uploads;
  const Subscription subscription = game_.persistence.OnFlush.Subscribe([&](bool isForced) {
    uploads.push_back(isForced);
    // The experience goes up by one before each flush, so the nth event must show a copy with n.
    EXPECT_EQ(game_.persistence.CopyOfFlush()->model.playerData->level->xp, std::ssize(uploads));
  });
  std::vector<Task<bool>> flushes;
  for (const bool forceUpload : {false, true, false}) {
    ++game_.Save().playerData->level->xp;
    flushes.push_back(game_.persistence.Flush(forceUpload));
  }
  // Flush took its copies when it was called, so this value must not reach the disk.
  game_.Save().playerData->level->xp = 100;  // after the last flush
  EXPECT_THAT(uploads, testing::ElementsAre(false, true, false));
  EXPECT_FALSE(flushes.back().IsDone());
  Free();
  // Each flush reports success once the newest copy, the one with 3, is written.
  for (const Task<bool>& flush : flushes) EXPECT_TRUE(game_.Wait(flush));
  game_.Wait(game_.persistence.Load({1, 30, 0}));
  EXPECT_EQ(game_.Save().playerData->level->xp, 3);
}

TEST_F(BusyDiskTest, ALateFlushDoesNotBringTheOldGameBack) {
  game_.Save().playerData->level->xp = 5;
  const Task<bool> flush = game_.persistence.Flush(false);
  const Task<> deletion = game_.persistence.Delete();
  // Put there while the deletion is still pending, which has to remove the backup as well.
  Put(".bak", "");
  Free();
  game_.Wait(deletion);
  // The flush was asked for first, yet it answers false, because its game is no longer the one to
  // be kept.
  EXPECT_FALSE(game_.Wait(flush));
  EXPECT_FALSE(std::filesystem::exists(Path()));
  EXPECT_FALSE(std::filesystem::exists(Path(".bak")));

  game_.Start();
  EXPECT_EQ(game_.Save().playerData->level->xp, 0);
}

TEST_F(BusyDiskTest, AnotherSaveTakesThePlaceOfTheLoadedOne) {
  game_.Save().playerData->level->xp = 5;
  const Task<bool> flush = game_.persistence.Flush(false);
  GameSaveFile other = GameSaveFile::New(game_.calendar.UtcNow());
  other.model.UpdateVersion({1, 30, 0});
  other.UpdateMetadata("CloudSave_1", game_.calendar.UtcNow(), game_.calendar.UtcNow());
  const Task<bool> overwriting = game_.persistence.Overwrite(other);
  // The loaded save is let go at once, before the new one is on the disk, so nothing can go on
  // changing it.
  EXPECT_EQ(game_.persistence.SaveFile(), nullptr);
  Free();
  EXPECT_TRUE(game_.Wait(overwriting));
  EXPECT_FALSE(game_.Wait(flush));
  EXPECT_EQ(game_.Save().id, other.model.id);
  game_.Start();
  EXPECT_EQ(game_.Save().id, other.model.id);
  EXPECT_EQ(game_.persistence.LocalMeta()->name, "CloudSave_1");
}

TEST_F(PersistenceTest, TheShippedKeyFitsTheCipher) {
  // The path is relative: the test has to run in the folder that contains assets.
  const auto secrets = FromJson<JsonValue>(ReadFile("assets/Settings/secrets.json").value());
  const SystemEntropy entropy;
  const StringCryptographer cipher(secrets.Find("saveKey")->As<std::string>(), entropy);
  EXPECT_EQ(cipher.Decrypt(cipher.Encrypt("")), "");
  EXPECT_THROW(StringCryptographer("0123456789abcdef", entropy), ArgumentError);
}

TEST_F(PersistenceTest, KeepsTheSettingsInThePreferences) {
  SaveMachine game(folder_.Path());
  // None of these texts holds settings, so New() has to answer, with the sound on.
  for (const char* stored : {"", "null", "{broken"}) {
    game.preferences.SetString("Settings", stored);
    EXPECT_TRUE(game.persistence.LoadSettings<TestSettings>().isSoundActive) << stored;
  }
  game.persistence.UpdateSettings(TestSettings{false});
  EXPECT_FALSE(game.persistence.LoadSettings<TestSettings>().isSoundActive);

  EXPECT_TRUE(game.preferences.HasChanges());
  // Preferences are written by the same call as the save, even when there is no save to write.
  EXPECT_TRUE(game.Wait(game.persistence.Flush(false)));  // with nothing loaded
  EXPECT_FALSE(game.preferences.HasChanges());

  EXPECT_EQ(game.persistence.GetLastKnownUserId(), "");
  game.preferences.SetString("UserId", "u1");
  EXPECT_EQ(game.persistence.GetLastKnownUserId(), "u1");
}
