#pragma once

#include "base/enum_names.h"

class IBoardItemSettingsProvider;
struct PersistentBoardItemData;

// The coarse kinds by which stored items are sorted.
enum class EntryType { Invalid = -1, Collectible, Common, Generator, Utility };
template <>
struct EnumNames<EntryType> {
  using enum EntryType;
  static constexpr EnumName all[] = {{"Invalid", Invalid},
                                     {"Collectible", Collectible},
                                     {"Common", Common},
                                     {"Generator", Generator},
                                     {"Utility", Utility}};
};

// Throws when the catalog lacks the item.
EntryType GetEntryTypeByPersistentData(const PersistentBoardItemData& data,
                                       const IBoardItemSettingsProvider& catalog);
