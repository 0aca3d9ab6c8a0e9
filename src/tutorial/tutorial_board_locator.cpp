/*
 * Answers questions about the board by filtering the lists that the entry indexer keeps by item id
 * or by kind. Most searches share one helper that returns the first entry whose item passes a
 * test, so the order of a list decides between equals. Nothing here changes the board.
 */
#include "tutorial/tutorial_board_locator.h"

#include <algorithm>
#include <utility>

#include "board/cells/board_grid.h"
#include "board/cells/board_item_model.h"
#include "board/cells/empty_entry_finder.h"
#include "board/changes/board_entry_indexer.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/chests/chest_model.h"
#include "items/generators/manual_source_item_model.h"
#include "options/game_global_settings.h"
#include "progress/order_needs.h"

// Entries without an item are skipped before the condition runs, so conditions can take the item
// by reference.
template <class Condition>
static BoardEntryModel* FirstEntryWhose(const EntryList& entries, Condition itemFits) {
  const auto found = std::ranges::find_if(entries, [&](const BoardEntryModel* entry) {
    return entry->HasItem() && itemFits(*entry->Item());
  });
  return found == entries.end() ? nullptr : *found;
}

BoardEntryModel* TutorialBoardLocator::GetEntryModelByPosition(Vec2Int position) const {
  return grid_.Find(position);
}

BoardEntryModel* TutorialBoardLocator::GetUnlockedEntryById(int itemId) const {
  return FirstEntryWhose(index_.EntriesWithId(itemId),
                         [](const BoardItemModel& item) { return item.IsFree(); });
}

BoardEntryModel* TutorialBoardLocator::GetDistinctEntry(const BoardEntryModel& entry) const {
  if (!entry.HasItem()) return nullptr;
  return FirstEntryWhose(index_.EntriesWithId(entry.Item()->Id()), [&](const BoardItemModel& item) {
    // Compares addresses, not ids, since every candidate shares the id and the entry itself is in
    // the same list. Locked items are let through.
    return &item != entry.Item() && !item.IsHidden() && !item.IsBubble();
  });
}

// From the lowest level up. One in a cobweb needs one that is free.
bool TutorialBoardLocator::CanBeMerged(int itemId) const {
  constexpr int kIdsInAFamily = 1000;
  int free = 0;
  // Walks up from the first id of the family: for 12003 it visits 12000 to 12003, carrying in free
  // the items that merges below could yield.
  for (int id = itemId - itemId % kIdsInAFamily; id <= itemId; ++id) {
    int locked = 0;
    for (const BoardEntryModel* entry : index_.EntriesWithId(id)) {
      const BoardItemModel* item = entry->Item();
      if (!item || item->IsHidden() || item->IsBubble()) continue;
      ++(item->IsLocked() ? locked : free);
    }
    // Items of the wanted level are counted but not merged further. A locked one alone does not
    // make the answer true.
    if (id == itemId) break;
    // Each free item first pairs with a locked one, and the rest pair among themselves. With 5
    // free and 2 locked, 2 pairs use the locked ones and the other 3 free make 1 more, so 3 go up
    // a level.
    const int freed = std::min(free, locked);
    free = freed + (free - freed) / 2;
  }
  return free > 0;
}

BoardEntryModel* TutorialBoardLocator::FindLowestAvailableItemToStore() const {
  EntryList entries = index_.MergeableEntries();
  // False sorts before true, so unwanted items come first, and within each group the larger x
  // leads: an unwanted item at x 2 beats a wanted one at x 6. Equal keys keep the order of the
  // index.
  std::ranges::stable_sort(entries, {}, [this](const BoardEntryModel* entry) {
    const bool isWanted = entry->HasItem() && orders_.IsItemTracked(entry->Item()->Id());
    return std::pair(isWanted, -entry->Position().x);
  });
  return FirstEntryWhose(entries, [](const BoardItemModel& item) {
    return item.IsFree() && !item.IsManualSource() && !item.IsCollectible() &&
           !item.IsAccelerator();
  });
}

BoardEntryModel* TutorialBoardLocator::GetDepletedSource() const {
  return FirstEntryWhose(index_.ManualSourceEntries(), [](const BoardItemModel& item) {
    // IsRefillable must stay first, as it proves that the source part exists before it is
    // dereferenced.
    return IsRefillable(item) && !item.Part<ManualSourceItemModel>()->HasChargesAvailable();
  });
}

bool TutorialBoardLocator::IsRefillable(const BoardItemModel& item) {
  const auto& families = GameGlobalSettings::Tutorial::RechargeValidSourcesCategories;
  const auto* source = item.Part<ManualSourceItemModel>();
  return source && item.IsFree() && !source->IsTemporary() &&
         std::ranges::count(families, item.CategoryId()) > 0;
}

BoardEntryModel* TutorialBoardLocator::GetBubbleItem() const {
  return FirstEntryWhose(index_.BubbleEntries(), [](const BoardItemModel& item) {
    const auto* bubble = item.Part<BubbleItemModel>();
    return bubble && bubble->CostType() != DynamicCostType::Ad;
  });
}

BoardEntryModel* TutorialBoardLocator::GetChestItem() const {
  // Each call searches the whole list for one state, so an opening chest wins even when a closed
  // one stands before it. Chests in other states are not returned.
  const auto firstThatIs = [this](ChestState state) {
    return FirstEntryWhose(index_.ChestEntries(), [state](const BoardItemModel& item) {
      const auto* chest = item.Part<ChestModel>();
      return chest && item.IsFree() && chest->CurrentChestState() == state;
    });
  };
  BoardEntryModel* opening = firstThatIs(ChestState::Opening);
  return opening ? opening : firstThatIs(ChestState::Closed);
}

bool TutorialBoardLocator::HasAvailableEntry() const { return finder_.HasAvailableEntry(); }
