/*
 * Watches the board of one event and asks for its next move at the right moments. It makes no
 * moves itself: the evaluator and the rows are held here only to be passed to the helper that
 * Start creates.
 */
#pragma once

#include "base/event.h"

class BoardRows;
class EventBoards;
class IBoardChangeModel;
class IObstacleItemManagerModel;
class LiveOpsBoardScrollingManagerModel;
class LiveOpsNewBoardScrollingEvaluator;
class LockedRegionManagerModel;
class RewardInventoryModel;
struct LiveOpsGeneralSettings;
struct LiveOpsNewBoardParticipationData;
struct LiveOpsNewBoardParticipationSettings;

// Moves an event's board on as soon as whatever held it back is gone.
class EventBoardScroller {
 public:
  EventBoardScroller(const LiveOpsNewBoardParticipationSettings& settings,
                     LiveOpsNewBoardParticipationData& data, const LiveOpsGeneralSettings& event,
                     const EventBoards& boards, LiveOpsBoardScrollingManagerModel& scrolling,
                     const LiveOpsNewBoardScrollingEvaluator& evaluator, BoardRows& rows,
                     IBoardChangeModel& boardChanges, IObstacleItemManagerModel& obstacles,
                     LockedRegionManagerModel& regions, RewardInventoryModel& rewardBox);

  void Start();
  void Stop();
  // Does nothing unless the board is shown. Forcing skips the trigger of the next step, but not
  // the end of the steps or a move already under way.
  void TryScrolling(bool isForced);

 private:
  const LiveOpsNewBoardParticipationSettings& settings_;
  LiveOpsNewBoardParticipationData& data_;
  const int boardId_;
  const EventBoards& boards_;
  LiveOpsBoardScrollingManagerModel& scrolling_;
  const LiveOpsNewBoardScrollingEvaluator& evaluator_;
  BoardRows& rows_;
  IBoardChangeModel& boardChanges_;
  IObstacleItemManagerModel& obstacles_;
  LockedRegionManagerModel& regions_;
  RewardInventoryModel& rewardBox_;

  // Stays empty when the event has no scrolling settings.
  Subscriptions subscriptions_;
};
