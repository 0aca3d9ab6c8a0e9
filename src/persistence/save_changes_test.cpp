/*
 * Checks that the difference between two saves names just the part that changed, and that the
 * older save with it applied gives the newer one. The first test does this in memory, one kind of
 * change after another. The others run a SaveMachine in a temporary folder, flush changes and
 * start again, since what the next start finds is the proof that they reached the disk.
 */
#include "persistence/save_changes.h"

#include <gmock/gmock.h>

#include "base/testing/logged_errors.h"
#include "base/testing/temporary_folder.h"
#include "persistence/testing/feature_records.h"
#include "persistence/testing/save_machine.h"

namespace {

constexpr char kMarkOfFile[] = "AAAABBBBCCCCDDDDEEEE";
constexpr DateTime kMoment(638'000'000'000'000'000, DateTimeKind::Utc);
// Midnight of the day on which kMoment falls: 800'000'000'000 ticks, or 80'000 seconds, before it,
// which makes kMoment 22:13:20. The day after is the 2022-09-29 in a path below, so the constant
// and that path must change together.
constexpr DateTime kToday(637'999'200'000'000'000);

GameContextData& Map(GameSaveFile& save) {
  return GameContextDataProvider(save.model).GetOrCreateGameContextData(MapId::Map0);
}

BoardData& Board(GameSaveFile& save) { return *Map(save).indexedBoardContextDatas.At(0).boardData; }

GameSaveFile PlayedSave() {
  GameSaveFile save = GameSaveFile::New(kMoment);
  Board(save).items = {"log", "rope", "lamp"};
  Map(save).timeData->dailySessions[kToday - TimeSpan::FromDays(1)] = {3, 100};
  Map(save).timeData->dailySessions[kToday] = {1, 50};
  return save;
}

}  // namespace

TEST(SaveChanges, AreWhatHasChangedAndNoMore) {
  const struct {
    const char* path;  // "": several
    void (*change)(GameSaveFile& save);
  } kCases[] = {
      {"model/playerData/level/xp", [](auto& save) { save.model.playerData->level->xp = 5; }},
      {"model/playerData/level/level", [](auto& save) { save.model.playerData->level->level = 0; }},
      {"model/gameContextsData/#0/indexedBoardContextDatas/#0/boardData/items/#1",
       [](auto& save) { Board(save).items[1] = "a \"new\" rope"; }},
      {"model/gameContextsData/#0/indexedBoardContextDatas/#0/boardData/items",
       [](auto& save) { Board(save).items.pop_back(); }},
      {"model/gameContextsData/#0/timeData/dailySessions/#1/totalTimePlayedPerDay",
       [](auto& save) { Map(save).timeData->dailySessions[kToday].totalTimePlayedPerDay = 70; }},
      {"model/gameContextsData/#0/timeData/dailySessions/2022-09-29T00:00:00",
       [](auto& save) {
         // A day that the older save lacks has no index there and is named by its key. Today was
         // there already, after yesterday, and so goes by #1 in the case above.
         Map(save).timeData->dailySessions[kToday + TimeSpan::FromDays(1)] = {1, 5};
       }},
      {"model/gameContextsData/#0/timeData/dailySessions",
       [](auto& save) { Map(save).timeData->dailySessions.erase(kToday); }},
      {"model/gameContextsData/#0/indexedBoardContextDatas/7",
       [](auto& save) { Map(save).indexedBoardContextDatas[7] = BoardContextData::New(); }},
      {"model/gameContextsData",  // a new map has no place of its own yet
       [](auto& save) { GameContextDataProvider(save.model).CreateGameContextData(MapId::Map2); }},
      {"metadata", [](auto& save) { save.UpdateMetadata("cloud", kMoment, kMoment); }},
      {"",
       [](auto& save) {
         // Three records change at once, so no single path can be expected, but the changes must
         // still survive being written and applied.
         save.model.analyticsData->totalTimePlayed = 9;
         save.model.gameSessionData->tutorial->step = 4;
         Board(save).items[0] = "";
       }},
  };
  for (const auto& [path, change] : kCases) {
    const GameSaveFile before = PlayedSave();
    GameSaveFile now = before;
    EXPECT_EQ(SaveChanges::Between(before, now).parts.size(), 0u);
    change(now);
    const SaveChanges changes = SaveChanges::Between(before, now);
    if (*path) {
      ASSERT_EQ(changes.parts.size(), 1u) << path;
      EXPECT_EQ(changes.parts.begin()->first, path);
    }
    const std::string text = changes.ToText(kMarkOfFile);
    const std::string changed = SaveChanges::Apply(text, kMarkOfFile, before.ToText());
    // The changed JSON is read and written once more before the comparison, so that what the save
    // holds counts and not how Apply lays out its text. With another mark the text must come back
    // to the letter.
    EXPECT_EQ(GameSaveFile::FromText(changed, kMoment).ToText(), now.ToText()) << path;
    EXPECT_EQ(SaveChanges::Apply(text, "another mark", before.ToText()), before.ToText());
  }
}

class ChangesOnDisk : public testing::Test {
 protected:
  void Start() {
    // make_unique builds the new machine before the assignment destroys the old one, so without
    // this line two would exist at once.
    game = nullptr;  // only one may run in its folder
    game = std::make_unique<SaveMachine>(folder.Path());
    game->Start();
    game->Save().playerData->level.OrNew();
  }
  int& Xp() { return game->Save().playerData->level->xp; }

  TemporaryFolder folder;
  std::unique_ptr<SaveMachine> game;
};

TEST_F(ChangesOnDisk, AreFoundByTheNextStart) {
  for (int run = 0; run < 3; ++run) {
    Start();
    ASSERT_EQ(Xp(), 10 * run);
    std::string whole;
    for (int action = 1; action <= 10; ++action) {
      ++Xp();
      EXPECT_TRUE(game->Wait(game->persistence.FlushChanges()));
      // The first flush of a run may write the whole file. The nine after it must leave that file
      // alone and still be found, so the runs begin with 0, 10 and 20.
      if (action == 1) whole = folder.Read("ActiveSave.json");
      EXPECT_EQ(folder.Read("ActiveSave.json"), whole);
    }
  }
}

TEST_F(ChangesOnDisk, EndWithAWholeSave) {
  Start();
  const auto play = [&](int xp, Task<bool> (Persistence::*save)()) {
    Xp() = xp;
    EXPECT_TRUE(game->Wait((game->persistence.*save)()));
  };
  play(1, &Persistence::FlushChanges);
  play(2, &Persistence::FlushChanges);
  play(3, &Persistence::CatchUp);
  Start();
  EXPECT_EQ(Xp(), 3);

  // A whole save that is under way is not yet what changes can be told from.
  Xp() = 4;
  // Begun but not waited for: the save with 4 is still under way when 5 is flushed, and the next
  // start must find the 5.
  const Task<bool> whole = game->persistence.Flush(false);
  play(5, &Persistence::FlushChanges);
  EXPECT_TRUE(game->Wait(whole));
  Start();
  EXPECT_EQ(Xp(), 5);
}

TEST_F(ChangesOnDisk, AreToldFromTheSaveThatIsReallyThere) {
  Start();
  Xp() = 1;
  EXPECT_TRUE(game->Wait(game->persistence.FlushChanges()));
  // A folder that is not empty takes the name of the temporary file, so the whole save cannot be
  // written there and fails.
  std::filesystem::create_directories(folder.Path("ActiveSave.json.tmp/in the way"));
  {
    const LoggedErrors errors;
    Xp() = 2;
    EXPECT_FALSE(game->Wait(game->persistence.Flush(false)));
    // The file still holds 1, as 2 never reached it. Changes told from 2 would belong to a save
    // that is not on the disk, so this flush has to fail too; 4 gets through once the way is free.
    Xp() = 3;
    EXPECT_FALSE(game->Wait(game->persistence.FlushChanges()));
  }
  std::filesystem::remove_all(folder.Path("ActiveSave.json.tmp"));
  Xp() = 4;
  EXPECT_TRUE(game->Wait(game->persistence.FlushChanges()));
  Start();
  EXPECT_EQ(Xp(), 4);
}

TEST_F(ChangesOnDisk, ThatCannotBeReadNowMayBeReadLater) {
  Start();
  Xp() = 7;
  EXPECT_TRUE(game->Wait(game->persistence.FlushChanges()));
  Xp() = 8;
  EXPECT_TRUE(game->Wait(game->persistence.FlushChanges()));
  const std::string changes = folder.Path("ActiveSave.json.changes");
  ASSERT_TRUE(std::filesystem::exists(changes));
  std::filesystem::rename(changes, changes + ".away");
  std::filesystem::create_directory(changes);  // a read that fails
  // The whole save holds 7 and the changes 8. To begin with 7 would lose the last action, so the
  // start throws and the changes stay for a later one.
  EXPECT_THROW(Start(), FileAccessError);
  std::filesystem::remove(changes);
  std::filesystem::rename(changes + ".away", changes);
  Start();
  EXPECT_EQ(Xp(), 8);
}

TEST_F(ChangesOnDisk, ThatAreDamagedCostOnlyThemselves) {
  Start();
  for (int xp : {1, 2}) {
    Xp() = xp;
    EXPECT_TRUE(game->Wait(game->persistence.FlushChanges()));
  }
  game = nullptr;
  folder.Write("ActiveSave.json.changes", "damaged");
  const LoggedErrors errors;
  Start();
  EXPECT_EQ(Xp(), 1);
  EXPECT_THAT(errors.texts, testing::ElementsAre(testing::HasSubstr("last changes of the save")));
}

TEST_F(ChangesOnDisk, AreCopiedForWhoeverAsksDuringASave) {
  Start();
  std::vector<int> copies;
  const Subscription saved = game->persistence.OnFlush.Subscribe([&](bool) {
    copies.push_back(game->persistence.CopyOfFlush()->model.playerData->level->xp);
  });
  for (int xp : {1, 2, 3}) {
    Xp() = xp;
    game->Wait(game->persistence.FlushChanges());
  }
  // The first flush writes the whole save and the later ones may write only changes, yet the copy
  // can be read in full each time. It is gone once the flush is over.
  EXPECT_THAT(copies, testing::ElementsAre(1, 2, 3));
  EXPECT_EQ(game->persistence.CopyOfFlush(), nullptr);
}
