#include <gtest/gtest.h>

#include <functional>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "economy/energy/energy.h"
#include "economy/wallets/wallets.h"
#include "items/generators/manual_source_item_model.h"
#include "items/item_parts.h"
#include "platform/engine/scene/object.h"
#include "tutorial/sub_step_settings.h"
#include "tutorial/tutorial_manager_model.h"

namespace {

constexpr int kCabinetToDrumOn = 100003;
constexpr Vec2Int kUnderThePrice = {5, 4};  // of the popup that offers a refill

// A finger that taps on and on, as one does with a generator.
class BusyFinger : public testing::TestWithParam<double> {
 protected:
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }
  void Tap(Vec2 spot) {
    game.journey.Tap(spot);
    game.journey.Wait(GetParam() - 2.0 / 60);
  }
  // It needs so long to notice.
  void TapOn(Vec2 spot) {
    for (double passed = 0; passed < 1.5; passed += GetParam()) Tap(spot);
  }
  void TapUntil(Vec2 spot, const std::function<bool()>& hasCome) {
    for (int taps = 0; taps < 20 && !hasCome(); ++taps) Tap(spot);
    ASSERT_TRUE(hasCome());
  }
  Vec2 PutNearlyEmptyCabinet() {
    board.Open();
    board.Put(kUnderThePrice, kCabinetToDrumOn).Part<ManualSourceItemModel>()->OverrideCharges(2);
    board.Tap(kUnderThePrice);
    return board.PixelOf(kUnderThePrice);
  }

  TestGame game;
  BoardScreenMoves board{game};
};

TEST_P(BusyFinger, PaysForNoRefillThatAppearsBeneathIt) {
  TownMoves(game).StartAfter(9);
  const int gems = Gems();
  const Vec2 cabinet = PutNearlyEmptyCabinet();
  TapUntil(cabinet, [&] { return game.journey.IsShown("refill"); });
  TapOn(cabinet);
  EXPECT_EQ(Gems(), gems);
  EXPECT_TRUE(game.journey.IsShown("refill"));
  game.journey.Wait(1);
  game.journey.Tap(cabinet);  // now he means it
  EXPECT_LT(Gems(), gems);
}

TEST_P(BusyFinger, BuysEnergyOnce) {
  TownMoves(game).StartAfter(9);
  game.Get<IWalletsProvider>().GetHardCurrencyWallet().Earn(100, CurrencyEarnSource{});
  const int gems = Gems();
  game.journey.Press("energy");
  game.journey.Wait(1);
  TapOn(game.journey.Find("buyEnergy").WorldCenter());
  EXPECT_EQ(Gems(), gems - 10);
}

TEST_P(BusyFinger, PaysForNoEnergyThatIsOfferedBeneathIt) {
  constexpr int kEnergyLeft = 2;
  TownMoves(game).StartAfter(9);
  const int gems = Gems();
  board.Open();
  board.Put(kUnderThePrice, kCabinetToDrumOn);
  auto& energy = game.Get<IEnergyModel>();
  while (energy.CurrentEnergy() > kEnergyLeft) ASSERT_TRUE(energy.Consume(1));
  const Vec2 cabinet = board.PixelOf(kUnderThePrice);
  TapUntil(cabinet, [&] { return game.journey.IsShown("buyEnergy"); });
  TapOn(cabinet);
  EXPECT_EQ(Gems(), gems);
}

TEST_P(BusyFinger, PaysOnceInThePanelAndSellsNothingThatItHasBought) {
  constexpr int kWrench = 101002, kBriefcase = 201002;
  constexpr Vec2Int kBubbleCell = {4, 3}, kLuggageCell = {6, 3};
  TownMoves(game).StartAfter(9);
  board.Open();
  board.PutBubble(kBubbleCell, kWrench, 4);
  board.Put(kLuggageCell, kBriefcase);

  int gems = Gems();
  board.Tap(kBubbleCell);
  game.journey.Wait(1);
  const Vec2 button = game.journey.Find("itemInfo/primary").WorldCenter();
  TapOn(button);
  EXPECT_EQ(Gems(), gems - 4);
  EXPECT_EQ(board.IdAt(kBubbleCell), kWrench);

  gems = Gems();
  board.Tap(kLuggageCell);
  game.journey.Wait(1);
  TapOn(button);
  EXPECT_EQ(Gems(), gems) << "it has begun to open, and that is free";
}

TEST_P(BusyFinger, BuysOneShelf) {
  TownMoves(game).StartAfter(9);
  game.Get<IWalletsProvider>().GetHardCurrencyWallet().Earn(100, CurrencyEarnSource{});
  const int gems = Gems();
  board.Open();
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
  const Vec2 cabinet = PutNearlyEmptyCabinet();
  const auto& lessons = game.Get<TutorialManagerModel>();
  TapUntil(cabinet, [&] { return lessons.CurrentSubStep(); });
  TapOn(cabinet);
  ASSERT_TRUE(lessons.CurrentSubStep());
  EXPECT_EQ(lessons.CurrentSubStep()->dialogId, 301);  // its first line
}

INSTANTIATE_TEST_SUITE_P(Tempos, BusyFinger, testing::Values(0.15, 0.3, 0.6));

}  // namespace
