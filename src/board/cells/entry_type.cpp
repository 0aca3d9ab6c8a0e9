/*
 * Sorts a stored item into a coarse kind; the first check that fits wins, so a collectible with a
 * source stays Collectible.
 */
#include "board/cells/entry_type.h"

#include "board/cells/board_data.h"
#include "catalog/board_item_settings_provider.h"

EntryType GetEntryTypeByPersistentData(const PersistentBoardItemData& data,
                                       const IBoardItemSettingsProvider& catalog) {
  const ItemRecord item = catalog.Get(data.id);
  if (item->collectible) return EntryType::Collectible;
  if (item->autoSource) return EntryType::Generator;
  if (item->manualSource && !item->manualSource->IsTemporarySource()) return EntryType::Generator;
  // Temporary sources end up here. Utility depends on the saved record, not on the catalog.
  return data.backpackItemData.IsThere() ? EntryType::Utility : EntryType::Common;
}
