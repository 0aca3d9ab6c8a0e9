/*
 * Leads an obstacle from a tap to its end. TryDamage takes a charge and advances the obstacle,
 * whose event brings DropStages to scatter what the passed stages hold. The obstacle leaves later,
 * when its own OnBroken calls Remove.
 */
#include "items/obstacles/obstacle_item_manager_model.h"

#include "base/log.h"
#include "board/active_board.h"
#include "board/cells/board_grid.h"
#include "board/cells/empty_entry_finder.h"
#include "board/event_boards/resource_manager_model.h"
#include "items/item_dropper.h"
#include "items/obstacles/obstacle_item_model.h"
#include "toolkit/random.h"

ObstacleItemManagerModel::ObstacleItemManagerModel(BoardGrid& grid, const EmptyEntryFinder& finder,
                                                   ItemDropper& dropper, BoardActions& actions,
                                                   ResourceManagerModel& resources,
                                                   const ActiveBoardChangeNotifier& activeBoard,
                                                   IRandomProvider& random)
    : grid_(grid),
      finder_(finder),
      dropper_(dropper),
      actions_(actions),
      resources_(resources),
      activeBoard_(activeBoard),
      random_(random) {}

void ObstacleItemManagerModel::Watch(ObstacleItemModel& obstacle) {
  // Keep leaves the subscriptions with the obstacle, so the reference they capture does not
  // outlive it.
  obstacle.Keep(obstacle.OnStagesAdvanced.Subscribe(
      [this, &obstacle](int previous, int current) { DropStages(obstacle, previous, current); }));
  obstacle.Keep(obstacle.OnBroken.Subscribe([this, &obstacle] { Remove(obstacle); }));
}

bool ObstacleItemManagerModel::TryDamage(BoardItemModel& item) {
  const Ref<ObstacleItemModel> obstacle = item.Part<ObstacleItemModel>();
  if (!obstacle || !obstacle->CanTakeDamage() || !item.IsFree() || item.IsRegionLocked()) {
    return false;
  }
  ResourceInterfaceModel* resource = resources_.RequestInterface(activeBoard_.ActiveBoard());
  // The order matters: whatever can refuse beforehand has done so above, since a spent charge is
  // not given back here. The obstacle is checked again because spending may have made it vanish.
  if (!resource || !resource->Spend(1) || !obstacle || !obstacle->TryDamage(1)) return false;
  OnDamaged.Raise();
  return true;
}

EntryRef ObstacleItemManagerModel::EntryOf(const ObstacleItemModel& obstacle) const {
  BoardEntryModel* entry = grid_.FindItem(obstacle.Item().UniqueId());
  if (!entry) LogError("Obstacle entry not found in board.");
  return entry;
}

// They look for room from the first cell of the board, where the attic is empty.
void ObstacleItemManagerModel::DropStages(const ObstacleItemModel& obstacle, int previousStage,
                                          int currentStage) {
  const EntryRef origin = EntryOf(obstacle);
  EntryList filled;
  for (const DroppableItemSettings& drop : obstacle.GetDrops(previousStage, currentStage)) {
    // At a dropRate of 0.25 a draw of 0.2 drops and one of 0.3 does not. The origin is checked
    // each time, as an earlier drop may have ended its board.
    if (!origin || random_.Value() > drop.dropRate) continue;
    // Searched anew for each drop, because the one before may have filled the last cell found.
    const EntryRef free = finder_.GetNextAvailableEntry();
    if (!dropper_.DropOrKeep(drop.dropId, origin, free, RewardSource::Obstacle)) continue;
    filled.push_back(free.Get());
    OnEntryGenerated.Raise({origin, free});
  }
  // One announcement covers all the drops, and it is made even if none landed on the board.
  if (origin) actions_.EntriesGenerated(filled);
}

void ObstacleItemManagerModel::Remove(const ObstacleItemModel& obstacle) {
  const EntryRef entry = EntryOf(obstacle);
  if (!entry) return;
  // The obstacle may be gone after this, so only the cell is used from here on.
  entry->ClearItem();
  actions_.ObstacleDestroyed(*entry);
  OnBroken.Raise();
}
