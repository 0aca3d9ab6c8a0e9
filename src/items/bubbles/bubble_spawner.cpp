/*
 * Decides after a merge whether a bubble appears, what it holds and on what terms. TryCreateBubble
 * asks the state manager for leave, finds the merged item's chances and a free cell, lets
 * ChooseItem draw, then makes and places the bubble and reports it back to the state manager. A
 * refusal on the way returns null and lays nothing on the board.
 */
#include "items/bubbles/bubble_spawner.h"

#include <algorithm>
#include <utility>

#include "analytics/item_events.h"
#include "base/log.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/empty_entry_finder.h"
#include "economy/unlocks/feature_unlocks.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/item_parts.h"
#include "progress/order_needs.h"
#include "toolkit/clocks.h"
#include "toolkit/random.h"

bool BubbleStateManager::CanSpawnItem() const {
  return unlocks_.IsBubbleItemEnabled() &&
         unlocks_.IsBoardFeatureEnabled(BoardFeature::BubbleGeneration) && !ReachedMaxStacks() &&
         ActiveBubbleCount() < settings_->general.maxConcurrentBubbles;
}

int BubbleStateManager::ActiveBubbleCount() const {
  return static_cast<int>(PartsOn<BubbleItemModel>(grid_).size());
}

BubbleSpawner::BubbleSpawner(BubbleStateManager& ration, const ISettings<BubbleSettings>& settings,
                             const EmptyEntryFinder& finder, BoardItemGenerator& generator,
                             const IOrderNeeds& orders, IRandomProvider& random,
                             const IDateTimeProvider& clock, IAnalyticsManager& analytics)
    : ration_(ration),
      settings_(settings),
      finder_(finder),
      generator_(generator),
      orders_(orders),
      random_(random),
      clock_(clock),
      analytics_(analytics) {}

BoardEntryModel* BubbleSpawner::TryCreateBubble(const BoardEntryModel& merged) {
  if (!merged.HasItem() || !ration_.CanSpawnItem()) return nullptr;
  // Held for the whole call, because general and chances point into it.
  const auto settings = settings_.Value();
  const BubbleGeneralSettings& general = settings->general;
  const auto chances =
      std::ranges::find(settings->items, merged.Item()->Id(), &BubbleItemSettings::itemId);
  const EntryRef free = finder_.GetNextAvailableEntry(merged);
  // An item without an entry in the settings gets no bubble, and no draw is spent on it.
  if (chances == settings->items.end() || !free) return nullptr;
  const std::optional<int> itemId = ChooseItem(*chances, general);
  if (!itemId) return nullptr;
  if (!generator_.CanGenerateItem(*itemId)) {
    LogError("Item {} cannot come in a bubble: it is not in the catalog.", *itemId);
    return nullptr;
  }

  // Compared by id, so a copy that happens to be the random item is sold on the random item's
  // terms.
  const bool isRandomItem = itemId == general.randomItem;
  const BubbleItemData offer = {
      .startTime = clock_.UtcNow(),
      .costType = isRandomItem ? general.randomItemCostType : chances->costType,
      .cost = isRandomItem ? general.randomItemCostPrice : chances->costPrice,
      .duration = static_cast<float>(general.expireTime)};
  BoardItemGenerator::NewItem bubble = generator_.GenerateBubbleItem(*itemId, offer);
  // The cell may be gone once the item has been made.
  if (!free) return nullptr;
  free->SetItem(std::move(bubble));
  ItemEvents::BubbleSpawn(analytics_, *itemId);
  // Told only after placing, so a failed attempt does not count.
  ration_.ItemCreated();
  return free.Get();
}

std::optional<int> BubbleSpawner::ChooseItem(const BubbleItemSettings& chances,
                                             const BubbleGeneralSettings& general) const {
  // One draw serves both copy tests, so help raises the chance to the product and adds nothing on
  // top. With a chance of 0.05 and a multiplier of 2, a draw of 0.08 is a copy only if it helps an
  // order.
  const float draw = random_.Value();
  if (draw <= chances.duplicateChance) return chances.itemId;
  const float helpfulChance = chances.duplicateChance * general.smartSystemMultiplier;
  if (draw <= helpfulChance && HelpsAnOrder(chances.itemId)) return chances.itemId;
  if (random_.Value() <= chances.randomItemChance) return general.randomItem;
  return {};
}

bool BubbleSpawner::HelpsAnOrder(int itemId) const {
  const OrderedSet<int> missing = orders_.GetIncompleteActiveOrderItemIds();
  // For item 7, an order that lacks 7 or 8 counts.
  return missing.Contains(itemId) || missing.Contains(itemId + 1);
}
