#pragma once

#include <functional>

#include "base/event.h"
#include "story/acts/act_step_settings.h"

// Plays the steps of one kind, one at a time. The director calls, the step's controller hears of it
// and answers, and the director hears the answer:
//
//   Setup        OnSetupStarted        ResolveVisualSetupComplete      OnSetupCompleted
//   Execute      OnExecutionStarted    ResolveVisualExecutionComplete  (the step's own work)
//   End          OnExecutionComplete   ResolveVisualCleanUpComplete    OnStepCompleted
//   FastForward  OnFastForwardStarted  ResolveVisualFastForward        OnFastForwardCompleted
//
// An answer that nobody waits for any more is ignored.
class BaseActStepModel {
 public:
  explicit BaseActStepModel(ActStepType type) : type_(type) {}
  virtual ~BaseActStepModel() = default;

  ActStepType Type() const { return type_; }
  template <class T>
  const T& Settings() const {  // of the step in hand
    return dynamic_cast<const T&>(*step_);
  }

  // For the director. The first two throw when the step is of another kind.
  void Setup(const ActStep& step);
  void FastForward(const ActStep& step);  // a step that was played before a restart
  void Execute();
  void Abandon();  // it has not answered in time

  // For the controller.
  void ResolveVisualSetupComplete();
  void ResolveVisualExecutionComplete();
  void ResolveVisualCleanUpComplete();
  void ResolveVisualFastForward();

  // How long the director waits for this step: as long as what runs by itself needs, and as long
  // as the player likes while it is his turn.
  void Allow(double seconds) { allowedSeconds_ += seconds; }
  void WaitForPlayerWhile(std::function<bool()> isHisTurn);
  double AllowedSeconds() const { return allowedSeconds_; }
  bool IsWaitingForPlayer() const { return isPlayersTurn_ && isPlayersTurn_(); }

  Event<> OnSetupStarted;
  Event<> OnSetupCompleted;
  Event<> OnExecutionStarted;
  Event<> OnExecutionComplete;
  Event<> OnStepCompleted;
  Event<> OnFastForwardStarted;
  Event<> OnFastForwardCompleted;
  Event<> OnAbandoned;

 protected:
  virtual void OnInitialize() {}
  virtual void OnExecute() {}
  virtual void OnCleanUp() {}
  virtual void OnFastForward() {}

  // The work is done. Told before the work has begun, it is remembered until then.
  void End();
  void EndAt(const Event<>& event);  // from now until the clean-up

 private:
  enum class Phase { Waiting, SettingUp, SetUp, Opening, Working, Closing, FastForwarding };

  void Take(const ActStep& step, Phase phase);
  bool Advance(Phase from, Phase to);
  void CleanUp();

  const ActStepType type_;
  ActStep step_;
  Phase phase_ = Phase::Waiting;
  bool hasEndedEarly_ = false;
  double allowedSeconds_ = 0;
  std::function<bool()> isPlayersTurn_;
  Subscription end_;
};
