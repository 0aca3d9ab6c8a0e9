/*
 * Turns what happened on the board into batches for the notifier. A method records the cells that
 * changed, each with its change type, then Tell raises OnHoldingsChanged and sends the batch;
 * where the selection changes, it does so just before or just after that. Recording must come
 * before Tell, or the change waits for a later batch. lastRecorded_ follows the records and
 * becomes lastChanged_ once the batch is out.
 */
#include "board/changes/board_actions.h"

#include <utility>

#include "board/cells/board_grid.h"
#include "board/changes/board_change_notifier_model.h"
#include "board/input/item_selection_model.h"

void BoardActions::EntryMoved(Entry& origin, Entry& destination) {
  Record({&origin, &destination}, EntryChangeType::Move);
  TellAndSelect(destination);
}

void BoardActions::EntryPushed(Entry& origin, Entry& destination, Entry& newEntry) {
  Record({&origin, &destination, &newEntry}, EntryChangeType::Push);
  TellAndSelect(destination);
}

void BoardActions::EntrySwapped(Entry& origin, Entry& destination) {
  Record({&destination, &origin}, EntryChangeType::Push);
  TellAndSelect(destination);
}

void BoardActions::EntryMerged(Entry& origin, Entry& destination, const EntryList& rewards) {
  Record({&destination, &origin}, EntryChangeType::Merge);
  DiscoverAround(destination);
  // Comes after the neighbours, so with rewards the last reward ends up in lastChanged_; without
  // them it is the last neighbour discovered, or else origin.
  Record(rewards, EntryChangeType::MergeReward);
  const EntryWay way{origin, destination};
  // Raised while the batch is still held back, so its listeners hear of the merge before the
  // notifier tells it.
  OnEntriesMerged.Raise(way);
  TellAndSelect(way.destination);
}

void BoardActions::EntriesGenerated(const EntryList& generated, const EntryList& extra) {
  Record(generated, EntryChangeType::SourceGenerated);
  for (Entry* entry : extra) {
    // Extra cells reach the notifier by another call than Record, so lastRecorded_ has to be kept
    // up here.
    lastRecorded_ = entry;
    notifier_.AddExtraEntry(*entry, EntryChangeType::SourceGenerated);
  }
  Tell();
}

void BoardActions::EntryDestroyed(Entry& entry) { BoardEntriesRemoved({&entry}); }

void BoardActions::BoardEntriesRemoved(const EntryList& entries) {
  Record(entries, EntryChangeType::Remove);
  // The removed cells lose the selection before the batch goes out, so its listeners do not find
  // them selected.
  Deselect(entries);
  Tell();
}

void BoardActions::ItemCollected(Entry& entry) {
  Record(entry, EntryChangeType::Collected);
  OnDragOutdated.Raise();
  Deselect({&entry});
  Tell();
}

// The cell stays selected, for the sale to be undone.
void BoardActions::ItemSale(Entry& entry) { EntryChanged(entry, EntryChangeType::Sell); }

void BoardActions::ItemSaleUndone(Entry& entry) {
  const EntryRef cell = entry;
  // Noted before the listeners run, as they may move the item on. The cell is selected only if
  // this very item still stands on it; another with the same catalog id has a different unique id.
  const ItemUniqueId returned = entry.Item()->UniqueId();
  EntryChanged(entry, EntryChangeType::UndoSale);
  if (!cell) return;
  if (grid_.FindItem(returned) == &entry) {
    selection_.SelectEntry(entry);
  } else {
    selection_.DeselectEntry(entry);
  }
}

void BoardActions::StorageAddItem(Entry& entry) {
  Record(entry, EntryChangeType::MoveToInventory);
  Deselect({&entry});
  Tell();
}

void BoardActions::StorageItemRetrieval(Entry& entry) {
  Record(entry, EntryChangeType::RetrieveFromInventory);
  selection_.ClearSelection();
  Tell();
}

void BoardActions::BackpackAddItem(Entry& itemEntry, Entry& backpackEntry) {
  Record({&itemEntry, &backpackEntry}, EntryChangeType::BackpackAddItem);
  TellAndSelect(backpackEntry);
}

void BoardActions::BackpackItemRetrieval(Entry& itemEntry, Entry& backpackEntry) {
  Record({&itemEntry, &backpackEntry}, EntryChangeType::BackpackItemRetrieval);
  Tell();
}

void BoardActions::RewardInventoryItemRemoved(Entry& entry) {
  Record(entry, EntryChangeType::RetrieveFromRewardInventory);
  selection_.ClearSelection();
  Tell();
}

