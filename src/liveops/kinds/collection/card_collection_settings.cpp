/*
 * Checks album settings once they are read and looks up the repeat limit of a rarity.
 * Contradictions end in a FormatError, so the album can rely on unique card ids and existing
 * pages.
 */
#include "liveops/kinds/collection/card_collection_settings.h"

#include <algorithm>
#include <set>

#include <fmt/format.h>

#include "base/error.h"

void CollectionPitySettings::OnDeserialized() {
  std::set<int> rarities;
  for (const auto& entry : entries) {
    // The second value of insert is false when the rarity was already there.
    if (!rarities.insert(entry.rarity).second) {
      throw FormatError(fmt::format("rarity {} has two limits for repeats", entry.rarity));
    }
  }
}

const CollectionPityEntrySettings* CollectionPitySettings::EntryFor(int rarity) const {
  const auto found = std::ranges::find(entries, rarity, &CollectionPityEntrySettings::rarity);
  // Points into entries, so it holds only as long as that list is unchanged.
  return found == entries.end() ? nullptr : &*found;
}

void LiveOpsCardCollectionProgressionSettings::OnDeserialized() {
  std::set<int> ids;
  const auto& pages = pageCatalogSettings.pages;
  for (const CollectionCardSettings& card : cardCatalogSettings.cards) {
    if (!ids.insert(card.id).second) {
      throw FormatError(fmt::format("card {} stands twice in the album", card.id));
    }
    // CollectionAlbumModel::PageOf depends on this, as it uses the page it finds without a check.
    if (std::ranges::find(pages, card.page, &CollectionPageSettings::pageId) == pages.end()) {
      throw FormatError(
          fmt::format("card {} lies on page {}, which is missing", card.id, card.page));
    }
  }
}
