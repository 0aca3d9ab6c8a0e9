/*
 * Makes moves on the board of a running test game, and reads or edits its cells directly. Tap and
 * Drag ask whether the board is open: if so, the journey touches the cell's pixel, otherwise a
 * ScriptedPointer takes over InputModel for that one move. Put and Clear change the cell first and
 * tell BoardActions afterwards, so the news goes out when the new content is in place.
 */
#include "app/testing/board_moves.h"

#include "app/testing/test_game.h"
#include "board/board.h"
#include "board/cells/board_item_generator.h"
#include "board/changes/board_actions.h"
#include "board/changes/board_entry_indexer.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board/input/input_model.h"
#include "board/input/item_selection_model.h"
#include "board/testing/scripted_pointer.h"

void BoardMoves::Tap(Vec2Int cell) {
  if (game_.Get<IBoardModel>().IsOpen()) {
    game_.journey.Tap(PixelOf(cell));
  } else {
    WithoutScreen([&](ScriptedPointer& pointer) { pointer.Tap(cell); });
  }
}

void BoardMoves::Use(Vec2Int cell) {
  // Entries are compared by address. An unselected cell gets two taps, the first to select it; a
  // selected one gets a single tap.
  if (game_.Get<ItemSelectionModel>().SelectedEntry() != &At(cell)) Tap(cell);
  Tap(cell);
}

void BoardMoves::Drag(Vec2Int from, Vec2Int to) {
  if (game_.Get<IBoardModel>().IsOpen()) {
    game_.journey.Drag(PixelOf(from), PixelOf(to));
  } else {
    WithoutScreen([&](ScriptedPointer& pointer) { pointer.Drag(from, to); });
  }
}

void BoardMoves::Settle() {
  const auto& flights = game_.Get<BoardItemMoveInstancesManager>();
  // Frames pass before the first look, since a flight that begins only with the next frame would
  // otherwise be missed.
  game_.journey.Frames();
  if (!game_.journey.WaitUntil([&] { return !flights.HasAnyBoardMoveInstance(); }, 5)) {
    throw Error("an item never lands");
  }
}

BoardEntryModel& BoardMoves::At(Vec2Int cell) { return game_.Get<BoardGrid>().At(cell); }

int BoardMoves::IdAt(Vec2Int cell) { return At(cell).HasItem() ? At(cell).Item()->Id() : 0; }

std::vector<int> BoardMoves::Ids() {
  std::vector<int> ids;
  for (const BoardEntryModel& entry : game_.Get<BoardGrid>()) ids.push_back(IdAt(entry.Position()));
  return ids;
}

std::vector<Vec2Int> BoardMoves::FreeCellsWith(int itemId) {
  std::vector<Vec2Int> cells;
  for (const BoardEntryModel* entry : game_.Get<BoardEntryIndexer>().EntriesWithId(itemId)) {
    if (entry->Item()->IsFree()) cells.push_back(entry->Position());
  }
  return cells;
}

Vec2 BoardMoves::PixelOf(Vec2Int cell) { return FlightToScreen(At(cell).WorldPosition()); }

BoardItemModel& BoardMoves::Put(Vec2Int cell, int itemId) {
  At(cell).SetItem(game_.Get<BoardItemGenerator>().GenerateItem(itemId));
  game_.Get<BoardActions>().EntryChanged(At(cell));
  return *At(cell).Item();
}

void BoardMoves::Clear(Vec2Int cell) {
  At(cell).ClearItem();
  game_.Get<BoardActions>().BoardEntriesRemoved({&At(cell)});
}

void BoardMoves::WithoutScreen(const std::function<void(ScriptedPointer&)>& move) {
  auto& input = game_.Get<InputModel>();
  // The pointer in use is kept and put back after the move, because the scripted one lives only
  // until this function returns. The move must therefore be complete when the callback ends.
  const Ref<IBoardPointer> screen = input.Pointer();
  ScriptedPointer pointer(game_.Get<BoardGrid>(), [this] { game_.journey.Frames(); });
  input.SetPointer(pointer);
  move(pointer);
  input.SetPointer(screen);
}
