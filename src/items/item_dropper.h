#pragma once

#include "board/cells/board_entry_model.h"
#include "values/reward_source.h"

class BoardFlights;
class BoardItemGenerator;
class CollectAnnouncer;
class RewardInventoryModel;

// Lets new items jump out of a generator or an obstacle. The caller announces the change.
class ItemDropper {
 public:
  ItemDropper(BoardItemGenerator& generator, BoardFlights& flights, RewardInventoryModel& rewardBox,
              CollectAnnouncer& announcer)
      : generator_(generator), flights_(flights), rewardBox_(rewardBox), announcer_(announcer) {}

  void Drop(int itemId, const EntryRef& origin, const EntryRef& freeEntry);
  // Without a free cell it goes to the reward box. True: it lies on the cell.
  bool DropOrKeep(int itemId, const EntryRef& origin, const EntryRef& freeEntry,
                  RewardSource source);

 private:
  BoardItemGenerator& generator_;
  BoardFlights& flights_;
  RewardInventoryModel& rewardBox_;
  CollectAnnouncer& announcer_;
};
