#pragma once

#include <vector>

#include "base/event.h"
#include "board/flights/item_move_instance_model.h"

// Knows which cells wait for an item that is still in the air.
class BoardItemMoveInstancesManager {
 public:
  void Add(BoardEntryModel& destination, const Flight& flight);  // until it ends, in whatever way

  bool HasAnyBoardMoveInstance() const;
  bool IsAnyItemGoingToEntry(const BoardEntryModel& destination) const;
  bool IsAnyItemMergingWithEntry(const BoardEntryModel& entry) const;

  void ChangeInstanceRoute(const BoardEntryModel& destination, BoardEntryModel& newEntry);  // one
  void FinishInstanceMove(const BoardEntryModel& destination);                              // all
  void FinishFirstInstanceMove(const BoardEntryModel& destination);

 private:
  struct Movement {
    EntryRef destination;
    Flight flight;

    bool IsGoingTo(const BoardEntryModel& entry) const {
      return destination.Get() == &entry && !flight->IsDisposed();
    }
  };

  Movement* FirstTo(const BoardEntryModel& destination);

  std::vector<Movement> movements_;  // also ended ones, until the next one comes
};
