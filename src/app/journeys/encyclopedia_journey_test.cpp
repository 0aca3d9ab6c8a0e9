/*
 * Plays an event board's list of findable items through the running game, from the badge to the
 * rewards. The fixture starts on an empty board, registers board 20 with its own visuals and a
 * list read from JSON, and moves there. Tests mark items as found through the discovery tracker,
 * open the list from its badge and press the reward buttons, so Find and OpenList come before
 * Claim. What that did is then read from labels, wallets and the model.
 */
#include <gmock/gmock.h>

#include <fstream>
#include <sstream>

#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "board/board.h"
#include "board/board_visuals.h"
#include "board/discovery/item_discovery_tracker.h"
#include "economy/rewards/reward_manager.h"
#include "economy/wallets/wallets.h"
#include "items/encyclopedia/encyclopedia_model.h"
#include "items/encyclopedia/encyclopedia_settings_provider.h"
#include "options/game_settings_model.h"

using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr int kAttic = 20;
constexpr int kToys = 310000;
constexpr int kClothes = 314000;

// The path is relative, so it depends on the directory the test runs in. If the file can't be
// opened, the text stays empty and FromJson gets an empty string.
EncyclopediaSettings TullysList() {
  std::stringstream text;
  text << std::ifstream("src/app/testing/tullys_list.json").rdbuf();
  return FromJson<EncyclopediaSettings>(text.str());
}

class EncyclopediaJourney : public testing::Test {
 protected:
  void SetUp() override {
    board.StartOnAnEmptyBoard();
    EnterAttic();
  }

  // Registers board, visuals and list by hand before changing to the board, so that the list is
  // known when the board becomes active. A test that restarts the game has to call it again.
  void EnterAttic() {
    board.AddEventBoard(kAttic, {7, 7});
    auto& visuals = game.Get<BoardVisualsProvider>();
    const auto& main = game.Get<MainBoardVisualsDatabase>();
    // Borrows the main board's look. Only the icon and the slot counts differ, and the counts have
    // to match the {7, 7} given to AddEventBoard.
    BoardVisuals attic = {main.structureEntry, main.spriteEntry};
    attic.structureEntry.slotCountHeight = 7;
    attic.structureEntry.slotCountWidth = 7;
    attic.encyclopediaIcon = "note";
    visuals.RemoveEventBoard(kAttic);
    visuals.AddEventBoard(kAttic, attic);
    game.Get<EncyclopediaSettingsProvider>().SubscribeEncyclopediaSettings(kAttic, TullysList());
    game.Get<IBoardChangeModel>().TryChangeBoard(kAttic);
    journey.Wait(0.5);
  }
  void Find(int itemId) {
    auto& discovery = game.Get<IItemDiscoveryTracker>();
    discovery.DiscoverItem(itemId);
    discovery.UnlockItem(itemId);
  }
  void OpenList() {
    journey.Press("encyclopediaBadge/button");
    journey.Wait(0.6);
  }
  void Claim(int itemId) { journey.Press("item-" + std::to_string(itemId) + "/reward"); }
  // The cards of a section and of the list, each taken with a tap.
  void TakeCard(const std::string& name) {
    // A failed ASSERT leaves only this helper, and the calling test goes on. The card must come
    // within 6 seconds and be gone within 6 after the tap, so two cards in a row need two calls.
    ASSERT_TRUE(game.WaitUntil([&] { return journey.IsShown("MultipleEarnedItemView"); }, 6));
    journey.Wait(1);
    game.Shot(name);
    journey.Press("MultipleEarnedItemView/overlay");
    ASSERT_TRUE(game.WaitUntil([&] { return !journey.IsShown("MultipleEarnedItemView"); }, 6));
    journey.Wait(1);  // it flies
  }
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }

  TestGame game;
  Journey& journey = game.journey;
  BoardScreenMoves board{game};
  HudMoves hud{game};
};

}  // namespace

