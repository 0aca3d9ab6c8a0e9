#pragma once

#include "base/event.h"
#include "board/cells/board_entry_model.h"

class ItemDragModel;

// Opens two cells of a locked board for one merge, for as long as it lives. Generators on them drop
// nothing meanwhile.
class TutorialMergeEnforcer {
 public:
  // `imposeOrder`: only the origin can be picked up.
  TutorialMergeEnforcer(const ItemDragModel& drags, BoardEntryModel& origin,
                        BoardEntryModel& destination, bool imposeOrder);
  ~TutorialMergeEnforcer();

 private:
  void BlockSources(bool isBlocked) const;

  EntryRef origin_;
  EntryRef destination_;
  Subscriptions subscriptions_;
};
