/*
 * Mixes an event's items into what generators drop, turns the collected ones into points, and pays
 * for what is left at the end. Setup registers the item settings, Start listens for collected
 * items and offers the drops, and Stop undoes all three. CleanUp is the final step: it takes the
 * leftovers, stops, and only then earns their worth.
 */
#include "liveops/kinds/vertical_dash/injected_drops_participation.h"

#include <algorithm>
#include <functional>
#include <limits>

#include "board/board.h"
#include "board/changes/board_entry_indexer.h"
#include "catalog/board_item_settings_provider.h"
#include "items/collectibles/collectible_item_manager_model.h"
#include "items/generators/source_item_drop_injector.h"
#include "items/removal/item_remover.h"
#include "options/game_global_settings.h"
#include "toolkit/random.h"

static constexpr int kMainBoard = 0;

// Before the board is loaded, or it would not know what lies there.
void LiveOpsInjectedDropsParticipationModel::Setup() {
  catalog_.SubscribeItemSettings(event_.liveOpsId, settings_.collectibleSettings);
}

void LiveOpsInjectedDropsParticipationModel::Start() {
  collected_ = collectibles_.OnLiveOpsItemCollected.Subscribe(
      [this](const ItemRecord& item) { HandleCollected(*item); });
  drops_.SubscribeInjection(event_.liveOpsId,
                            [this](BoardItemType source) { return TryInjectItemDrop(source); });
}

void LiveOpsInjectedDropsParticipationModel::Stop() {
  drops_.UnsubscribeInjection(event_.liveOpsId);
  collected_.Cancel();
  catalog_.UnsubscribeSettings(event_.liveOpsId);
}

std::optional<int> LiveOpsInjectedDropsParticipationModel::TryInjectItemDrop(BoardItemType source) {
  // The number is drawn before the source is looked at, so a source that isn't listed uses one up
  // too. The comparison is strict, so a rate of 0 lets nothing through.
  const bool isDrawn = random_.Value() < settings_.dropRate;
  if (!isDrawn || !std::ranges::count(settings_.validSourceTypes, source)) return {};
  return settings_.itemId;
}

void LiveOpsInjectedDropsParticipationModel::HandleCollected(const BoardItemSettings& item) {
  // The signal can bring items of other families, which must not earn points here.
  if (!item.liveOpsCollectible || item.CategoryId() != CollectibleFamily()) return;
  points_.Earn(item.liveOpsCollectible->pointsAmount);
  OnEventEngaged.Raise();
}

void LiveOpsInjectedDropsParticipationModel::CleanUp() {
  // A second call returns here, so the leftovers can't be paid twice.
  if (std::exchange(isCleanedUp_, true)) return;
  // Taken before Stop, which withdraws the settings of these very items from the catalog.
  const int points = PointsFor(TakeLeftovers());
  Stop();
  points_.Earn(points);
}

// Those that the player sees fly to their badge.
std::vector<int> LiveOpsInjectedDropsParticipationModel::TakeLeftovers() {
  std::vector<int> family, flown;
  for (const BoardItemSettings& item : settings_.collectibleSettings) family.push_back(item.id);
  if (board_.IsOpen() && catalog_.ActiveBoardId() == kMainBoard) {
    for (const int id : family) {
      const EntryList& found = indexer_.EntriesWithId(id);
      // A copy, since collecting may change the indexer's list during the loop.
      const std::vector<EntryRef> entries(found.begin(), found.end());
      for (const EntryRef& entry : entries) {
        if (!entry) continue;
        collectibles_.FakeCollect(*entry);
        // An emptied entry is noted here, because the remover below can't find its item any more.
        // One that kept its item is left to the remover.
        if (entry && !entry->HasItem()) flown.push_back(id);
      }
    }
  }
  std::vector<int> left = remover_.RemoveItemsFromCategory(CollectibleFamily(), kMainBoard, family);
  left.insert(left.end(), flown.begin(), flown.end());
  return left;
}

int LiveOpsInjectedDropsParticipationModel::PointsFor(const std::vector<int>& itemIds) const {
  const auto valueOf = &GameGlobalSettings::ItemSettings::GetItemValue;
  int64_t value = 0;
  for (const int id : itemIds) value += valueOf(id);

  std::vector<const BoardItemSettings*> byLevel;
  for (const BoardItemSettings& item : settings_.collectibleSettings) {
    if (item.liveOpsCollectible) byLevel.push_back(&item);
  }
  // Highest level first, as when giving change. If the levels are worth 1, 2 and 4 and pay 1, 3
  // and 7 points, a value of 5 makes one item of 4 for 7 points, and the 1 that remains pays 1: 8
  // in all.
  std::ranges::stable_sort(byLevel, std::greater(), &BoardItemSettings::level);
  int64_t points = 0;
  for (const BoardItemSettings* item : byLevel) {
    const int64_t each = valueOf(item->id);
    points += value / each * item->liveOpsCollectible->pointsAmount;
    value %= each;
  }
  // Summed in 64 bits and capped, so a huge sum can't wrap round to a negative one.
  return static_cast<int>(std::min<int64_t>(points, std::numeric_limits<int>::max()));
}
