/*
 * Drives the game with one finger that taps a single spot at a steady tempo, and checks what the
 * surplus taps may do. A test typically brings the town or the board into a state, measures where
 * a button lies, drums on that point, and compares gems, open screens or orders with what they
 * were before. The point is measured once and then kept, so the finger stays where it was while
 * windows, buttons and cards change beneath it. Some tests end with a fresh look for the button
 * and one deliberate tap, which shows that the game was holding back and was not simply dead.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <functional>

#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/cells/board_grid.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "items/generators/manual_source_item_model.h"
#include "items/item_parts.h"
#include "items/testing/test_items.h"
#include "offers/bundle_selectors.h"
#include "orders/view/order_view.h"
#include "platform/engine/scene/object.h"
#include "quests/choices/choices_manager.h"
#include "tutorial/sub_step_settings.h"
#include "tutorial/tutorial_manager_model.h"

namespace {

// PutNearlyEmptyCabinet dereferences this item's ManualSourceItemModel part, so an id put here
// must belong to an item that has one.
constexpr int kCabinetToDrumOn = 100003;

// A finger that taps on and on, as one does with a generator.
class BusyFinger : public testing::TestWithParam<double> {
 protected:
  // Tests take this before the taps and compare it afterwards, so even a single unwanted payment
  // shows as a difference.
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }
  void Tap(Vec2 spot) {
    game.journey.Tap(spot);
    // The wait is two sixtieths of a second shorter than the tempo: at 0.15 it lasts about 0.117
    // s. The loops count a tap as the whole tempo, and a tempo below 1/30 would make the wait
    // negative.
    game.journey.Wait(GetParam() - 2.0 / 60);
  }
  // The number of taps follows from the tempo: ten seconds are 67 taps at 0.15 but 12 at 0.9. Zero
  // or negative seconds give no tap at all.
  void TapOn(Vec2 spot, double seconds = 10) {
    for (double passed = 0; passed < seconds; passed += GetParam()) Tap(spot);
  }
  // Looks before it taps, so nothing is tapped if the thing is already there. Twenty taps are the
  // limit, which is 3 s at tempo 0.15 and 18 s at 0.9.
  void TapUntil(Vec2 spot, const std::function<bool()>& hasCome) {
    for (int taps = 0; taps < 20 && !hasCome(); ++taps) Tap(spot);
    // A failed assertion leaves this helper and not the test that called it.
    ASSERT_TRUE(hasCome());
  }
  // Two charges are left, so that the drumming soon runs the cabinet out, well within the twenty
  // taps of TapUntil.
  Vec2 PutNearlyEmptyCabinet(Vec2Int cell) {
    board.Put(cell, kCabinetToDrumOn).Part<ManualSourceItemModel>()->OverrideCharges(2);
    board.Tap(cell);
    return board.PixelOf(cell);
  }
  // Drums until a lesson stands, then taps once more at the same tempo. The lesson must still be
  // at its first line after that tap, or the player would have lost a line unread.
  void TapThroughLesson(Vec2 spot, int firstLine) {
    const auto& lessons = game.Get<TutorialManagerModel>();
    TapUntil(spot, [&] { return lessons.CurrentSubStep(); });
    Tap(spot);
    game.Shot("busy-lesson-" + std::to_string(firstLine));
    ASSERT_TRUE(lessons.CurrentSubStep());
    EXPECT_EQ(lessons.CurrentSubStep()->dialogId, firstLine);
  }

  // The game is declared before the moves that refer to it, so it is built first and destroyed
  // last.
  TestGame game;
  BoardScreenMoves board{game};
};

// The offer must survive twenty taps on the cabinet without closing, flickering or taking gems.
// After it is closed by hand, further drumming has to bring it back.
TEST_P(BusyFinger, IsOfferedARefillWhereItDoesNotTap) {
  TownMoves(game).StartAfter(9);
  const int gems = Gems();
  const auto isOffered = [&] { return game.journey.IsShown("refill"); };
  board.Open();
  // Two neighbouring cells are tried, so the window has to keep clear of the finger at more than
  // one place.
  for (const Vec2Int cell : {Vec2Int{3, 3}, Vec2Int{4, 3}}) {
    const Vec2 cabinet = PutNearlyEmptyCabinet(cell);
    TapUntil(cabinet, isOffered);
    for (int taps = 0; taps < 20; ++taps) {
      Tap(cabinet);
      ASSERT_TRUE(isOffered()) << "it does not come and go";
    }
    game.Shot("busy-refill-" + std::to_string(cell.x));
    game.journey.Press("refill/closeButton");
    game.journey.Wait(1);
    TapUntil(cabinet, isOffered);
    EXPECT_EQ(Gems(), gems);
    HudMoves(game).Escape();
  }
  EXPECT_EQ(Gems(), gems);
}

TEST_P(BusyFinger, OpensAWindowThatStays) {
  constexpr Vec2Int kCell = {8, 3};
  TownMoves(game).StartAfter(9);
  board.Open();
  // Each row names the item, the button that opens its window, and the screen expected. An empty
  // button means that the finger drums on the item itself.
  for (const auto& [item, button, screen] :
       {std::tuple{Items::kPresent, "", "surprise-box-ui-view"},
        {Items::kWrench, "itemInfo/info", "item-progression"},
        {Items::kPeacock, "itemInfo/primary", "sale-confirmation"}}) {
    board.Put(kCell, item);
    board.Tap(kCell);
    game.journey.Wait(1.5);
    // OpenScreens lists the screens with a space between them, so this stands for the window
    // together with the board below it.
    const std::string isOpen = std::string("board ") + screen;
    const Vec2 spot = *button ? game.journey.Find(button).WorldCenter() : board.PixelOf(kCell);
    TapUntil(spot, [&] { return HudMoves(game).OpenScreens() == isOpen; });
    // Two seconds are 14 taps at 0.15 and 3 taps at 0.9, and the window is checked after each one.
    // Later the same drumming has to close it.
    for (double passed = 0; passed < 2; passed += GetParam()) {
      Tap(spot);
      ASSERT_EQ(HudMoves(game).OpenScreens(), isOpen);
    }
    TapUntil(spot, [&] { return HudMoves(game).OpenScreens() == "board"; });  // he means it
    game.journey.Wait(1.5);
  }
}

TEST_P(BusyFinger, BuysEnergyOnce) {
  TownMoves(game).StartAfter(9);
  // With this many gems a second purchase could be paid, so a loss of exactly 10 shows restraint
  // and not an empty purse.
  game.Get<IWalletsProvider>().GetHardCurrencyWallet().Earn(100, CurrencyEarnSource{});
  const int gems = Gems();
  game.journey.Press("energy");
  game.journey.Wait(1);
  TapOn(game.journey.Find("buyEnergy").WorldCenter());
  EXPECT_EQ(Gems(), gems - 10);
}

// The window is opened once just to learn where its button lies. Then a cabinet is put on the cell
// under that point and drummed on until energy runs out, so that the offer comes up right beneath
// the finger.
TEST_P(BusyFinger, PaysForNoEnergyThatIsOfferedBeneathIt) {
  TownMoves(game).StartAfter(9);
  board.Open();
  const int gems = Gems();
  const auto isOffered = [&] { return game.journey.IsShown("buyEnergy"); };
  game.journey.Press("energy");
  game.journey.Wait(1);
  const Vec2 button = game.journey.Find("buyEnergy").WorldCenter();
  HudMoves(game).Escape();
  game.journey.Wait(1);
  const auto& cells = game.Get<BoardGrid>();
  // Picks the cell whose centre is nearest to the button.
  const auto beneath = std::ranges::min_element(cells, {}, [&](const BoardEntryModel& entry) {
    return Length(board.PixelOf(entry.Position()) - button);
  });
  board.Put((*beneath).Position(), kCabinetToDrumOn);
  auto& energy = game.Get<IEnergyModel>();
  // Leaves exactly 2 energy, so the cabinet still works at first and the offer comes in the middle
  // of the drumming.
  ASSERT_TRUE(energy.Consume(energy.CurrentEnergy() - 2));

  TapUntil(button, isOffered);
  TapOn(button);
  game.Shot("busy-energy");
  EXPECT_EQ(Gems(), gems);
  ASSERT_TRUE(isOffered());
  // The button is looked up anew, because the window need not stand where it stood when the place
  // was measured.
  game.journey.Tap(game.journey.Find("buyEnergy").WorldCenter());  // that he means
  EXPECT_EQ(Gems(), gems - 10);
}

TEST_P(BusyFinger, BuysNoOfferThatComesMeanwhile) {
  TownMoves(game).StartAfter(9);
  game.wantsGreetings = true;
  const auto come = [&](int offer) {
    game.Get<BundleSelectors>().Get(BundleType::Raffle).TryForceRegisterBundle(offer);
  };
  const auto isOpen = [&] { return game.journey.IsShown("confirmButton"); };
  // This first offer only serves to measure where the button lies. The one that matters is 213,
  // which comes while the finger is at work.
  come(211);
  ASSERT_TRUE(game.WaitUntil(isOpen, 5));
  game.journey.Wait(2);
  const Vec2 spot = game.journey.Find("confirmButton").WorldCenter();
  HudMoves(game).Escape();
  game.journey.Wait(1);
  // Something with a confirmButton may still be open after the escape. It has to go, or isOpen
  // would be true before the second offer comes.
  if (isOpen()) game.journey.Press("confirmButton");
  game.journey.Wait(2);

  // The finger is already tapping here before the offer is registered, so its next taps are not an
  // answer to it.
  Tap(spot);
  come(213);
  TapUntil(spot, isOpen);
  TapOn(spot);
  game.Shot("busy-offer");
  ASSERT_TRUE(isOpen());
  // The store window would be open by now if one of the taps had counted as a purchase.
  EXPECT_FALSE(game.journey.IsShown("TestStoreView"));
  game.journey.Wait(1);
  game.journey.Tap(game.journey.Find("confirmButton").WorldCenter());  // it may have stepped aside
  game.journey.Wait(2);
  EXPECT_TRUE(game.journey.IsShown("TestStoreView"));
}

// The opposite case: nothing is at stake, so the window must give way to the drumming within two
// seconds, which is only 3 taps at 0.9.
TEST_P(BusyFinger, IsSoonHeardWhereItOnlyHasToTapToGoOn) {
  constexpr Vec2 kTakeRewards = {540, 1600};
  TownMoves(game).StartAfter(9);
  game.wantsGreetings = true;
  const auto isOpen = [&] { return game.journey.IsShown("takeRewards"); };
  auto& level = game.Get<ILevelModel>();
  Tap(kTakeRewards);
  level.AddExperience(level.ExperienceObjective());
  TapUntil(kTakeRewards, isOpen);
  TapOn(kTakeRewards, 2);
  EXPECT_FALSE(isOpen());
}

TEST_P(BusyFinger, SeesWhatItHasFound) {
  game.clock.Advance(TimeSpan::FromHours(10 * 24 + 10));
  TownMoves(game).StartAfter(12);
  game.journey.Press("lostBadge");
  game.journey.Wait(1);
  const Vec2 spot = game.journey.Find("purchaseButton").WorldCenter();
  const auto isShown = [&] { return game.journey.IsShown("MultipleEarnedItemView"); };
  TapUntil(spot, isShown);
  // The last tap of TapUntil has already used up one interval, so it is taken off the 0.8 s. At
  // 0.15 five more taps follow, at 0.6 one, and at 0.9 none.
  TapOn(spot, 0.8 - GetParam());
  EXPECT_TRUE(isShown());
  TapOn(spot, 1.2);
  EXPECT_FALSE(isShown());
}

TEST_P(BusyFinger, SeesWhatItsDecisionBringsAndPaysNothingBehindIt) {
  game.Start();
  game.journey.Wait(2.1);
  game.Get<IChoicesManagerModel>().OnOpenChoiceInteract(27);
  game.journey.Wait(1);
  const Vec2 spot = game.journey.Find("decision1").WorldCenter();
  // At the slowest tempo this is a single tap, at the others several, and the result must still be
  // on show.
  TapOn(spot, 0.9);
  EXPECT_TRUE(game.journey.IsShown("tapToContinue"));
  TapUntil(spot, [&] { return !game.journey.IsShown("choiceOverlay"); });
  // Asks the input itself whether one more tap here would count as an echo of those before, now
  // that the overlay is gone.
  EXPECT_TRUE(game.Engine().input.IsEcho(spot));
}

TEST_P(BusyFinger, PaysOnceInThePanelAndSellsNothingThatItHasBought) {
  constexpr int kWrench = 101002, kBriefcase = 200001;
  constexpr Vec2Int kBubbleCell = {4, 3}, kLuggageCell = {6, 3};
  TownMoves(game).StartAfter(9);
  board.Open();
  board.PutBubble(kBubbleCell, kWrench, 4);
  board.Put(kLuggageCell, kBriefcase);

  int gems = Gems();
  board.Tap(kBubbleCell);
  game.journey.Wait(1);
  // The button is found anew at each call, but TapOn receives the point once, so the finger does
  // not follow a button that moves.
  const auto button = [&] { return game.journey.Find("itemInfo/primary").WorldCenter(); };
  TapOn(button());
  EXPECT_EQ(Gems(), gems - 4);
  EXPECT_EQ(board.IdAt(kBubbleCell), kWrench);  // "Sell" comes beside the middle of the price

  // The bubble has cost 4 by now, so the luggage needs a fresh count.
  gems = Gems();
  board.Tap(kLuggageCell);
  game.journey.Wait(1);
  TapOn(button());
  EXPECT_EQ(Gems(), gems) << "it has begun to open, and that is free";
  game.journey.Wait(2);
  game.journey.Tap(button());
  EXPECT_LT(Gems(), gems) << "now he means it";
}

TEST_P(BusyFinger, BuysOneShelf) {
  TownMoves(game).StartAfter(9);
  game.Get<IWalletsProvider>().GetHardCurrencyWallet().Earn(100, CurrencyEarnSource{});
  const int gems = Gems();
  board.Open();
  game.journey.Wait(1);
  const Vec2 storage = game.journey.Find("storage/body").WorldCenter();
  TapUntil(storage, [&] { return game.journey.IsShown("backRoom"); });
  TapOn(storage);
  EXPECT_EQ(Gems(), gems);
  TapOn(game.journey.Find("backRoom/slot5/buy").WorldCenter());
  EXPECT_EQ(Gems(), gems - 10);
}

TEST_P(BusyFinger, TapsNoLessonAway) {
  game.LeaveToLearn({TutorialStepId::SourceRecharge});
  TownMoves(game).StartAfter(3);
  board.Open();
  TapThroughLesson(PutNearlyEmptyCabinet({5, 4}), 301);
}

TEST_P(BusyFinger, TapsNoLessonOfAFullBoardAway) {
  constexpr int kHammer = 101003;
  // One cell stays empty, so the first thing that comes out of the cabinet fills the board.
  constexpr Vec2Int kLastFree = {0, 0};
  game.LeaveToLearn({TutorialStepId::Storage});
  TownMoves(game).StartAfter(8);
  board.Open();
  board.Put({5, 4}, kCabinetToDrumOn);
  for (const BoardEntryModel& entry : game.Get<BoardGrid>()) {
    if (!entry.HasItem() && entry.Position() != kLastFree) board.Put(entry.Position(), kHammer);
  }
  TapThroughLesson(board.PixelOf({5, 4}), 501);
}

TEST_P(BusyFinger, ClosesTheShopAndOpensNothingBehindIt) {
  TownMoves(game).StartAfter(12);
  game.journey.Press("openShop");
  game.journey.Wait(1);
  TapOn(game.journey.Find("ShopView/closeButton").WorldCenter(), 1);
  // An empty list means that the shop is closed and that no tap has opened anything in the town
  // behind it.
  EXPECT_EQ(HudMoves(game).OpenScreens(), "");
}

TEST_P(BusyFinger, OpensTheBoardAndNoStorage) {
  TownMoves(game).StartAfter(9);
  TapOn(game.journey.Find("openBoard").WorldCenter(), 1);
  EXPECT_EQ(HudMoves(game).OpenScreens(), "board");
}

TEST_P(BusyFinger, DeliversTheOrderThatItTapsAndThenTheOneBesideIt) {
  TownMoves(game).StartAfter(9);
  OrderMoves bar(game);
  bar.Open();
  while (bar.Orders().size() < 3) bar.Deliver(*bar.Orders().front());
  for (const OrderPtr& order : bar.Orders()) bar.GiveWhatIsMissing(*order);
  game.journey.Wait(2);
  game.Shot("busy-orders");
  const std::vector<OrderPtr> orders = bar.Orders();
  ASSERT_GE(orders.size(), 3u);
  // The index refers to the list taken above and not to the bar, whose cards move up after a
  // delivery.
  const auto placeOf = [&](int order) {
    return bar.CardOf(*orders[order]).CompleteButton().WorldCenter();
  };
  // Both places are measured before the first delivery. The second tap must still reach the second
  // order there, while the third, which moves there later, must be spared.
  const Vec2 first = placeOf(0);
  const Vec2 second = placeOf(1);
  Tap(first);
  Tap(second);
  EXPECT_TRUE(orders[1]->IsDelivered()) << "it has not moved away";
  TapOn(second);
  EXPECT_FALSE(orders[2]->IsDelivered()) << "it has only moved there";
}

// There a row of taps is how one reads.
TEST_P(BusyFinger, TurnsThePagesOfAStoryAndOfTheLessonAfterIt) {
  constexpr int kLineThatAsksForTheBoard = 4;
  game.BeginAsStranger();
  game.Start();
  // Twenty seconds are 134 taps at 0.15 and 23 at 0.9, yet both must end at the same line, which
  // taps at this spot cannot pass.
  TapOn({540, 1000}, 20);
  const TutorialSubStepSettings* step = game.Get<TutorialManagerModel>().CurrentSubStep();
  ASSERT_TRUE(step);
  EXPECT_EQ(step->dialogId, kLineThatAsksForTheBoard);
}

INSTANTIATE_TEST_SUITE_P(Tempos, BusyFinger, testing::Values(0.15, 0.3, 0.6, 0.9));

}  // namespace
