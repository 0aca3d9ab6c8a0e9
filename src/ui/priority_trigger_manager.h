#pragma once

#include <map>
#include <optional>

#include "base/coroutine_runner.h"
#include "ui/priority_trigger.h"

// The popup queue: of all who want to show something unasked, one at a time has the screen.
class IPriorityTriggerManager {
 public:
  virtual ~IPriorityTriggerManager() = default;

  // Its turn comes at the end of the frame at the earliest. Nothing happens while one of its type
  // waits or has its turn.
  virtual void RegisterTrigger(IPriorityTrigger& trigger) = 0;
  // While it is kept, nobody has his turn who has it not already.
  [[nodiscard]] virtual UIHold HoldBack() = 0;
};

class PriorityTriggerManager : public IPriorityTriggerManager, public Referable {
 public:
  explicit PriorityTriggerManager(ICoroutineRunner& runner) : start_(runner) {}

  void RegisterTrigger(IPriorityTrigger& trigger) override;
  UIHold HoldBack() override;
  bool IsIdle() const { return queue_.empty(); }
  std::optional<PriorityTriggerType> First() const;  // who has the screen, or is to have it next
  void End();  // the turns that are dropped with the map start no others

 private:
  struct Entry {
    IPriorityTrigger* trigger;  // leaves the queue when it dies
    Subscription finished;
  };

  static Routine StartAtEndOfFrame(PriorityTriggerManager& self);
  void TryStartEvents();
  void HandleTriggerFinished(IPriorityTrigger& trigger);

  std::map<PriorityTriggerType, Entry> queue_;  // with the one that plays
  IPriorityTrigger* currentPlaying_ = nullptr;
  int holds_ = 0;
  bool isEnded_ = false;
  UniqueCoroutine start_;
};
