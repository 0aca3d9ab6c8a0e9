/*
 * Changes the loaded board for the debug panel through the game's own models. ClearBoard and
 * GetBubbleItem alter cells directly and then report to BoardActions, while PutOntoBoard goes by
 * way of the reward box. GetAllSources combines both: it empties the board and then fills it.
 */
#include "devtools/board_options/board_cheats.h"

#include <algorithm>

#include "base/log.h"
#include "base/scope.h"
#include "board/cells/board_grid.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/empty_entry_finder.h"
#include "board/changes/board_actions.h"
#include "board/moves/mergeable_item_manager_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_settings_provider.h"
#include "hints/mergeable_helper_model.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/bubbles/bubble_settings.h"
#include "toolkit/clocks.h"

void ClearBoard(Scope& map) {
  EntryList entries;
  for (BoardEntryModel& entry : map.Get<BoardGrid>()) {
    // The item is destroyed at once, cell by cell; the report follows when the whole board is
    // empty.
    entry.ClearItem().reset();
    entries.push_back(&entry);
  }
  map.Get<BoardActions>().BoardEntriesRemoved(entries);
}

// A pair that refuses to merge would be the first again.
void AutoMerge(Scope& map) {
  std::vector<MergeablePair> refused;
  while (true) {
    // Asked anew in each round, since a merge changes the board and with it the possible pairs.
    const std::vector<MergeablePair> pairs = map.Get<MergeableHelperModel>().AvailableMerges();
    const auto next = std::ranges::find_if(pairs, [&](const MergeablePair& pair) {
      return pair.IsValid() && std::ranges::find(refused, pair) == refused.end();
    });
    if (next == pairs.end()) return;
    bool isMerged = false;
    try {
      isMerged = map.Get<MergeableItemManagerModel>().Merge(*next->origin, *next->destination);
    } catch (const std::exception& error) {
      LogWarning("A pair cannot merge: {}", error.what());
    }
    // A pair that threw counts as refused as well. Each round thus either merges or makes the list
    // of refused pairs longer, which lets the loop end.
    if (!isMerged) refused.push_back(*next);
  }
}

void PutOntoBoard(Scope& map, int itemId) {
  auto& box = map.Get<RewardInventoryModel>();
  box.Add(itemId, true, RewardSource::Tutorial);
  box.Remove();
}

void GetAllSources(Scope& map) {
  OrderedMap<int, std::vector<int>> families;
  for (const auto& [id, item] : map.Get<IBoardItemSettingsProvider>().Items()) {
    const auto lasts = [](const std::optional<SourceItemSettings>& source) {
      return source && !source->IsTemporarySource();
    };
    if (lasts(item->manualSource) || lasts(item->autoSource)) {
      // An item that is both a manual and an auto source is still listed once.
      families[item->CategoryId()].push_back(id);
    }
  }
  ClearBoard(map);
  for (const auto& [family, items] : families) {
    // The first two in the order of the catalog: a family of five gives two, a family of one gives
    // one.
    for (size_t index = 0; index < std::min<size_t>(items.size(), 2); ++index) {
      PutOntoBoard(map, items[index]);
    }
  }
}

void GetBubbleItem(Scope& map, int itemId) {
  const auto settings = map.Get<ISettings<BubbleSettings>>().Value();
  const auto bubble = std::ranges::find(settings->items, itemId, &BubbleItemSettings::itemId);
  if (bubble == settings->items.end()) {
    LogError("Invalid bubble item id. Id {}", itemId);
    return;
  }
  // Looked for before the bubble is made, so a full board leaves nothing behind.
  BoardEntryModel* entry = map.Get<EmptyEntryFinder>().GetNextAvailableEntry();
  if (!entry) return LogWarning("The board has no room for a bubble");
  const BubbleItemData data = {map.Get<IDateTimeProvider>().UtcNow(), bubble->costType,
                               bubble->costPrice, static_cast<float>(settings->general.expireTime)};
  entry->SetItem(map.Get<BoardItemGenerator>().GenerateBubbleItem(itemId, data));
  // Reported after SetItem, so that listeners find the bubble in the cell.
  map.Get<BoardActions>().EntryChanged(*entry);
}
