#pragma once

#include <deque>

#include "board/board_change_notifier.h"

class BoardEntryIndexer;

// Gathers the cells of one action and tells them as a batch.
class BoardChangeNotifierModel : public IBoardChangeNotifierModel {
 public:
  explicit BoardChangeNotifierModel(BoardEntryIndexer& indexer) : indexer_(indexer) {}

  void AddEntry(BoardEntryModel& entry, EntryChangeType changeType);
  void AddExtraEntry(BoardEntryModel& entry, EntryChangeType changeType);
  // Extra cells alone wait for the next batch, unless a listener of a running one has added them.
  void NotifyAndClear();
  void Clear();  // nobody is told

 private:
  struct Batch {
    EntryChanges main;
    EntryChanges extra;
  };

  void TellWaitingBatches();

  BoardEntryIndexer& indexer_;
  Batch gathered_;
  std::deque<Batch> waiting_;
  bool isTelling_ = false;
};
