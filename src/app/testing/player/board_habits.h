/*
 * Lists the habits that need a look at the board, grouped by the source file that holds them. They
 * have one signature: the mind to read and press with, and a BoardSight taken for the present
 * moment. The returned Intent is the one thing to do next, and an empty one leaves the turn to
 * something else. A habit should not keep the sight or its cells after it returns.
 */
#pragma once

#include "app/testing/player/player_mind.h"

class BoardSight;

// What the simulated player does on the board.
namespace habits {

// The round of the game: round_habits.cpp
Intent OpenQuest(PlayerMind& he, const BoardSight& board);
Intent AskForSpecialOrder(PlayerMind& he, const BoardSight& board);
Intent Deliver(PlayerMind& he, const BoardSight& board);
Intent TapOn(PlayerMind& he, const BoardSight& board);
Intent Merge(PlayerMind& he, const BoardSight& board);
Intent Collect(PlayerMind& he, const BoardSight& board);
Intent TakeCloverReward(PlayerMind& he, const BoardSight& board);
Intent LookAtEventNews(PlayerMind& he, const BoardSight& board);
Intent UnpackRewardBox(PlayerMind& he, const BoardSight& board);
Intent MoveHen(PlayerMind& he, const BoardSight& board);
Intent TapWhatIsFree(PlayerMind& he, const BoardSight& board);
Intent TapGenerator(PlayerMind& he, const BoardSight& board);
Intent TapWithoutEnergy(PlayerMind& he, const BoardSight& board);
Intent CloseBoard(PlayerMind& he, const BoardSight& board);
Intent LeaveForTreasure(PlayerMind& he, const BoardSight& board);  // shop_habits.cpp

// Helpers: helper_habits.cpp
Intent OpenPresent(PlayerMind& he, const BoardSight& board);
Intent UnlockLuggage(PlayerMind& he, const BoardSight& board);
Intent Cut(PlayerMind& he, const BoardSight& board);
Intent Mirror(PlayerMind& he, const BoardSight& board);
Intent UseTeaOrTime(PlayerMind& he, const BoardSight& board);
Intent PlayMusic(PlayerMind& he, const BoardSight& board);

// When the board fills up: room_habits.cpp
Intent PutIntoBag(PlayerMind& he, const BoardSight& board);
Intent TakeFromBag(PlayerMind& he, const BoardSight& board);
Intent Store(PlayerMind& he, const BoardSight& board);
Intent OpenStorage(PlayerMind& he, const BoardSight& board);
Intent SellInHaste(PlayerMind& he, const BoardSight& board);
Intent Sell(PlayerMind& he, const BoardSight& board);

// On the board of an event: attic_habits.cpp
Intent UseKey(PlayerMind& he, const BoardSight& board);
// Takes the first collectible among his own items, unless a careful player can still let it grow.
Intent Keep(PlayerMind& he, const BoardSight& board);  // photos, coins, the largest toys
// Needs something in the box and at least one empty cell.
Intent EmptyBoxUpstairs(PlayerMind& he, const BoardSight& board);
// Spends a charge on one obstacle at a time; without charges or an empty cell he does nothing.
Intent Sweep(PlayerMind& he, const BoardSight& board);
// Needs a charge and room for the most that the ladder can bring.
Intent Climb(PlayerMind& he, const BoardSight& board);
// Ignores the sight and looks at no condition of its own, so it belongs after the habits that
// still have work upstairs.
Intent GoDown(PlayerMind& he, const BoardSight& board);

}  // namespace habits
