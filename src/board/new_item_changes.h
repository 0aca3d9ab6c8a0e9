#pragma once

#include "board/board_change_notifier.h"

// The changes that put an item on a cell that is new to the player.
inline constexpr EntryChangeType kNewItemChanges[] = {
    EntryChangeType::Merge,
    EntryChangeType::MergeReward,
    EntryChangeType::UndoSale,
    EntryChangeType::RetrieveFromInventory,
    EntryChangeType::Collected,
    EntryChangeType::SourceGenerated,
    EntryChangeType::RetrieveFromRewardInventory,
    EntryChangeType::HiddenDiscovered,
    EntryChangeType::BubbleExpired,
    EntryChangeType::BubblePurchased,
    EntryChangeType::BackpackItemRetrieval,
    EntryChangeType::ScissorCut,
};
