/*
 * Gathers changed cells, updates the index with them at once, and only then tells listeners.
 * Batches caused by a listener queue up behind the one being told, so they are heard in order and
 * never nested. Within a batch the main cells are raised first, then the extra ones, then the
 * board update.
 */
#include "board/changes/board_change_notifier_model.h"

#include <utility>

#include "board/changes/board_entry_indexer.h"

void BoardChangeNotifierModel::AddEntry(BoardEntryModel& entry, EntryChangeType changeType) {
  gathered_.main.push_back({entry, changeType});
}

void BoardChangeNotifierModel::AddExtraEntry(BoardEntryModel& entry, EntryChangeType changeType) {
  gathered_.extra.push_back({entry, changeType});
}

void BoardChangeNotifierModel::NotifyAndClear() {
  if (gathered_.main.empty() && gathered_.extra.empty()) return;
  EntryChanges changes = gathered_.main;
  changes.insert(changes.end(), gathered_.extra.begin(), gathered_.extra.end());
  indexer_.Update(changes);

  // Extra cells alone stay gathered though they are indexed already; the next batch indexes them
  // again, which works because Update removes a cell before adding it.
  if (gathered_.main.empty() && !isTelling_) return;
  waiting_.push_back(std::exchange(gathered_, {}));
  if (!isTelling_) TellWaitingBatches();
}

void BoardChangeNotifierModel::Clear() {
  gathered_ = {};
  waiting_.clear();
}

void BoardChangeNotifierModel::TellWaitingBatches() {
  isTelling_ = true;
  while (!waiting_.empty()) {
    // Taken out of the queue first, so a listener that calls Clear or adds a batch leaves this one
    // whole.
    Batch batch = std::move(waiting_.front());
    waiting_.pop_front();
    for (EntryChanges* changes : {&batch.main, &batch.extra}) {
      const bool isOfLoadedBoard = !changes->empty() && changes->front().entry;
      if (isOfLoadedBoard) OnEntriesChanged.Raise(std::move(*changes));
    }
    OnBoardUpdated.Raise();
  }
  isTelling_ = false;
}
