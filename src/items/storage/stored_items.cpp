/*
 * Stops an item's clocks when it leaves the board and moves them on when it returns.
 */
#include "items/storage/stored_items.h"

#include <memory>

#include "board/cells/board_entry_model.h"
#include "items/chests/chest_model.h"

PersistentBoardItemData PutAway(BoardEntryModel& entry, DateTime now) {
  const std::unique_ptr<BoardItemModel> item = entry.ClearItem();
  if (item->IsManualSource() || item->IsAutoSource()) item->PersistentData().startFreezeTime = now;
  auto* chest = item->Part<ChestModel>();
  // Has to happen before the record is copied out, or the chest would be stored as still opening.
  if (chest && chest->IsOpening()) chest->Close();
  return item->PersistentData();
}

PersistentBoardItemData Thaw(PersistentBoardItemData item, DateTime now) {
  if (item.startFreezeTime == DateTime()) return item;
  for (DateTime* time : {&item.openRequestTime, &item.manualSource.lastEvaluationTime,
                         &item.autoSource.lastEvaluationTime}) {
    // A generator clock at 9:50, frozen at 10:00 and thawed at 10:30, becomes 10:20, so ten
    // minutes have still run. An unset time stays unset.
    if (*time != DateTime()) *time = *time + (now - item.startFreezeTime);
  }
  return item;
}
