/*
 * Decides when he uses the helpers that lie on the board: presents, luggage, scissors, mirrors,
 * tea, time and instruments. Each habit searches the board afresh and answers with one touch, or
 * with an empty Intent if there is nothing to do, and keeps nothing in between. Scissors and some
 * mirrors choose their target by the board's count of spare items, which is above zero for what is
 * left over and below zero for what is still wanted.
 */
#include "app/testing/player/board_habits.h"
#include "app/testing/player/board_sight.h"
#include "board/cells/board_entry_model.h"
#include "catalog/board_item_settings.h"
#include "economy/energy/energy.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/chests/chest_model.h"
#include "items/tools/mirror_item_model.h"

namespace habits {
namespace {

// Infinite energy counts as having some, even while the number is 0.
bool IsOutOfEnergy(const PlayerMind& he) {
  const IEnergyModel& energy = he.See<IEnergyModel>();
  return energy.CurrentEnergy() == 0 && !energy.IsInfiniteEnergyActive();
}

bool IsLuggage(const BoardItemModel& item, ChestState state) {
  const auto* lock = item.Part<ChestModel>();
  return lock && lock->CurrentChestState() == state;
}

// A spare item that an order would take if it were so many levels higher.
BoardSight::Cell NearlyWanted(const BoardSight& board, int levels, int lowestLevel) {
  // Levels of one kind have consecutive ids, so adding to the id changes the level. With levels at
  // -1, item 1005 fits if 1005 is spare and 1004 is lacking.
  return board.First([&](const BoardItemModel& item) {
    return item.Level() >= lowestLevel && board.Spare(item.Id()) > 0 &&
           board.Spare(item.Id() + levels) < 0;
  });
}

}  // namespace

Intent OpenPresent(PlayerMind& he, const BoardSight& board) {
  const BoardSight::Cell present = board.First(&BoardItemModel::IsSurpriseBox);
  return present ? board.Tap(present) : Intent();
}

Intent UnlockLuggage(PlayerMind& he, const BoardSight& board) {
  const auto firstThatIs = [&](ChestState state) {
    return board.First([&](const BoardItemModel& item) { return IsLuggage(item, state); });
  };
  const BoardSight::Cell locked = firstThatIs(ChestState::Closed);
  // One piece of luggage at a time: while another is opening, the locked one has to wait.
  return locked && !firstThatIs(ChestState::Opening) ? board.PressItsButton(locked) : Intent();
}

Intent Cut(PlayerMind& he, const BoardSight& board) {
  const BoardSight::Cell scissors = board.First(&BoardItemModel::IsScissor);
  if (!scissors || board.Room() == 0) return {};
  // Looks one level down, and leaves whatever is below level 4 in one piece.
  const BoardSight::Cell tooLarge = NearlyWanted(board, -1, 4);
  return tooLarge ? board.Drag(scissors, tooLarge) : Intent();
}

Intent Mirror(PlayerMind& he, const BoardSight& board) {
  const BoardSight::Cell mirror = board.First(&BoardItemModel::IsMirror);
  if (!mirror) return {};
  // Generators that stay: chests and temporary sources are used up, and at the highest level there
  // is nothing to grow into.
  const auto canGrow = [](const BoardItemModel& item) {
    return item.IsManualSource() && !item.IsChest() && !item.IsTemporarySource() &&
           !item.IsMaxLevel();
  };
  // The mirror itself says which of two uses it has. One that works on permanent sources goes to a
  // generator, the other to a spare item whose next level is wanted, from level 4 on for a careful
  // player and from level 2 for others.
  const BoardSight::Cell target =
      mirror->Item()->Part<MirrorItemModel>()->CanUseOnPermanentSources()
          ? board.First(canGrow)
          : NearlyWanted(board, 1, he.kind.isCareful ? 4 : 2);
  return target ? board.Drag(mirror, target) : Intent();
}

Intent UseTeaOrTime(PlayerMind& he, const BoardSight& board) {
  const BoardSight::Cell cell = board.First([](const BoardItemModel& item) {
    const auto& gift = item.Settings().collectible;
    return gift && (gift->timeSkip || gift->infiniteEnergy);
  });
  // Saved until it helps: he has run out of energy, or the board is full.
  return cell && (IsOutOfEnergy(he) || board.Room() == 0) ? board.Tap(cell) : Intent();
}

Intent PlayMusic(PlayerMind& he, const BoardSight& board) {
  const BoardSight::Cell instrument = board.First([](const BoardItemModel& item) {
    // One that is already playing is passed over, so that the search can reach the next.
    return item.IsAccelerator() && !IsActiveAccelerator(item);
  });
  return instrument ? board.PressItsButton(instrument) : Intent();
}

}  // namespace habits
