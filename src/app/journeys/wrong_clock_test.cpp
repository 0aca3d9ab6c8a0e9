/*
 * Begins everything that runs on time while the clock is ten days ahead, sets the clock right and
 * checks that all of it still ends soon. SetClockRight does this either under the running game or
 * between Close and Start, as the parameter says. A timer that kept its end as a date ten days off
 * would not be over after the single hour that the test then waits.
 */
#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "board/moves/soft_currency_drop_state_manager.h"
#include "economy/energy/energy_model.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/bubbles/bubble_spawner.h"
#include "items/chests/chest_manager_model.h"
#include "items/chests/chest_speed_up_model.h"
#include "items/collectibles/infinite_energy.h"
#include "items/item_parts.h"
#include "orders/kinds/convenient_order_item_tracker_model.h"

namespace {

constexpr TimeSpan kAhead = TimeSpan::FromDays(10);
constexpr Vec2Int kLuggageCell{2, 2}, kMusicCell{4, 4}, kBubbleCell{6, 2};
constexpr int kHandbag = 200000, kFlute = 205000, kWrench = 101002;

// Everything that needs time to pass is begun while the clock is ahead.
class WrongClock : public testing::TestWithParam<bool> {
 protected:
  void BeginEverything();
  void SetClockRight(bool isOpen);

  TestGame game;
  BoardScreenMoves board{game};
};

// Ends only when the ration goes on cooldown, so the cooldown too begins on the wrong clock.
template <class Ration>
void UseUp(Ration& ration) {
  while (!ration.IsOnCooldown()) ration.ItemCreated();
}

void WrongClock::BeginEverything() {
  IEnergyModel& energy = game.Get<IEnergyModel>();
  // Energy is first refilled and then spent to the last point, so that it has to recover from
  // nothing.
  ASSERT_TRUE(energy.RecoverByCurrency(energy.Refill()));
  ASSERT_TRUE(energy.Consume(energy.CurrentEnergy()));
  ASSERT_TRUE(game.Get<IChestManagerModel>().TryOpen(board.Put(kLuggageCell, kHandbag)));
  board.Put(kMusicCell, kFlute).Part<SourceAcceleratorItemModel>()->Activate();
  board.PutBubble(kBubbleCell, kWrench, 4);
  game.Get<IInfiniteEnergyModel>().ActivateTimedEffect(120);
  UseUp(game.Get<SoftCurrencyDropStateManager>());
  UseUp(game.Get<BubbleStateManager>());
  game.Get<ConvenientOrderItemTrackerModel>().StartInterval();
}

void WrongClock::SetClockRight(bool isOpen) {
  // Closing comes before the change of the clock and starting after it, so the game meets the
  // earlier time only when it loads.
  if (!isOpen) game.Close();
  game.clock.Advance(-kAhead);
  if (!isOpen) game.Start();
  game.journey.Wait(3);
}

TEST_P(WrongClock, StopsNothingOnceItIsRightAgain) {
  // The clock is put ahead before the game starts, so the game knows no other time until
  // SetClockRight.
  game.clock.Advance(kAhead);
  board.StartOnAnEmptyBoard();
  BeginEverything();
  SetClockRight(GetParam());
  // Looked up by its cell only now, since the game may have been closed and started in between.
  const BoardItemModel& luggage = *board.At(kLuggageCell).Item();
  EXPECT_EQ(game.Get<IChestSpeedUpModel>().GetSpeedUpPrice(luggage).Value(), 2);
  // At most the 120 seconds it was given. With its old end it would have ten days more.
  EXPECT_LE(game.Get<IInfiniteEnergyModel>().Duration(), TimeSpan::FromMinutes(2));
  EXPECT_EQ(game.Get<IEnergyModel>().RechargeCost().Value(), 10);

  game.clock.Advance(TimeSpan::FromHours(1));
  game.journey.Wait(3);
  EXPECT_EQ(game.Get<IEnergyModel>().CurrentEnergy(), 30);
  EXPECT_TRUE(PartOn<ChestModel>(board.At(kLuggageCell))->IsOpen());
  EXPECT_EQ(board.IdAt(kMusicCell), 0);
  // The bubble's time is over, so the cell may be empty or hold something else, but not the
  // wrench.
  EXPECT_NE(board.IdAt(kBubbleCell), kWrench);
  EXPECT_FALSE(game.Get<IInfiniteEnergyModel>().IsActive());
  EXPECT_EQ(game.Get<SoftCurrencyDropStateManager>().Stacks(), 0);
  EXPECT_EQ(game.Get<BubbleStateManager>().Stacks(), 0);
  EXPECT_TRUE(game.Get<ConvenientOrderItemTrackerModel>().IsDue());
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

// True is the case in which the clock changes while the game is open.
INSTANTIATE_TEST_SUITE_P(SetRight, WrongClock, testing::Bool(), [](const auto& info) {
  return info.param ? "WhileTheGameRuns" : "BetweenTwoStarts";
});

}  // namespace
