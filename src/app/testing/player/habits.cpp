#include "app/testing/player/habits.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <map>

#include "app/testing/player/simulated_player.h"
#include "app/testing/story_moves.h"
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
#include "orders/special/special_order_manager_model.h"
#include "orders/special/special_orders_notifier_model.h"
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

// False when it has changed nothing, so that he goes on to his next habit.
bool UseItem(SimulatedPlayer& player, const BoardEntryModel& cell) {
  const std::vector<int> before = player.hand.Ids();
  player.hand.Use(cell.Position());
  player.hand.Settle();
  return player.hand.Ids() != before;
}

bool SkipStory(SimulatedPlayer& player) {
  StoryMoves story(player.game);
  if (!story.IsBusy()) return false;
  story.SkipActs();
  return true;
}

bool OpenSpecialOrder(SimulatedPlayer& player) {
  const auto waiting = player.game.Get<SpecialOrderManagerModel>().PendingSpecialOrderId();
  if (waiting) player.game.Get<SpecialOrdersNotifierModel>().NotifyButtonClick(*waiting);
  return waiting.has_value();
}

bool PayQuest(SimulatedPlayer& player) {
  auto& quests = player.game.Get<IQuestManagerModel>();
  if (!quests.IsCurrentQuestRewardAvailable()) return false;
  quests.CompleteActiveQuest();
  player.game.journey.Frames();
  return true;
}

bool DeliverOrder(SimulatedPlayer& player) {
  auto& orders = player.game.Get<IOrderManagerModel>();
  return std::ranges::any_of(orders.ActiveOrders(),
                             [&](const OrderPtr& order) { return orders.CompleteOrder(*order); });
}

// One in a cobweb first, for that costs only one item of his own.
const BoardEntryModel* FindTwin(SimulatedPlayer& player, const BoardItemModel& item) {
  const int spare = SpareCount(player, item.Id());
  const BoardEntryModel* found = nullptr;
  for (const BoardEntryModel& cell : player.game.Get<BoardGrid>()) {
    const BoardItemModel* twin = cell.Item();
    if (!twin || twin == &item || twin->Id() != item.Id() || !twin->CanMerge()) continue;
    if (twin->IsLocked() && !twin->IsHidden() && spare >= 1) return &cell;
    if (twin->IsFree() && spare >= 2) found = &cell;
  }
  return found;
}

bool MergeSpareItems(SimulatedPlayer& player) {
  for (const BoardEntryModel* from : FreeItemsOf(player)) {
    const BoardItemModel& item = *from->Item();
    if (!item.IsMergeable() || !item.CanMerge()) continue;
    const BoardEntryModel* to = FindTwin(player, item);
    if (!to) continue;
    const int merged = item.Id();
    player.hand.Drag(from->Position(), to->Position());
    player.hand.Settle();
    return player.hand.IdAt(to->Position()) != merged;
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

bool AreNeighbours(Vec2Int a, Vec2Int b) {
  return a != b && std::abs(a.x - b.x) <= 1 && std::abs(a.y - b.y) <= 1;
}

// A hen lays only beside herself.
bool MakeRoomForHen(SimulatedPlayer& player) {
  const std::vector<BoardEntryModel*> items = FreeItemsOf(player);
  for (const BoardEntryModel* hen : items) {
    if (!hen->Item()->IsAutoSource() || !SourceOf(*hen->Item())->HasChargesAvailable()) continue;
    const auto inTheWay = std::ranges::find_if(
        items, [&](const auto* cell) { return AreNeighbours(cell->Position(), hen->Position()); });
    if (inTheWay == items.end()) continue;
    for (const BoardEntryModel& empty : player.game.Get<BoardGrid>()) {
      if (empty.HasItem() || AreNeighbours(empty.Position(), hen->Position())) continue;
      const int charges = SourceOf(*hen->Item())->CurrentItemCharges();
      player.hand.Drag((*inTheWay)->Position(), empty.Position());
      player.hand.Settle();
      return SourceOf(*hen->Item())->CurrentItemCharges() < charges;
    }
  }
  return false;
}

int ValueOfSmallerOnes(SimulatedPlayer& player, int itemId) {
  int value = 0;
  for (const BoardEntryModel* cell : FreeItemsOf(player)) {
    const int id = cell->Item()->Id();
    const bool isSameFamily = ItemNumbers::GetItemFamily(id) == ItemNumbers::GetItemFamily(itemId);
    if (isSameFamily && id < itemId) value += ItemNumbers::GetItemValue(id);
  }
  return value;
}

// For each family, what is missing of the nearest order that wants it, in items of level 1.
std::map<int, int> DistanceOfFamilies(SimulatedPlayer& player) {
  std::map<int, int> distances;
  for (const OrderPtr& order : player.game.Get<IOrderManagerModel>().ActiveOrders()) {
    const OrderedMap<int, int> missing = order->MissingItems();
    int distance = 0;
    for (const auto& [id, count] : missing) {
      distance +=
          std::max(1, count * ItemNumbers::GetItemValue(id) - ValueOfSmallerOnes(player, id));
    }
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
    if (nearest == std::numeric_limits<int>::max()) continue;
    ranked.emplace(std::pair(nearest, -cell->Item()->Level()), cell);
  }
  return !ranked.empty() && UseItem(player, *ranked.begin()->second);
}

bool SellWhenFull(SimulatedPlayer& player) {
  if (EmptyCellsOf(player) > 0) return false;
  std::multimap<int, Vec2Int> byLevel;  // helpers, for which he has no use, before all else
  for (const BoardEntryModel* cell : FreeItemsOf(player)) {
    const BoardItemModel& item = *cell->Item();
    if (IsSourceType(item.ItemType()) || SpareCount(player, item.Id()) < 1) continue;
    byLevel.emplace(item.ItemType() == BoardItemType::UtilityItem ? 0 : item.Level(),
                    cell->Position());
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
    {.name = "watch", .seconds = 12, .tryIt = SkipStory},
    {.name = "special", .seconds = 2, .tryIt = OpenSpecialOrder},
    {.name = "pay", .seconds = 4, .tryIt = PayQuest},
    {.name = "deliver", .seconds = 3, .tryIt = DeliverOrder},
    {.name = "merge", .seconds = 1.5, .tryIt = MergeSpareItems},
    {.name = "collect", .seconds = 1, .tryIt = CollectRewardItem},
    {.name = "unpack", .seconds = 1.5, .tryIt = UnpackRewardBox},
    {.name = "unlock", .seconds = 2, .tryIt = UnlockLuggage},
    {.name = "make room", .seconds = 1.5, .tryIt = MakeRoomForHen},
    {.name = "tap free", .seconds = 1, .tryIt = TapWhatIsFree},
    {.name = "tap", .seconds = 1, .tryIt = TapGenerator},
    {.name = "sell", .seconds = 3, .tryIt = SellWhenFull},
};

}  // namespace

std::span<const Habit> PlayerHabits() { return kHabits; }
