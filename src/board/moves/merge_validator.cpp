/*
 * Decides which cells may merge. Both order checks rest on IsReady, which demands a visible,
 * mergeable item that has a next one; the strict check adds equal ids, two different cells and an
 * unlocked origin. AvailableMerges pairs up ready cells without comparing ids, so its caller has
 * to pass cells of a single item.
 */
#include "board/moves/merge_validator.h"

#include <algorithm>
#include <iterator>

#include "board/cells/board_item_generator.h"

bool MergeablePair::ContainsEntry(const BoardEntryModel* entry) const {
  return entry && (origin.Get() == entry || destination.Get() == entry);
}

bool MergeablePair::AnyEntryLocked() const {
  if (!IsValid() || !origin->HasItem() || !destination->HasItem()) return false;
  return origin->Item()->IsLocked() || destination->Item()->IsLocked();
}

bool MergeablePair::operator==(const MergeablePair& other) const {
  return (origin == other.origin && destination == other.destination) ||
         (origin == other.destination && destination == other.origin);
}

bool MergeValidator::ValidateStrictOrder(const BoardEntryModel& origin,
                                         const BoardEntryModel& destination) const {
  // Only the dragged item has to be unlocked, so a locked one can still be merged into.
  return &origin != &destination && IsReady(origin) && IsReady(destination) &&
         origin.Item()->Id() == destination.Item()->Id() && !origin.Item()->IsLocked();
}

bool MergeValidator::ValidateAnyOrder(const BoardEntryModel& one,
                                      const BoardEntryModel& other) const {
  return ValidateStrictOrder(one, other) || ValidateStrictOrder(other, one);
}

std::vector<MergeablePair> MergeValidator::AvailableMerges(const EntryList& entries) const {
  EntryList ready;
  std::ranges::copy_if(entries, std::back_inserter(ready),
                       [this](const BoardEntryModel* entry) { return IsReady(*entry); });
  std::vector<MergeablePair> pairs;
  for (size_t i = 0; i < ready.size(); ++i) {
    for (size_t j = i + 1; j < ready.size(); ++j) {
      // Two locked cells have no possible origin. With A free and B and C locked, the pairs are
      // A-B and A-C, not B-C.
      if (ready[i]->Item()->IsLocked() && ready[j]->Item()->IsLocked()) continue;
      pairs.push_back({ready[i], ready[j]});
    }
  }
  return pairs;
}

bool MergeValidator::IsReady(const BoardEntryModel& entry) const {
  const BoardItemModel* item = entry.Item();
  return item && item->IsMergeable() && !item->IsHidden() && !item->IsBubble() &&
         !item->IsObstacle() && generator_.HasNextItem(item->Id()) && item->CanMerge();
}
