#pragma once

class IBoardItemSettingsProvider;
struct PersistentBoardItemData;

// The coarse kinds by which stored items are sorted.
enum class EntryType { Invalid = -1, Collectible, Common, Generator, Utility };

// Throws when the catalog lacks the item.
EntryType GetEntryTypeByPersistentData(const PersistentBoardItemData& data,
                                       const IBoardItemSettingsProvider& catalog);
