/*
 * Plays the game through its screens to check that a rewarded ad pays once, and only if it was
 * watched to the end. The energy tests share one path: Start brings up the game, AskForEnergy
 * leaves 10 energy and opens the popup, and a press on its button shows the ad card. A paid ad
 * adds 20, so 30 means paid and 10 means unpaid. Variations close, kill, reload or pause the game
 * in between, silence the network, or pay for things on the board.
 */
#include <gmock/gmock.h>

#include "app/testing/ad_moves.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "board/cells/board_item_model.h"
#include "board/input/item_selection_model.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_effect_view.h"
#include "economy/energy/energy.h"
#include "items/generators/source_item_model.h"
#include "platform/storage/preferences.h"
#include "toolkit/random.h"
#include "toolkit/view/localization.h"

using testing::IsEmpty;

namespace {

class Ads : public testing::Test {
 protected:
  Ads() {
    game.WriteAsset("Settings/Remote/energy-buy-unlock-settings.json",
                    R"({"unlockType": "CompletedQuests", "value": 0})");
    // Written before a test calls Start, so the game finds these settings when it loads. The
    // recoveryAdAmount of 20 is what turns 10 energy into 30 in the tests.
    game.WriteAsset("Settings/Remote/energy-settings.json", R"({
      "startingEnergy": 100, "maxEnergy": 100, "maxRechargeTimer": 1000000, "recoveryHCCost": 10,
      "recoveryHCAmount": 100, "costMultiplier": 1.5,
      "currencyResetSettings": {"resetType": "MidnightReset"},
      "adQuantitySettings": {"default": {"recoveryCostType": "CurrencyOrAd", "recoveryAdAmount": 20,
        "adLimit": 1000, "adResetSettings": {"resetType": "MidnightReset"}}}})");
  }
  // Also brings the game back after Close or Kill, on whatever the earlier run has stored.
  void Start() {
    game.Start();
    StoryMoves(game).SkipActs();
    journey.Wait(2.5);
  }
  int Energy() { return game.Get<IEnergyModel>().CurrentEnergy(); }
  void AskForEnergy() {
    // Leaves exactly 10, whatever there was: 100 consumes 90, 30 consumes 20. At 10 it consumes 0,
    // which has to succeed as well.
    EXPECT_TRUE(game.Get<IEnergyModel>().Consume(Energy() - 10));
    journey.Press("TopBarView/energy/pill");
    journey.Wait(0.6);
    ads.WaitUntilReady();
    journey.Frames(3);
  }

  // Declared first, because the two members below refer to it and are initialized in this order.
  TestGame game;
  Journey& journey = game.journey;
  AdMoves ads{game};
};

TEST_F(Ads, BringEnergyWhenTheyAreWatchedToTheEnd) {
  Start();
  AskForEnergy();
  game.Shot("ad-energy-popup");
  journey.Press("watchForEnergy");
  ads.WaitForCard();
  journey.Wait(0.5);
  game.Film("ad", 10, 60);
  // Escape must neither close the card nor pay; the energy comes with the press on the thanks
  // button.
  HudMoves(game).Escape();
  EXPECT_TRUE(ads.IsShown());
  EXPECT_EQ(Energy(), 10);
  journey.Press("AdCardView/thanks");
  game.Film("ad-energy", 8, 10);
  EXPECT_EQ(Energy(), 30);

  ads.WaitUntilReady();
  journey.Press("watchForEnergy");
  ads.Leave();
  journey.Wait(1);
  // Still 30 from the first ad, as the second was left early.
  EXPECT_EQ(Energy(), 30);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Ads, PayWhoeverHasWatchedThemAndClosesTheGame) {
  Start();
  AskForEnergy();
  journey.Press("watchForEnergy");
  ads.WaitForCard();
  // Long enough for the thanks button to appear. It is not pressed, so the reward is still owed
  // when the game closes, and the next start pays it.
  journey.Wait(8.5);
  EXPECT_TRUE(journey.IsShown("AdCardView/thanks"));
  game.Close();
  Start();
  EXPECT_EQ(Energy(), 30);
}