// Tells no batch: it may be called in the midst of another change.
void BoardActions::HoldingsChanged() { OnHoldingsChanged.Raise(); }

void BoardActions::ScissorCut(Entry& scissorEntry, Entry& firstPiece, Entry& secondPiece,
                              ScissorUsageResult result) {
  Record({&firstPiece, &secondPiece}, EntryChangeType::ScissorCut);
  // Scissors that are still live stay and get the selection. Otherwise their removal joins the
  // batch of the two pieces, and the first piece is selected.
  if (result == ScissorUsageResult::StillLive) {
    OnDragOutdated.Raise();
    TellAndSelect(scissorEntry);
    return;
  }
  Record(scissorEntry, EntryChangeType::Remove);
  TellAndSelect(firstPiece);
}

void BoardActions::MirrorEvolve(Entry& mirrorEntry, Entry& evolvedEntry) {
  Record(evolvedEntry, EntryChangeType::MirrorEvolved);
  Record(mirrorEntry, EntryChangeType::Remove);
  TellAndSelect(evolvedEntry);
}

void BoardActions::BubblePurchased(Entry& entry) {
  Record(entry, EntryChangeType::BubblePurchased);
  TellAndSelect(entry);
}

void BoardActions::BubbleExpired(Entry& entry) {
  const EntryRef cell = entry;
  EntryChanged(entry, EntryChangeType::BubbleExpired);
  // With another cell selected, the selection is left alone.
  if (cell && selection_.SelectedEntry() == &entry) selection_.Reselect();
}

void BoardActions::CobwebUnlock(Entry& entry) {
  Record(entry, EntryChangeType::Unlocked);
  // Must come before Tell, so that the neighbours uncovered go out in the same batch as the
  // unlocking.
  DiscoverAround(entry);
  Tell();
}

void BoardActions::AcceleratorStateChanged(Entry& entry) {
  EntryChanged(entry, EntryChangeType::AcceleratorStateChanged);
}

void BoardActions::AcceleratorDestroyed(Entry& entry) {
  Record(entry, EntryChangeType::AcceleratorDestroyed);
  Deselect({&entry});
  Tell();
}

void BoardActions::ObstacleDestroyed(Entry& entry) {
  Record(entry, EntryChangeType::Remove);
  DiscoverAround(entry);
  Deselect({&entry});
  Tell();
}

void BoardActions::RegionUnlocked(const EntryList& entries) {
  Record(entries, EntryChangeType::RegionUnlocked);
  Tell();
}

void BoardActions::BoardScrolling(const EntryList& entries) {
  Record(entries, EntryChangeType::BoardScrolling);
  OnDragOutdated.Raise();
  selection_.ClearSelection();
  Tell();
}

void BoardActions::EntryChanged(Entry& entry, EntryChangeType changeType) {
  Record(entry, changeType);
  Tell();
}

void BoardActions::Record(Entry& entry, EntryChangeType changeType) {
  lastRecorded_ = entry;
  notifier_.AddEntry(entry, changeType);
}

void BoardActions::Record(const EntryList& entries, EntryChangeType changeType) {
  for (Entry* entry : entries) Record(*entry, changeType);
}

void BoardActions::DiscoverAround(const Entry& entry) {
  const auto [row, column] = entry.Position();
  // Only the four sides count, not the diagonals. For {0, 0} the positions {-1, 0} and {0, -1} are
  // off the board, and Find has to give null for them. A cell discovered here does not go on to
  // discover its own neighbours.
  const Vec2Int neighbours[] = {
      {row - 1, column}, {row, column + 1}, {row + 1, column}, {row, column - 1}};
  for (const Vec2Int position : neighbours) {
    Entry* neighbour = grid_.Find(position);
    if (!neighbour || !neighbour->HasItem() || !neighbour->Item()->IsHidden()) continue;
    neighbour->Item()->DiscoverItem();
    Record(*neighbour, EntryChangeType::HiddenDiscovered);
  }
}

void BoardActions::Deselect(const EntryList& entries) {
  for (const Entry* entry : entries) selection_.DeselectEntry(*entry);
}

void BoardActions::Tell() {
  // Emptied before the events, so a change made by a listener starts with a clear lastRecorded_.
  // When such a change tells its own batch, the outer cell is still written to lastChanged_ last.
  const EntryRef recorded = std::exchange(lastRecorded_, {});
  OnHoldingsChanged.Raise();
  notifier_.NotifyAndClear();
  if (recorded) lastChanged_ = recorded;
}

void BoardActions::TellAndSelect(EntryRef entry) {
  Tell();
  // Tested only now, since listeners may have done away with the cell during Tell.
  if (entry) selection_.SelectEntry(*entry);
}
