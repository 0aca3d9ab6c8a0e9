/*
 * Lays the extras of a merge on free cells. TryCreateRewardItem tries a bubble first, then a coin,
 * then the item's own drops, and passes what was laid to one lambda that records the cell, starts
 * its flight and raises OnItemCreated. Listeners may take the board away at that point, so the
 * merged cell is held as a checked reference and tested again before it is used.
 */
#include "board/moves/merge_reward_manager_model.h"

#include <utility>

#include "base/log.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/empty_entry_finder.h"
#include "board/flights/board_flights.h"
#include "board/item_rules.h"
#include "board/moves/soft_currency_drop_state_manager.h"
#include "catalog/board_item_settings.h"
#include "options/game_global_settings.h"
#include "toolkit/random.h"
#include "values/generic_reward_settings.h"

namespace {
bool MayComeWithCoin(const BoardItemModel& result) {
  // An item without a manual source passes this part; only a temporary source rules the coin out.
  const auto& source = result.Settings().manualSource;
  return !result.IsCollectible() && !result.IsChest() && !(source && source->IsTemporarySource());
}
}  // namespace

MergeRewardManagerModel::MergeRewardManagerModel(const EmptyEntryFinder& finder,
                                                 BoardItemGenerator& generator,
                                                 const ItemRules& rules,
                                                 SoftCurrencyDropStateManager& coins,
                                                 BoardFlights& flights, IRandomProvider& random)
    : finder_(finder),
      generator_(generator),
      rules_(rules),
      coins_(coins),
      flights_(flights),
      random_(random) {}

EntryList MergeRewardManagerModel::TryCreateRewardItem(const MergeableItemSettings& merged,
                                                       const EntryRef& entry) {
  EntryList rewards;
  const auto announce = [&](const EntryRef& reward) {
    if (!reward) return;
    rewards.push_back(reward.Get());
    flights_.Fly(BoardFlightKind::MergeReward, entry, reward);
    OnItemCreated.Raise({entry, reward});
  };

  if (entry && entry->HasItem()) announce(rules_.TryCreateBubble(*entry));
  if (entry && entry->HasItem()) announce(TryCreateCoin(entry));
  for (const DroppableItemSettings& drop : merged.droppableItems) {
    // A rate of 0.25 lets a roll of 0.2 drop and skips one of 0.3; each drop rolls for itself.
    if (random_.Value() > drop.dropRate) continue;
    if (!entry || !finder_.HasAvailableEntry()) break;
    announce(TryCreate(drop.dropId, entry));
  }
  // The list holds plain pointers to cells, so nothing is returned once the merged cell is gone.
  return entry ? rewards : EntryList();
}

EntryRef MergeRewardManagerModel::TryCreateCoin(const EntryRef& entry) {
  if (!coins_.CanSpawnItem() || !finder_.HasAvailableEntry()) return {};
  if (!MayComeWithCoin(*entry->Item()) || random_.Value() > coins_.DropRate()) return {};

  EntryRef coin =
      TryCreate(GameGlobalSettings::MergeRewardSettings::REWARD_SOFT_CURRENCY_ITEM, entry);
  // Only a coin that found a cell counts against the ration; a failed attempt leaves it as it was.
  if (coin) coins_.ItemCreated();
  return coin;
}

EntryRef MergeRewardManagerModel::TryCreate(int itemId, const EntryRef& entry) {
  if (!generator_.CanGenerateItem(itemId)) {
    LogError("A merge cannot drop {}: this board has no such item", itemId);
    return {};
  }
  auto item = generator_.GenerateItem(itemId);
  const EntryRef free = entry ? finder_.GetNextAvailableEntry(*entry) : nullptr;
  if (free) free->SetItem(std::move(item));
  return free;
}
