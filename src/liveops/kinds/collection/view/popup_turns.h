#pragma once

#include <deque>
#include <functional>

#include "base/coroutine_runner.h"
#include "ui/priority_trigger_manager.h"
#include "ui/view/closeable_ui.h"

// Screens of one sort that share a turn in the popup queue: each is opened when the one before it
// has closed, in whatever way, and the turn ends with the last. Two albums may want the same sort.
class PopupTurns {
 public:
  PopupTurns(PriorityTriggerType type, IPriorityTriggerManager& queue, ICoroutineRunner& runner);

  // `open` opens a screen and answers which.
  void Add(std::function<CloseableUI&()> open);
  bool IsWaiting() const { return !waiting_.empty(); }  // for its turn

 private:
  static Routine AskForTurn(PopupTurns& self);
  void ShowNext();

  IPriorityTriggerManager& queue_;
  std::deque<std::function<CloseableUI&()>> waiting_;
  PriorityTrigger trigger_;
  PriorityTurn turn_;
  UniqueCoroutine asking_;
  Subscription turns_;
  Subscription closing_;
};
