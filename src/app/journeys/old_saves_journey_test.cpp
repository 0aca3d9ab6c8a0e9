/*
 * Plays a short game, takes a snapshot of what the player owns and the text of the save, then
 * starts again from that text, turned back to an older version or left as it is, and compares.
 * Play fills `before` and `json`, so it runs ahead of StartWith in the tests that use them.
 * StartWith replaces the save on disk and starts the game, so a running game has to be closed
 * first. The last test brings its own small save and needs no Play.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "app/testing/debug_moves.h"
#include "board/cells/board_grid.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "options/game_settings_model.h"
#include "orders/order_manager_model.h"
#include "persistence/testing/old_save_text.h"
#include "quests/quest_manager.h"

namespace {

// What a player would miss.
struct Belongings {
  int coins = 0;
  int gems = 0;
  int level = 0;
  int quests = 0;
  std::vector<int> items = {};
  std::vector<int> orders = {};

  bool operator==(const Belongings&) const = default;
  friend void PrintTo(const Belongings& all, std::ostream* out) {
    *out << all.coins << " coins, " << all.gems << " gems, level " << all.level << ", "
         << all.quests << " quests, items " << testing::PrintToString(all.items) << ", orders "
         << testing::PrintToString(all.orders);
  }
};

Belongings Look(TestGame& game) {
  auto& wallets = game.Get<IWalletsProvider>();
  Belongings all = {wallets.GetActiveSoftCurrencyWallet().Current(), wallets.CurrentHC(),
                    game.Get<ILevelModel>().Level(),
                    game.Get<IQuestManagerModel>().CompletedQuestCount()};
  // An empty cell is noted as 0, so an item that changed its cell makes two snapshots unequal,
  // just as a lost one does.
  for (const BoardEntryModel& entry : game.Get<BoardGrid>()) {
    all.items.push_back(entry.HasItem() ? entry.Item()->Id() : 0);
  }
  for (const OrderPtr& order : game.Get<IOrderManagerModel>().ActiveOrders()) {
    all.orders.push_back(order->Id());
  }
  return all;
}

class OldSaves : public testing::Test {
 protected:
  void Play() {
    game.Start();
    panel.Set("Currency", 700);
    panel.Set("Level", 6);
    panel.Set("QuestId", 12);
    panel.Press("AdvanceToQuest");
    ASSERT_TRUE(game.WaitForReload());
    panel.Press("GetAllSources");
    game.journey.Wait(3);
    before = Look(game);
    game.SaveNow();
    json = game.Save().SaveFile()->ToText();
    game.Close();
  }
  void StartWith(const std::string& save) {
    std::filesystem::remove_all(game.folder.Path("data/Backend/storage"));  // what is newer there
    game.folder.Write("data/GameSaves/ActiveSave.json", save);
    game.Start();
  }

  TestGame game;
  DebugMoves panel{game};
  Belongings before;
  std::string json;
};

}  // namespace

TEST_F(OldSaves, OpenWithAllThatThePlayerHad) {
  Play();
  for (const char* version : {"0.18.0", "0.23.0", "0.28.0", "1.4.0", "1.5.0", "1.8.0", "1.12.1",
                              "1.13.0", "1.15.0", "1.16.2", "1.17.0", "1.18.0", "1.28.0"}) {
    StartWith(TurnBackSave(json, SemanticVersion(version)));
    EXPECT_EQ(Look(game), before) << version;
    // Shows that the turned-back text was really what got loaded; otherwise a newer save could
    // make the comparison above pass.
    EXPECT_EQ(game.Save().LoadedVersion(), SemanticVersion(version));
    game.Close();
  }
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST_F(OldSaves, OneOfTodayComesOutAsItWentIn) {
  Play();
  const auto result = FromJson<JsonValue>(json);
  StartWith(json);
  EXPECT_EQ(Look(game), before);
  EXPECT_EQ(game.Save().SaveFile()->model.id, *result.Find("model.id")->AsText());
}

TEST_F(OldSaves, TheSwitchOfTheEffectsBecomesThatOfTheVibrationOnce) {
  Play();
  const std::string old = TurnBackSave(json, {1, 28, 0});
  StartWith(old);
  // The two switches get opposite values, so if the effects switch were carried over to the
  // vibration a second time, haptics would read true below. The choice has to outlive the return
  // of the old save.
  game.Get<IGameSettingsModel>().ToggleHaptics(false);
  game.Get<IGameSettingsModel>().ToggleBoardEffectsEnabled(true);
  game.Close();
  StartWith(old);  // the first write was lost
  EXPECT_FALSE(game.Get<IGameSettingsModel>().IsHapticsActive());
}

TEST_F(OldSaves, OneWithoutABoardCanBePlayed) {
  // The map has an entry with nothing in it, so the start must cope without a stored board.
  StartWith(R"({"model": {"version": "1.30.0", "gameContextsData": {"map0": {}}}})");
  EXPECT_TRUE(game.IsPlaying());
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
