#pragma once

#include "base/event.h"
#include "board/changes/board_actions.h"

class BoardFlights;
class BoardItemMoveInstancesManager;
class EmptyEntryFinder;

struct EntryPush {
  EntryRef origin;
  EntryRef destination;
  EntryRef newEntry;  // of the item that stood on the destination
};

// The ways in which an item changes its cell without a merge. None moves an item behind a cobweb.
class BoardItemMovementManagerModel {
 public:
  BoardItemMovementManagerModel(const EmptyEntryFinder& finder, BoardActions& actions,
                                BoardFlights& flights, BoardItemMoveInstancesManager& registry)
      : finder_(finder), actions_(actions), flights_(flights), registry_(registry) {}

  bool Move(BoardEntryModel& origin, BoardEntryModel& destination);  // to an empty cell
  // What stands there goes to the nearest free cell; on a full board, to the origin.
  void TryToPush(BoardEntryModel& origin, BoardEntryModel& destination);

  Event<EntryWay> OnEntryMoved;
  Event<EntryPush> OnEntryPushed;
  Event<EntryWay> OnEntrySwapped;  // the way of the item that made room

 private:
  void AnnouncePush(const EntryPush& push);
  void AnnounceSwap(const EntryWay& dragged);

  const EmptyEntryFinder& finder_;
  BoardActions& actions_;
  BoardFlights& flights_;
  BoardItemMoveInstancesManager& registry_;
};
