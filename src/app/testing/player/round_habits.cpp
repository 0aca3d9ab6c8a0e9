/*
 * Plays the daily round: delivering orders, merging, collecting gifts, looking at events and
 * tapping generators. Each habit returns one gesture, or none if it does not apply, and keeps
 * nothing for the next call. The careful player's choice of generator takes the most work: what
 * active orders lack becomes a distance for each item family, rods inherit the distance of what
 * they catch, and generators are compared by the families they drop.
 */
#include <algorithm>
#include <cstdlib>
#include <limits>
#include <map>

#include "app/testing/player/board_habits.h"
#include "app/testing/player/board_sight.h"
#include "board/cells/board_entry_model.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/energy/energy.h"
#include "events/dash/dash_event_model.h"
#include "items/chests/chest_model.h"
#include "items/generators/manual_source_item_model.h"
#include "liveops/kinds/race/race_interaction.h"
#include "liveops/live_ops_manager_model.h"
#include "options/game_global_settings.h"
#include "orders/order_manager_model.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_view.h"
#include "orders/view/special_orders_button.h"
#include "quests/quest_manager.h"
#include "quests/view/buttons/open_quests_button.h"
#include "toolkit/random_items.h"

namespace habits {
namespace {

using Cell = BoardSight::Cell;
using ItemNumbers = GameGlobalSettings::ItemSettings;

constexpr int kRoomForExtras = 3;  // below it he leaves gifts and eggs where they are
// Larger than any real distance, so a generator that serves no order comes last but can still be
// chosen when there is no better one.
constexpr int kFarFromAnyOrder = std::numeric_limits<int>::max();

bool CanPayForATap(const PlayerMind& he) {
  const IEnergyModel& energy = he.See<IEnergyModel>();
  return energy.CurrentEnergy() > 0 || energy.IsInfiniteEnergyActive();
}

// Null unless a tap on it gives something.
const ManualSourceItemModel* ReadySourceOf(const BoardItemModel& item) {
  const auto* source = item.Part<ManualSourceItemModel>();
  const auto* lock = item.Part<ChestModel>();
  // A source inside a locked chest has charges but gives nothing until the chest is open.
  return source && source->HasChargesAvailable() && (!lock || lock->IsOpen()) ? source : nullptr;
}

bool IsReadyGenerator(const BoardItemModel& item) {
  // Spending energy is what sets a generator apart from luggage or rods, which are tapped for
  // free.
  return ReadySourceOf(item) && ReadySourceOf(item)->SpendsEnergy();
}

int EmptyCellsAround(const BoardSight& board, Cell middle) {
  return static_cast<int>(std::ranges::count_if(board.empty, [&](Cell cell) {
    const Vec2Int a = cell->Position(), b = middle->Position();
    // Up to eight neighbours, diagonals included. The cell itself is left out, since it may be
    // empty too when a new place is being weighed.
    return a != b && std::abs(a.x - b.x) <= 1 && std::abs(a.y - b.y) <= 1;
  }));
}

int ValueOfSmallerOnes(const BoardSight& board, int itemId) {
  int value = 0;
  for (const Cell cell : board.own) {
    const int id = cell->Item()->Id();
    const bool isSameFamily = ItemNumbers::GetItemFamily(id) == ItemNumbers::GetItemFamily(itemId);
    // Within a family a lower id is taken as a smaller item, which can be merged towards the
    // wanted one. Equal or higher ids add nothing.
    if (isSameFamily && id < itemId) value += ItemNumbers::GetItemValue(id);
  }
  return value;
}

// Who wants what rods catch needs rods first.
void AddRods(const PlayerMind& he, std::map<int, int>& distances) {
  for (const auto& [id, item] : he.See<IBoardItemSettingsProvider>().Items()) {
    if (item->itemType != BoardItemType::IntermediateSource || !item->manualSource) continue;
    for (const auto& catchOfIt : item->manualSource->droppableItems) {
      const auto wanted = distances.find(ItemNumbers::GetItemFamily(catchOfIt.dropId));
      if (wanted == distances.end()) continue;
      // A family that already has a distance keeps it, so an order asking for the rods themselves
      // is not overwritten.
      distances.try_emplace(ItemNumbers::GetItemFamily(id), wanted->second);
    }
  }
}

// For each family, what is missing of the nearest order that wants it, in items of level 1.
std::map<int, int> DistanceOfFamilies(const PlayerMind& he, const BoardSight& board) {
  std::map<int, int> distances;
  for (const OrderPtr& order : he.See<IOrderManagerModel>().ActiveOrders()) {
    if (order->IsDelivered()) continue;
    const OrderedMap<int, int> missing = order->MissingItems();
    int distance = 0;
    for (const auto& [id, count] : missing) {
      // Two missing items worth 8 each, with smaller ones worth 5 on the board, leave 2 * 8 - 5 =
      // 11. Were the smaller ones worth 20, the result would be -4, so it is raised to 1: an item
      // that is missing still costs something.
      distance +=
          std::max(1, count * ItemNumbers::GetItemValue(id) - ValueOfSmallerOnes(board, id));
    }
    for (const auto& [id, count] : missing) {
      // Every missing family gets the distance of the whole order, not just its own share, so that
      // he finishes one order before he starts on another. If two orders want a family at 11 and
      // 4, it keeps 4.
      int& nearest = distances.try_emplace(ItemNumbers::GetItemFamily(id), distance).first->second;
      nearest = std::min(nearest, distance);
    }
  }
  AddRods(he, distances);
  return distances;
}

int DistanceOf(const BoardItemModel& generator, const std::map<int, int>& distances) {
  int nearest = kFarFromAnyOrder;
  // Needs an item with a manual source; the callers pass only ready generators, which have one.
  for (const auto& drop : generator.Settings().manualSource->droppableItems) {
    const auto distance = distances.find(ItemNumbers::GetItemFamily(drop.dropId));
    if (distance != distances.end()) nearest = std::min(nearest, distance->second);
  }
  return nearest;
}

// The best of those that serve the order which is nearest to done.
Cell MostUsefulOf(const std::vector<Cell>& generators, const std::map<int, int>& distances) {
  // The list must not be empty, as the result is dereferenced. The level is negated so that the
  // higher one wins a tie: at distance 11, level 5 comes before level 3, but a level 1 at distance
  // 4 comes before both.
  return *std::ranges::min_element(generators, {}, [&](Cell cell) {
    return std::pair(DistanceOf(*cell->Item(), distances), -cell->Item()->Level());
  });
}

}  // namespace

Intent OpenQuest(PlayerMind& he, const BoardSight& board) {
  if (!he.See<IQuestManagerModel>().IsCurrentQuestRewardAvailable()) return {};
  return he.Tap(he.See<OrderManagerView>().QuestsButton().GetObject());
}

Intent AskForSpecialOrder(PlayerMind& he, const BoardSight& board) {
  return he.Tap(he.See<OrderManagerView>().SpecialButton().GetObject());
}

Intent Deliver(PlayerMind& he, const BoardSight& board) {
  for (const OrderView* card : he.See<OrderManagerView>().GetActiveOrderViews()) {
    // The first card whose button can be reached; the others wait for later calls.
    if (const Intent tap = he.Tap(card->CompleteButton())) return tap;
  }
  return {};
}

// A careless player drums on one generator after another, and merges only when he must.
Intent TapOn(PlayerMind& he, const BoardSight& board) {
  constexpr int kTapsOnEach = 8;  // on average
  if (he.kind.isCareful || he.Lesson() || !CanPayForATap(he) || board.Room() == 0) return {};
  const Cell cell = he.See<ItemSelectionModel>().SelectedEntry();
  // The selection may be nothing, or a cell that is not his. Looking for it among his own comes
  // first, because only those are sure to hold an item.
  const bool isHis = std::ranges::count(board.own, cell) > 0;
  if (!isHis || !IsReadyGenerator(*cell->Item())) return {};
  // He stays with the selected generator until the draw is 0; then TapGenerator picks one at
  // random, which may be the same again.
  return he.whim.Range(0, kTapsOnEach) > 0 ? board.Tap(cell) : TapGenerator(he, board);
}

Intent Merge(PlayerMind& he, const BoardSight& board) {
  for (const Cell cell : board.own) {
    if (!cell->Item()->CanMerge()) continue;
    // The first pair in the order of his cells is merged, whatever its level and whether or not an
    // order wants it.
    if (const Cell twin = board.TwinFor(cell->Item()->Id(), cell)) return board.Drag(cell, twin);
  }
  return {};
}

// Two that are merged pay more than both, so a careful player lets them lie while he is busy.
Intent Collect(PlayerMind& he, const BoardSight& board) {
  // With no energy or fewer than three free cells he stops waiting and takes gifts of every level.
  const bool canWait = he.kind.isCareful && CanPayForATap(he) && board.Room() >= kRoomForExtras;
  const Cell cell = board.First([&](const BoardItemModel& item) {
    const auto& gift = item.Settings().collectible;
    const bool isGift = item.Settings().liveOpsCollectible ||
                        (gift && (gift->reward || gift->dashEventCollectible.value_or(false)));
    // At the highest level no merge is left to wait for, so it is taken at once.
    return isGift && (!canWait || item.IsMaxLevel());
  });
  return cell ? board.Tap(cell) : Intent();
}

Intent TakeCloverReward(PlayerMind& he, const BoardSight&) {
  return he.See<DashEventModel>().CanTakeCurrentReward()
             ? he.Press("DashEventUniqueOrderView/completeButton")
             : Intent();
}

// What the badges beside the orders have to say: a race is decided, or steps of the ladder wait.
Intent LookAtEventNews(PlayerMind& he, const BoardSight&) {
  // The complete button only shows that steps are waiting; what he presses is the badge itself. If
  // that is out of reach, he does not go on to the races in this call.
  if (he.Find("AlternativeLiveOpsPointsProgressionBadgeUIView/completeButton")) {
    return he.Press("AlternativeLiveOpsPointsProgressionBadgeUIView/button");
  }
  const auto isDecided = [](LiveOpsModel* event) {
    // Events of other kinds give null here and are passed over.
    const auto* race = dynamic_cast<LiveOpsZidezadeClashInteractionModel*>(&event->Interaction());
    return race && race->IsRoundComplete();
  };
  return std::ranges::any_of(he.See<LiveOpsManagerModel>().RunningLiveOps(), isDecided)
             ? he.Press("AlternativeLiveOpsNotificationBadgeUIView/button")
             : Intent();
}

Intent UnpackRewardBox(PlayerMind& he, const BoardSight& board) {
  // Unpacking puts things on the board, so he leaves a few cells free for it.
  if (!he.See<RewardInventoryModel>().HasItems() || board.Room() < kRoomForExtras) return {};
  return he.Press("rewardBox");
}

// A hen lays only beside herself.
Intent MoveHen(PlayerMind& he, const BoardSight& board) {
  const Cell hen = board.First([](const BoardItemModel& item) {
    return item.IsAutoSource() && SourceOf(item)->HasChargesAvailable();
  });
  // One empty neighbour is enough for her to stay. The test for room also makes sure that there
  // are empty cells to choose from below.
  if (!hen || board.Room() < kRoomForExtras || EmptyCellsAround(board, hen) > 0) return {};
  const auto roomAround = [&](Cell cell) { return EmptyCellsAround(board, cell); };
  const Cell nest = *std::ranges::max_element(board.empty, {}, roomAround);
  // If even the best place has no empty neighbour, moving her would gain nothing.
  return roomAround(nest) > 0 ? board.Drag(hen, nest) : Intent();
}

// Luggage that is open, rods, the piñata.
Intent TapWhatIsFree(PlayerMind& he, const BoardSight& board) {
  const Cell cell = board.First(
      [](const BoardItemModel& item) { return ReadySourceOf(item) && !IsReadyGenerator(item); });
  // Energy is not asked about, since these sources spend none; only the room for what comes out
  // matters.
  return cell && board.Room() >= kRoomForExtras ? board.Tap(cell) : Intent();
}

Intent TapGenerator(PlayerMind& he, const BoardSight& board) {
  std::vector<Cell> generators = board.own;
  std::erase_if(generators, [](Cell cell) { return !IsReadyGenerator(*cell->Item()); });
  // Tested before either choice, as both need at least one generator.
  if (generators.empty() || !CanPayForATap(he) || board.Room() == 0) return {};
  if (!he.kind.isCareful) return board.Tap(Random(generators, he.whim));
  // Distances are worked out again for each tap, because the last one may have brought something
  // an order was missing.
  return board.Tap(MostUsefulOf(generators, DistanceOfFamilies(he, board)));
}

// Nobody counts his taps: he learns from the game that the bar is empty.
Intent TapWithoutEnergy(PlayerMind& he, const BoardSight& board) {
  const Cell cell = board.First(IsReadyGenerator);
  // The reverse of TapGenerator's condition on energy, so the two never both want a tap. The board
  // still needs a free cell, so that it is the energy that stops him and not the lack of room.
  return cell && !CanPayForATap(he) && board.Room() > 0 ? board.Tap(cell) : Intent();
}

Intent CloseBoard(PlayerMind& he, const BoardSight& board) {
  // During a lesson he stays on the board, whatever else there is to do.
  return he.Lesson() ? Intent() : he.Press("openBoard");
}

}  // namespace habits
