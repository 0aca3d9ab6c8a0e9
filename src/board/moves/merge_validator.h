#pragma once

#include <vector>

#include "board/cells/board_entry_model.h"

class BoardItemGenerator;

// Two cells that could merge; which is which does not matter to their equality.
struct MergeablePair {
  EntryRef origin;
  EntryRef destination;

  bool IsValid() const { return origin && destination; }
  bool ContainsEntry(const BoardEntryModel* entry) const;
  bool AnyEntryLocked() const;
  bool operator==(const MergeablePair& other) const;
};

class MergeValidator {
 public:
  explicit MergeValidator(const BoardItemGenerator& generator) : generator_(generator) {}

  // The item of `origin` is the one that is dragged.
  bool ValidateStrictOrder(const BoardEntryModel& origin, const BoardEntryModel& destination) const;
  bool ValidateAnyOrder(const BoardEntryModel& one, const BoardEntryModel& other) const;

  // Among cells of one item, the earlier cell of each pair as its origin.
  std::vector<MergeablePair> AvailableMerges(const EntryList& entries) const;

 private:
  bool IsReady(const BoardEntryModel& entry) const;

  const BoardItemGenerator& generator_;
};
