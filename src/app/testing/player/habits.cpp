#include "app/testing/player/habits.h"

#include <algorithm>
#include <limits>
#include <map>

#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "catalog/board_item_settings.h"
#include "economy/energy/energy.h"
#include "items/chests/chest_model.h"
#include "items/generators/manual_source_item_model.h"
#include "options/game_global_settings.h"
#include "orders/order_manager_model.h"
#include "quests/quest_manager_model.h"

namespace {

using ItemNumbers = GameGlobalSettings::ItemSettings;

int EmptyCellsOf(SimulatedPlayer& player) {
  return static_cast<int>(std::ranges::count(player.hand.Ids(), 0));
}

std::vector<BoardEntryModel*> FreeItemsOf(SimulatedPlayer& player) {
  std::vector<BoardEntryModel*> cells;
  for (BoardEntryModel& cell : player.game.Get<BoardGrid>()) {
    if (cell.HasItem() && cell.Item()->IsFree()) cells.push_back(&cell);
  }
  return cells;
}

// How many he has of an item beyond those that orders ask for.
int SpareCount(SimulatedPlayer& player, int itemId) {
  auto spare = static_cast<int>(player.hand.FreeCellsWith(itemId).size());
  for (const OrderPtr& order : player.game.Get<IOrderManagerModel>().ActiveOrders()) {
    spare -= static_cast<int>(std::ranges::count(order->ItemObjectives(), itemId));
  }
  return spare;
}

// He sees that it has worked, or does not try again.
bool UseItem(SimulatedPlayer& player, const BoardEntryModel& cell) {
  const std::vector<int> before = player.hand.Ids();
  player.hand.Use(cell.Position());
  player.hand.Settle();
  return player.hand.Ids() != before;
}

bool PayQuest(SimulatedPlayer& player) {
  auto& quests = player.game.Get<IQuestManagerModel>();
  if (!quests.IsCurrentQuestRewardAvailable()) return false;
  quests.CompleteActiveQuest();
  return true;
}

bool DeliverOrder(SimulatedPlayer& player) {
  auto& orders = player.game.Get<IOrderManagerModel>();
  return std::ranges::any_of(orders.ActiveOrders(),
                             [&](const OrderPtr& order) { return orders.CompleteOrder(*order); });
}

// Onto a twin in a cobweb first, for that costs only one.
bool MergeSpareItems(SimulatedPlayer& player) {
  for (const bool isInCobweb : {true, false}) {
    for (const BoardEntryModel* from : FreeItemsOf(player)) {
      const BoardItemModel& item = *from->Item();
      if (!item.IsMergeable() || !item.CanMerge()) continue;
      for (const BoardEntryModel& to : player.game.Get<BoardGrid>()) {
        const BoardItemModel* twin = to.Item();
        if (!twin || twin == &item || twin->Id() != item.Id() || !twin->CanMerge()) continue;
        if (twin->IsHidden() || twin->IsBubble() || twin->IsLocked() != isInCobweb) continue;
        if (SpareCount(player, item.Id()) < (isInCobweb ? 1 : 2)) break;
        const int merged = item.Id();
        player.hand.Drag(from->Position(), to.Position());
        player.hand.Settle();
        return player.hand.IdAt(to.Position()) != merged;
      }
    }
  }
  return false;
}

bool CollectRewardItem(SimulatedPlayer& player) {
  for (const BoardEntryModel* cell : FreeItemsOf(player)) {
    const auto& collectible = cell->Item()->Settings().collectible;
    if (collectible && collectible->reward) return UseItem(player, *cell);
  }
  return false;
}

bool UnpackRewardBox(SimulatedPlayer& player) {
  auto& box = player.game.Get<RewardInventoryModel>();
  if (!box.HasItems() || EmptyCellsOf(player) < 3 || !box.ForceRemove()) return false;
  player.hand.Settle();
  return true;
}

// Luggage that is open, rods, the piñata.
bool TapWhatIsFree(SimulatedPlayer& player) {
  if (EmptyCellsOf(player) < 3) return false;
  for (const BoardEntryModel* cell : FreeItemsOf(player)) {
    const auto* source = cell->Item()->Part<ManualSourceItemModel>();
    const auto* lock = cell->Item()->Part<ChestModel>();
    if (!source || source->SpendsEnergy() || (lock && !lock->IsOpen())) continue;
    if (source->HasChargesAvailable()) return UseItem(player, *cell);
  }
  return false;
}

bool UnlockLuggage(SimulatedPlayer& player) {
  ChestModel* locked = nullptr;
  for (const BoardEntryModel* cell : FreeItemsOf(player)) {
    ChestModel* lock = cell->Item()->Part<ChestModel>();
    if (lock && lock->IsOpening()) return false;  // one at a time
    if (lock && !lock->IsOpen()) locked = lock;
  }
  if (locked) locked->Open();
  return locked != nullptr;
}

// For each family, what is missing of the nearest order that wants it, in items of level 1.
std::map<int, int> DistanceOfFamilies(SimulatedPlayer& player) {
  std::map<int, int> distances;
  for (const OrderPtr& order : player.game.Get<IOrderManagerModel>().ActiveOrders()) {
    const OrderedMap<int, int> missing = order->MissingItems();
    int distance = 0;
    for (const auto& [id, count] : missing) distance += count * ItemNumbers::GetItemValue(id);
    for (const auto& [id, count] : missing) {
      int& nearest = distances.try_emplace(ItemNumbers::GetItemFamily(id), distance).first->second;
      nearest = std::min(nearest, distance);
    }
  }
  return distances;
}

// The best of those that serve the order which is nearest to done.
bool TapGenerator(SimulatedPlayer& player) {
  if (player.game.Get<IEnergyModel>().CurrentEnergy() == 0 || EmptyCellsOf(player) == 0) {
    return false;
  }
  const std::map<int, int> distances = DistanceOfFamilies(player);
  std::map<std::pair<int, int>, const BoardEntryModel*> ranked;
  for (const BoardEntryModel* cell : FreeItemsOf(player)) {
    const auto* source = cell->Item()->Part<ManualSourceItemModel>();
    if (!source || !source->SpendsEnergy() || !source->HasChargesAvailable()) continue;
    int nearest = std::numeric_limits<int>::max();
    for (const auto& drop : cell->Item()->Settings().manualSource->droppableItems) {
      const auto distance = distances.find(ItemNumbers::GetItemFamily(drop.dropId));
      if (distance != distances.end()) nearest = std::min(nearest, distance->second);
    }
    ranked.emplace(std::pair(nearest, -cell->Item()->Level()), cell);
  }
  return !ranked.empty() && UseItem(player, *ranked.begin()->second);
}

bool SellWhenFull(SimulatedPlayer& player) {
  if (EmptyCellsOf(player) > 0) return false;
  std::multimap<int, Vec2Int> byLevel;
  for (const BoardEntryModel* cell : FreeItemsOf(player)) {
    const BoardItemModel& item = *cell->Item();
    if (IsSourceType(item.ItemType()) || SpareCount(player, item.Id()) < 1) continue;
    byLevel.emplace(item.Level(), cell->Position());
  }
  for (const auto& [level, cell] : byLevel) {
    if (player.game.Get<ItemSelectionModel>().SelectedEntry() != &player.hand.At(cell)) {
      player.hand.Tap(cell);
    }
    if (player.game.Get<ItemSaleManagerModel>().Sell()) return true;
  }
  return false;
}

constexpr Habit kHabits[] = {
    {.name = "pay", .seconds = 15, .tryIt = PayQuest},
    {.name = "deliver", .seconds = 3, .tryIt = DeliverOrder},
    {.name = "merge", .seconds = 1.5, .tryIt = MergeSpareItems},
    {.name = "collect", .seconds = 1, .tryIt = CollectRewardItem},
    {.name = "unpack", .seconds = 1.5, .tryIt = UnpackRewardBox},
    {.name = "unlock", .seconds = 2, .tryIt = UnlockLuggage},
    {.name = "tap free", .seconds = 1, .tryIt = TapWhatIsFree},
    {.name = "tap", .seconds = 1, .tryIt = TapGenerator},
    {.name = "sell", .seconds = 3, .tryIt = SellWhenFull},
};

}  // namespace

std::span<const Habit> PlayerHabits() { return kHabits; }
