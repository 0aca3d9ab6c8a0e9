/*
 * Decides what the simulated player does about a board event: when to go up to its board, what to
 * tap there and when to leave. Each habit reads the models through PlayerMind, checks its
 * conditions and returns one gesture or press, or an empty Intent if there is nothing to do. None
 * of them changes a model itself. They share the board's free room as a limit, so that new toys
 * find a place.
 */
#include <algorithm>

#include "app/testing/player/board_habits.h"
#include "app/testing/player/board_sight.h"
#include "app/testing/player/screen_habits.h"
#include "board/cells/board_entry_model.h"
#include "board/cells/board_grid.h"
#include "board/event_boards/resource_manager_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "items/event_boards/alternative_source.h"
#include "liveops/kinds/board_event/board_event_interaction.h"
#include "liveops/live_ops_manager_model.h"
#include "liveops/visuals.h"

namespace habits {
namespace {

constexpr int kRoomForToys = 4;  // what the ladder brings at most

// Other events may run at the same time, and one may be listed without being in progress, so both
// status and kind are checked. Null means that there is no board to go up to.
const LiveOpsBoardEventInteractionModel* FindBoardEvent(const PlayerMind& he) {
  for (LiveOpsModel* event : he.See<LiveOpsManagerModel>().RunningLiveOps()) {
    if (event->Status() != LiveOpsInstanceStatus::InProgress) continue;
    if (const auto* found =
            dynamic_cast<const LiveOpsBoardEventInteractionModel*>(&event->Interaction())) {
      return found;
    }
  }
  return nullptr;
}

// A key is told by its reward, a level upgrade of the event, and not by its item id. Each link may
// be absent, so the order of the checks matters.
bool IsKey(const BoardItemModel& item) {
  const auto& gift = item.Settings().collectible;
  return gift && gift->reward && gift->reward->genericLiveOpsReward &&
         gift->reward->genericLiveOpsReward->eventLevelUpgradeReward;
}

}  // namespace

// Once he has tidied up below.
Intent GoUp(PlayerMind& he) {
  const auto* event = FindBoardEvent(he);
  // The event is tested first, since the lines below use it. He also stays down while a lesson or
  // a story is on.
  if (!event || he.IsUpstairs() || he.Lesson() || he.IsStoryOn()) return {};
  const auto* ladder =
      he.See<AlternativeSourceManagerModel>().RequestAlternativeSource(event->VisualsId());
  const bool isNew = he.See<RewardInventoryModel>().CountOnBoard(event->VisualsId()) > 0;
  // Something new in the box is reason enough to go; otherwise the ladder must exist and have a
  // charge.
  if (!isNew && (!ladder || ladder->Charges() == 0)) return {};
  const auto& look = he.See<LiveOpsVisualsDatabase>().GetById(event->VisualsId());
  return he.PressPicture(look.badgeIcon);
}

Intent UseKey(PlayerMind& he, const BoardSight& board) {
  const BoardSight::Cell key = board.First(IsKey);
  return key ? board.Tap(key) : Intent();
}

// A careful player merges photos first.
Intent Keep(PlayerMind& he, const BoardSight& board) {
  const BoardSight::Cell gift = board.First([&](const BoardItemModel& item) {
    // Waiting takes all three: with 5 cells empty a careful player leaves a photo that can still
    // grow, with 4 he taps it. At the highest level there is nothing to wait for.
    const bool canWait = he.kind.isCareful && board.Room() > kRoomForToys && !item.IsMaxLevel();
    return item.Settings().collectible && !canWait;
  });
  return gift ? board.Tap(gift) : Intent();
}

Intent EmptyBoxUpstairs(PlayerMind& he, const BoardSight& board) {
  if (!he.See<RewardInventoryModel>().HasItems() || board.Room() == 0) return {};
  return he.Press("rewardInventoryView/body");
}

// From the top, for then the rows move up.
Intent Sweep(PlayerMind& he, const BoardSight& board) {
  const auto* dusters = he.See<ResourceManagerModel>().ActiveInterface();
  if (!dusters || dusters->Charges() == 0 || board.Room() == 0) return {};
  // Obstacles in a locked region or not yet free are passed over, so a charge is not aimed at
  // them.
  for (const BoardEntryModel& cell : he.See<BoardGrid>()) {
    const BoardItemModel* item = cell.Item();
    if (!item || !item->IsObstacle() || item->IsRegionLocked() || !item->IsFree()) continue;
    return board.Tap(&cell);
  }
  return {};
}

Intent Climb(PlayerMind& he, const BoardSight& board) {
  const auto* ladder = he.See<AlternativeSourceManagerModel>().ActiveSource();
  // Exactly 4 empty cells are enough here, while Keep() stops waiting at 4; so saved photos do not
  // block the ladder.
  if (!ladder || ladder->Charges() == 0 || board.Room() < kRoomForToys) return {};
  return he.Press("alternativeSourceView/button");
}

Intent GoDown(PlayerMind& he, const BoardSight&) { return he.PressFrontmost("closeButton"); }

}  // namespace habits