TEST_F(Ads, AreNotWatchedAgainByWhoWasKilledUnderOne) {
  Start();
  AskForEnergy();
  journey.Press("watchForEnergy");
  ads.WaitForCard();
  journey.Wait(8.5);
  game.Kill();
  // After a kill the reward is not expected at once. AskForEnergy sets the energy back to 10, and
  // the next card offers its thanks button within 0.7 instead of after a full viewing.
  Start();
  AskForEnergy();
  journey.Press("watchForEnergy");
  ads.WaitForCard();
  journey.Wait(0.7);
  game.Shot("ad-owed");
  journey.Press("AdCardView/thanks");
  journey.Wait(1);
  EXPECT_EQ(Energy(), 30);

  ads.WaitUntilReady();
  journey.Press("watchForEnergy");
  ads.WaitForCard();
  // The debt was settled by the card before, so this ad has to be watched in full again.
  journey.Wait(0.7);
  EXPECT_FALSE(journey.IsShown("AdCardView/thanks")) << "once";
}

// The picture does not wait for the disk.
TEST_F(Ads, AreNotedInTheNextSave) {
  Start();
  AskForEnergy();
  // Notes at both events whether the preferences hold unwritten changes. Two times true means that
  // each event came once and that the change was still waiting for a save both times.
  std::vector<bool> isNoteUnwritten;
  const auto look = [&](const auto&...) {
    isNoteUnwritten.push_back(game.Get<Preferences>().HasChanges());
  };
  Subscriptions steps;
  steps += game.Get<IAdScreen>().OnWatched.Subscribe(look);
  steps += ads.Network().OnAdReceivedReward.Subscribe(look);
  journey.Press("watchForEnergy");
  ads.Watch();
  journey.Wait(1);
  EXPECT_THAT(isNoteUnwritten, testing::ElementsAre(true, true));
}

TEST_F(Ads, CountOnlyWhileTheGameIsInFront) {
  Start();
  AskForEnergy();
  journey.Press("watchForEnergy");
  ads.WaitForCard();
  journey.GetShell().SetPaused(true);
  // If this time counted, the ad would be over long before the check below. Only the 6 after the
  // pause count, which is too short; with 3 more it is 9, and the button is there.
  journey.Wait(20);
  journey.GetShell().SetPaused(false);
  journey.Wait(6);
  EXPECT_FALSE(journey.IsShown("AdCardView/thanks"));
  journey.Wait(3);
  EXPECT_TRUE(journey.IsShown("AdCardView/thanks"));
}

TEST_F(Ads, StartTheGameAlsoWhenTheirNetworkIsSilent) {
  // Appended to the services list so that it runs after the installer whose OwnAds it removes. The
  // interface goes along with the class, and both are registered anew with an ad network that does
  // not answer.
  game.installers.services.push_back([](Scope& services) {
    services.Remove<IMaxSDK>();
    services.Remove<OwnAds>();
    services
        .AddMadeBy<OwnAds>([](Scope& scope) {
          return std::make_unique<OwnAds>(scope.Get<ICoroutineRunner>(), scope.Get<IAdScreen>(),
                                          AdAnswer::Silent);
        })
        .As<IMaxSDK>();
  });
  Start();
  EXPECT_FALSE(ads.IsReady());
  EXPECT_THAT(game.Errors(), testing::ElementsAre(testing::HasSubstr("starts without")));
  // An answer that comes after the game has started must still make ads available.
  ads.Network().OnSdkInitialized.Raise(true);  // after all
  ads.WaitUntilReady();
}

