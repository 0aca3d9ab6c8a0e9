#pragma once

#include "base/event.h"
#include "board/board_change_notifier.h"
#include "board/cells/board_entry_model.h"

class BoardChangeNotifierModel;
class BoardGrid;
class ItemSelectionModel;

enum class ScissorUsageResult {
  StillLive,
  Destroyed,
  Replaced,  // used up, and the second piece lies on their cell
};

// From one cell to another.
struct EntryWay {
  EntryRef origin;
  EntryRef destination;
};

// Every way in which the board changes. Whoever has changed cells calls exactly one of these: it
// uncovers what that uncovers, tells the batch, and then moves the selection. A listener may have
// loaded another board by the time it returns.
class BoardActions {
 public:
  using Entry = BoardEntryModel;

  BoardActions(BoardGrid& grid, BoardChangeNotifierModel& notifier, ItemSelectionModel& selection)
      : grid_(grid), notifier_(notifier), selection_(selection) {}

  void EntryMoved(Entry& origin, Entry& destination);
  void EntryPushed(Entry& origin, Entry& destination, Entry& newEntry);
  void EntrySwapped(Entry& origin, Entry& destination);
  void EntryMerged(Entry& origin, Entry& destination, const EntryList& rewards);

  void EntriesGenerated(const EntryList& generated, const EntryList& extra = {});
  void EntryDestroyed(Entry& entry);  // a generator that is used up
  void BoardEntriesRemoved(const EntryList& entries);
  void ItemCollected(Entry& entry);
  void ItemSale(Entry& entry);
  void ItemSaleUndone(Entry& entry);

  void StorageAddItem(Entry& entry);
  void StorageItemRetrieval(Entry& entry);
  void BackpackAddItem(Entry& itemEntry, Entry& backpackEntry);
  void BackpackItemRetrieval(Entry& itemEntry, Entry& backpackEntry);
  void RewardInventoryItemRemoved(Entry& entry);
  void HoldingsChanged();  // no cell has changed, but a bag, the storage or the reward box

  void ScissorCut(Entry& scissorEntry, Entry& firstPiece, Entry& secondPiece,
                  ScissorUsageResult result);
  void MirrorEvolve(Entry& mirrorEntry, Entry& evolvedEntry);
  void BubblePurchased(Entry& entry);
  void BubbleExpired(Entry& entry);  // whether it has left an item or not
  void CobwebUnlock(Entry& entry);
  void AcceleratorStateChanged(Entry& entry);
  void AcceleratorDestroyed(Entry& entry);
  void ObstacleDestroyed(Entry& entry);

  void RegionUnlocked(const EntryList& entries);
  void BoardScrolling(const EntryList& entries);
  void EntryChanged(Entry& entry, EntryChangeType changeType = EntryChangeType::Other);  // by hand

  Entry* LastChangedEntry() const { return lastChanged_.Get(); }

  Event<> OnHoldingsChanged;        // by every action, before its batch: for those who count
  Event<EntryWay> OnEntriesMerged;  // before its batch
  Event<> OnDragOutdated;           // the item under the finger has done its job, or gone

 private:
  void Record(Entry& entry, EntryChangeType changeType);
  void Record(const EntryList& entries, EntryChangeType changeType);
  void DiscoverAround(const Entry& entry);
  void Deselect(const EntryList& entries);
  void Tell();
  void TellAndSelect(EntryRef entry);

  BoardGrid& grid_;
  BoardChangeNotifierModel& notifier_;
  ItemSelectionModel& selection_;
  EntryRef lastRecorded_;
  EntryRef lastChanged_;
};
