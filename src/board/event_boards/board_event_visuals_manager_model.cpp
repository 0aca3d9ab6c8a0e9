/*
 * Maps board ids to headers; Initialize picks the active id and rewires the timer relay to that
 * board's header, if it has one.
 */
#include "board/event_boards/board_event_visuals_manager_model.h"

void BoardEventVisualsManagerModel::SubscribeEvent(int boardId,
                                                   IBoardEventVisualInstanceModel& event) {
  if (!events_[boardId]) events_[boardId] = event;
}

void BoardEventVisualsManagerModel::UnsubscribeEvent(int boardId) {
  if (boardId == activeBoardId_) timer_ = {};
  events_.erase(boardId);
}

void BoardEventVisualsManagerModel::Initialize(int boardId) {
  activeBoardId_ = boardId;
  // Dropped before the lookup, so a board without a header doesn't keep relaying the last board's
  // ticks.
  timer_ = {};
  if (const auto* event = ActiveEvent()) {
    timer_ = event->OnTimerUpdated.Subscribe([this] { OnTimerUpdated.Raise(); });
  }
}

IBoardEventVisualInstanceModel* BoardEventVisualsManagerModel::ActiveEvent() const {
  const auto event = events_.find(activeBoardId_);
  return event == events_.end() ? nullptr : event->second.Get();
}