TEST_F(EncyclopediaJourney, TheLastToyPaysForItselfItsSectionAndTheList) {
  // Thirteen is five clothes and eight toys. The loops below find 5 + 7 = 12 of them, which leaves
  // 310007 for the end.
  EXPECT_EQ(journey.Label("encyclopediaBadge/progress"), "0/13");
  EXPECT_FALSE(journey.IsShown("encyclopediaBadge/dot"));
  for (int level = 0; level < 5; ++level) Find(kClothes + level);
  for (int level = 0; level < 7; ++level) Find(kToys + level);
  EXPECT_TRUE(journey.IsShown("encyclopediaBadge/dot"));
  game.Shot("list-badge");
  OpenList();
  game.Shot("list-open");
  const int gems = Gems();
  for (int level = 0; level < 7; ++level) {
    Claim(kToys + level);
    if (level == 0) game.Film("list-claim", 8, 6);
    journey.Wait(0.3);
  }
  EXPECT_EQ(Gems(), gems + 1);
  for (int level = 0; level < 5; ++level) {
    Claim(kClothes + level);
    journey.Wait(0.2);
  }
  // The clothes complete their section, which brings the sum from one gem to three. The gems are
  // counted before the card is tapped, so the payment may not wait for it.
  EXPECT_EQ(Gems(), gems + 3);
  TakeCard("list-section-card");
  game.Shot("list-almost");
  journey.Press("EncyclopediaUIView/closeButton");
  EXPECT_EQ(hud.OpenScreens(), "board");
  EXPECT_EQ(journey.Label("encyclopediaBadge/progress"), "12/13");

  Find(kToys + 7);
  OpenList();
  const auto handbags = [&] { return game.Get<IRewardManagerModel>().GetRewardInventoryCount(0); };
  const int before = handbags();
  Claim(kToys + 7);
  // One press pays for the toy, its section and the whole list: from 3 gems to 6, again before
  // either card is taken.
  EXPECT_EQ(Gems(), gems + 6);
  EXPECT_EQ(handbags(), before + 1);
  TakeCard("list-last-section");
  TakeCard("list-whole");
  journey.Wait(1);
  game.Shot("list-done");
  EXPECT_FALSE(journey.IsShown("encyclopediaBadge/dot"));
  EXPECT_FALSE(game.Get<EncyclopediaModel>().CanClaim(0, kToys));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(EncyclopediaJourney, WhatWasClaimedStaysClaimedAfterAKill) {
  Find(kToys);
  OpenList();
  const int coins = game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current();
  Claim(kToys);
  journey.Wait(0.5);
  // Nothing asks for a save before the kill, so the half second after the claim has to be enough
  // for both the coins and the claimed mark to last.
  game.Kill();
  game.Start();
  EXPECT_EQ(game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(), coins + 20);
  board.Open();
  EnterAttic();
  EXPECT_EQ(game.Get<EncyclopediaModel>().StateOf(kToys), EncyclopediaEntryState::Claimed);
  // A second claim is refused and also logs an error, so this test expects one in the log where
  // others expect none.
  EXPECT_FALSE(game.Get<EncyclopediaModel>().Claim(0, kToys));
  EXPECT_THAT(game.Errors(), testing::Contains(HasSubstr("item 310000 already claimed")));
}

TEST_F(EncyclopediaJourney, SeveralFinalRewardsStandBelowTheBar) {
  EncyclopediaSettings list = TullysList();
  // Fills up with copies of the first reward, so the file must hold at least one. A longer list
  // would be cut to three.
  list.rewards->resize(3, list.rewards->front());
  auto& provider = game.Get<EncyclopediaSettingsProvider>();
  provider.UnsubscribeEncyclopediaSettings(kAttic);
  provider.SubscribeEncyclopediaSettings(kAttic, list);
  // Going to the main board and back makes a real change of board with the new settings in place.
  // Asking for the Attic alone would name the board he is already on.
  for (const int next : {0, kAttic}) {
    game.Get<IBoardChangeModel>().TryChangeBoard(next);
    journey.Wait(0.5);
  }
  OpenList();
  game.Shot("list-three-rewards");
  const Rect bar = journey.Find("EncyclopediaUIView/fillBar").WorldRect();
  const Rect sections = journey.Find("EncyclopediaUIView/scroll").WorldRect();
  const auto& rewards = journey.Find("EncyclopediaUIView/rewardTrack").Children();
  ASSERT_EQ(rewards.size(), 3);
  for (const auto& reward : rewards) {
    EXPECT_FALSE(reward->WorldRect().Overlaps(bar));
    EXPECT_FALSE(reward->WorldRect().Overlaps(sections));
  }
}

TEST_F(EncyclopediaJourney, TheListClosesWhenItsEventEndsAndTheMainBoardHasNone) {
  OpenList();
  EXPECT_EQ(hud.OpenScreens(), "board encyclopedia");
  // Taking away the settings stands for the end of the event. The Attic is still the active board
  // here, so the open list and the badge have to go without a change of board.
  game.Get<EncyclopediaSettingsProvider>().UnsubscribeEncyclopediaSettings(kAttic);
  journey.Wait(0.5);
  EXPECT_FALSE(journey.IsShown("EncyclopediaUIView"));
  EXPECT_FALSE(journey.IsShown("encyclopediaBadge"));
  game.Get<IBoardChangeModel>().TryChangeBoard(0);
  EXPECT_FALSE(game.Get<EncyclopediaModel>().IsEnabled());
  EXPECT_THAT(game.Errors(), IsEmpty());
}
