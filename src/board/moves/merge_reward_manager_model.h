#pragma once

#include <vector>

#include "base/event.h"
#include "board/changes/board_actions.h"

class BoardFlights;
class BoardItemGenerator;
class EmptyEntryFinder;
class IRandomProvider;
class ItemRules;
class SoftCurrencyDropStateManager;
struct MergeableItemSettings;

// What a merge may leave on the free cells around it: a bubble, a Coin, the merged item's own
// drops.
class MergeRewardManagerModel {
 public:
  MergeRewardManagerModel(const EmptyEntryFinder& finder, BoardItemGenerator& generator,
                          const ItemRules& rules, SoftCurrencyDropStateManager& coins,
                          BoardFlights& flights, IRandomProvider& random);

  // The cells that got one, for the merge to announce.
  EntryList TryCreateRewardItem(const MergeableItemSettings& merged, const EntryRef& entry);

  Event<EntryWay> OnItemCreated;  // from the merge to the reward

 private:
  EntryRef TryCreateCoin(const EntryRef& entry);
  EntryRef TryCreate(int itemId, const EntryRef& entry);

  const EmptyEntryFinder& finder_;
  BoardItemGenerator& generator_;
  const ItemRules& rules_;
  SoftCurrencyDropStateManager& coins_;
  BoardFlights& flights_;
  IRandomProvider& random_;
};
