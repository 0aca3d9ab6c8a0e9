/*
 * Plays whole reloads through the test game and uses the karma value as the mark of which save is
 * loaded. Each test starts from a running game with karma 1, so 1 means the old save, 5 the given
 * one and 0 a new one.
 */
#include <gmock/gmock.h>

#include "app/testing/test_game.h"
#include "base/testing/heap.h"

namespace {

// Plays a game and reloads it.
class Reloading : public testing::Test {
 protected:
  Reloading() {
    game.Start();
    game.Karma() = 1;
  }

  TestGame game;
};

GameSaveFile SaveWith(int karma, SemanticVersion version = {1, 30, 0}) {
  GameSaveFile save = GameSaveFile::New(DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind::Utc));
  save.model.playerData->karma = karma;
  save.model.UpdateVersion(version);
  return save;
}

}  // namespace

TEST_F(Reloading, GoesOnWithTheChosenSave) {
  game.Session().Reload();
  EXPECT_TRUE(game.WaitForReload());
  EXPECT_EQ(game.Karma(), 1);

  game.Session().ReloadWithNewSave(SaveWith(5));
  EXPECT_TRUE(game.WaitForReload());
  EXPECT_EQ(game.Karma(), 5);

  game.Session().ReloadWithNewSave({});
  EXPECT_TRUE(game.WaitForReload());
  EXPECT_EQ(game.Karma(), 0);
}

TEST_F(Reloading, KeepsTheOldSaveWhenTheNewOneCannotBeLoaded) {
  // Version 0.17.0 is refused, so karma stays 1 and the alert appears.
  game.Session().ReloadWithNewSave(SaveWith(5, {0, 17, 0}));
  EXPECT_TRUE(game.WaitForReload());
  EXPECT_EQ(game.Karma(), 1);
  EXPECT_EQ(game.journey.Label("AlertPopup/title"), "The save could not be loaded");
  game.journey.Press("AlertPopup/confirmButton");
  EXPECT_FALSE(game.journey.IsShown("AlertPopup"));

  // Nothing can be written there.
  std::filesystem::create_directories(game.folder.Path() + "/data/GameSaves/ActiveSave.json.tmp");
  // The save itself is fine this time; a directory occupies the name of the temporary file.
  game.Session().ReloadWithNewSave(SaveWith(5));
  EXPECT_TRUE(game.WaitForReload());
  EXPECT_EQ(game.Karma(), 1);
}

// The second one takes what is loaded in its turn.
TEST_F(Reloading, TakesOneAfterTheOther) {
  game.Session().ReloadWithNewSave(SaveWith(5));
  game.Session().Reload();
  EXPECT_TRUE(game.WaitForReload());
  game.journey.Wait(1);
  EXPECT_EQ(game.Karma(), 5);
}

TEST_F(Reloading, LeavesNothingBehind) {
  const auto reload = [this](int count) {
    for (int i = 0; i < count; ++i) {
      game.Session().Reload();
      EXPECT_TRUE(game.WaitForReload());
    }
    game.journey.Wait(1);
    return BytesOnTheHeap();
  };
  // Warms up first, then compares the heap after two equal rounds of 20.
  reload(40);  // until every log and buffer has its size
  const size_t before = reload(20);
  EXPECT_LT(reload(20), before + 20'000);  // 1 KB each: a forgotten model is larger
  // After 80 reloads, a listener left behind by any of them would make this more than 1.
  EXPECT_EQ(game.EventsOfAPause("playtime"), 1);
}
