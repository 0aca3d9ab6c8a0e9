#pragma once

#include <vector>

#include "board/moves/merge_validator.h"

class BoardEntryIndexer;
class IBoardItemSettingsProvider;
class IOrderNeeds;

struct SuggestedMerges {
  std::vector<MergeablePair> frequent;    // the most useful first
  std::vector<MergeablePair> occasional;  // merely on the way to what an order wants
};

// Finds the merges on the board that are worth a hint.
class MergeSuggestions {
 public:
  MergeSuggestions(const BoardEntryIndexer& indexer, const MergeValidator& validator,
                   const IBoardItemSettingsProvider& catalog, const IOrderNeeds& orders)
      : indexer_(indexer), validator_(validator), catalog_(catalog), orders_(orders) {}

  SuggestedMerges Find() const;

 private:
  struct Merits;
  Merits MeritsOf(const BoardItemModel& item) const;

  const BoardEntryIndexer& indexer_;
  const MergeValidator& validator_;
  const IBoardItemSettingsProvider& catalog_;
  const IOrderNeeds& orders_;
};