// By its own button each, watched to the end and left early.
TEST_F(Ads, PayForThingsOnTheBoard) {
  constexpr Vec2Int kCell = {4, 3};
  BoardScreenMoves board(game);
  board.StartOnAnEmptyBoard();
  ads.WaitUntilReady();
  const auto select = [&] {
    game.Get<ItemSelectionModel>().SelectEntry(board.At(kCell));
    journey.Wait(0.7);
  };
  // Tries the same button twice: the ad left early must change nothing, the one watched must pay.
  // It ends with the next ad ready, so that calls can follow one another.
  const auto pay = [&](const char* button, const std::function<bool()>& isPaid) {
    select();
    game.Shot("ad-for-" + std::to_string(board.At(kCell).Item()->Id()));
    journey.Press(button);
    ads.Leave();
    journey.Wait(1);
    EXPECT_FALSE(isPaid());
    ads.WaitUntilReady();
    select();
    journey.Press(button);
    ads.Watch();
    journey.Wait(1);
    EXPECT_TRUE(isPaid());
    ads.WaitUntilReady();
  };

  board.PutBubble(kCell, 604000, 7, DynamicCostType::Ad);
  pay("itemInfo/primary", [&] { return !board.At(kCell).Item()->IsBubble(); });

  board.PutLocked(kCell, 104003);
  pay("itemInfo/secondary",
      [&] { return !board.ViewAt(kCell).IsEffectShown(CellEffect::LockedItem); });

  const BoardItemModel& toolbox = board.Put(kCell, 100002);
  board.Rest();
  // Without charges the toolbox has something to buy, and their return shows that the ad has paid.
  SourceOf(toolbox)->EmptyCharges();
  pay("itemInfo/secondary", [&] { return SourceOf(toolbox)->HasChargesAvailable(); });
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// Whatever the network answers, with pauses, reloads and kills.
TEST_F(Ads, PayOnceHoweverItGoes) {
  // The fixed seed gives the same rounds in each run, so a failing round, named by the trace, can
  // be played again.
  RandomProvider lot(11);
  Start();
  for (int round = 0; round < Rounds(12, 1000); ++round) {
    SCOPED_TRACE(round);
    AskForEnergy();
    const auto answer = static_cast<AdAnswer>(lot.Range(0, 6));
    ads.Network().nextAnswer = answer;
    journey.Press("watchForEnergy");
    // With these two answers no card comes up, so the round just checks that nothing was shown or
    // paid.
    const bool appears = answer != AdAnswer::FailedShow && answer != AdAnswer::Silent;
    if (!appears) {
      journey.Wait(answer == AdAnswer::Silent ? 5.5 : 1);
      EXPECT_FALSE(ads.IsShown());
      EXPECT_EQ(Energy(), 10);
    } else {
      ads.WaitForCard();
      // At most 4, too short for an ad to be over, so what follows interrupts one that has not
      // been watched.
      journey.Wait(lot.Range(0, 4));
      int expected = 10;
      switch (lot.Range(0, 5)) {
        case 0:
          game.Session().Reload();
          EXPECT_TRUE(game.WaitForReload());
          journey.Wait(3);
          break;
        case 1:
          game.Kill();
          Start();
          // What a kill leaves depends on what was last saved, so the round takes the energy found
          // after the start and checks that nothing is added to it later.
          expected = Energy();
          break;
        case 2:
          ads.Leave();
          break;
        case 3:
          // A pause of any length must not cost the reward: the case falls through to watching the
          // ad and expects 30.
          journey.GetShell().SetPaused(true);
          journey.Wait(lot.Range(0, 200));
          journey.GetShell().SetPaused(false);
          journey.Wait(1);
          [[fallthrough]];
        default:
          ads.Watch();
          expected = 30;
      }
      journey.Wait(1);
      EXPECT_FALSE(ads.IsShown());
      EXPECT_EQ(Energy(), expected);
    }
    // Closes the popup if it is still open, so that the next round can press the energy pill
    // again.
    if (journey.IsShown("watchForEnergy")) HudMoves(game).Escape();
    journey.Wait(0.5);
  }
}

}  // namespace
