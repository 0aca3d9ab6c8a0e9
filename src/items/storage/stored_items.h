#pragma once

#include "board/cells/board_data.h"

class BoardEntryModel;

// Nothing ripens in a bag or in the storage: a generator's clock stands, and luggage that was
// opening is closed again.

// Empties the cell; the caller announces that.
PersistentBoardItemData PutAway(BoardEntryModel& entry, DateTime now);
// The record with its clocks where they stood.
PersistentBoardItemData Thaw(PersistentBoardItemData item, DateTime now);
