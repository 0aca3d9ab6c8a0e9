/*
 * Tries to move an event's board on whenever something that could hold it back has changed. Start
 * registers a scrolling helper for the board and ties four kinds of change to TryScrolling. That
 * only checks that the board is shown and passes the call on; the helper decides whether a move is
 * due.
 */
#include "liveops/kinds/new_board/event_board_scroller.h"

#include "board/board.h"
#include "board/event_boards/locked_region_manager_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "items/obstacles/obstacle_item_manager_model.h"
#include "liveops/kinds/new_board/event_boards.h"
#include "liveops/kinds/new_board/new_board_participation.h"

EventBoardScroller::EventBoardScroller(
    const LiveOpsNewBoardParticipationSettings& settings, LiveOpsNewBoardParticipationData& data,
    const LiveOpsGeneralSettings& event, const EventBoards& boards,
    LiveOpsBoardScrollingManagerModel& scrolling,
    const LiveOpsNewBoardScrollingEvaluator& evaluator, BoardRows& rows,
    IBoardChangeModel& boardChanges, IObstacleItemManagerModel& obstacles,
    LockedRegionManagerModel& regions, RewardInventoryModel& rewardBox)
    : settings_(settings),
      data_(data),
      boardId_(event.visualsId),
      boards_(boards),
      scrolling_(scrolling),
      evaluator_(evaluator),
      rows_(rows),
      boardChanges_(boardChanges),
      obstacles_(obstacles),
      regions_(regions),
      rewardBox_(rewardBox) {}

void EventBoardScroller::Start() {
  // An event without scrolling settings registers no helper, and TryScrolling then finds none to
  // call.
  if (!settings_.scrollingCatalogSettings) return;
  scrolling_.CreateBoardScrolling(
      boardId_, std::make_unique<LiveOpsBoardScrollingHelperModel>(
                    boardId_, data_.boardScrollingData, *settings_.scrollingCatalogSettings,
                    evaluator_, rows_));
  subscriptions_ += obstacles_.OnBroken.Subscribe([this] { TryScrolling(false); });
  subscriptions_ += regions_.OnRegionUnlockFinished.Subscribe([this](int) { TryScrolling(false); });
  subscriptions_ += boardChanges_.OnBoardChanged.Subscribe([this] { TryScrolling(false); });
  subscriptions_ += rewardBox_.OnInventoryChanged.Subscribe([this] { TryScrolling(false); });
}

void EventBoardScroller::Stop() {
  // First, so that no change asks for a move while the helper is being removed.
  subscriptions_.Cancel();
  scrolling_.RemoveBoardScrolling(boardId_);
}

void EventBoardScroller::TryScrolling(bool isForced) {
  // The rows moved are those of the loaded board, so with another one on show the wrong items
  // would shift.
  if (!boards_.IsShown(boardId_)) return;
  // The manager hands out the interface, which has no TryScrolling. A null result stays null
  // through the cast.
  if (auto* scroller = dynamic_cast<LiveOpsBoardScrollingHelperModel*>(
          scrolling_.RequestBoardScrolling(boardId_))) {
    scroller->TryScrolling(isForced);
  }
}
