#pragma once

#include <map>
#include <optional>

#include "base/coroutine_runner.h"
#include "ui/priority_trigger_manager.h"

// All live events share one turn in the popup queue. While it lasts their windows open one after
// another, that of the lowest uid first.
class LiveOpsPriorityTriggerManager {
 public:
  LiveOpsPriorityTriggerManager(IPriorityTriggerManager& queue, ICoroutineRunner& runner);

  // Its turn comes at the end of the frame at the earliest. An event has one place: a second
  // trigger takes that of the first.
  void RegisterTrigger(int eventId, IPriorityTrigger& trigger);

 private:
  struct Entry {
    IPriorityTrigger* trigger;  // leaves when it dies
    Subscription finished;
  };

  void HandleFinished(int eventId);
  static Routine StartAtEndOfFrame(LiveOpsPriorityTriggerManager& self);
  void StartNext();

  IPriorityTriggerManager& queue_;
  std::map<int, Entry> waiting_;  // with the one that plays
  std::optional<int> currentPlaying_;
  PriorityTurn turn_;  // of the popup queue, while it is the events'
  UniqueCoroutine start_;
  PriorityTrigger trigger_{PriorityTriggerType::LiveOps};
  Subscription turns_;
};
