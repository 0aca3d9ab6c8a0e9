/*
 * Runs a step as a small state machine. Execute, End and the controller's answers each try one
 * move through Advance and raise their event only if the phase was the expected one. The phase
 * changes before the event is raised, so a listener may answer from inside it.
 */
#include "story/acts/act_step_model.h"

#include <fmt/core.h>

#include "base/error.h"

void BaseActStepModel::Setup(const ActStep& step) {
  Take(step, Phase::SettingUp);
  OnInitialize();
  OnSetupStarted.Raise();
}

void BaseActStepModel::FastForward(const ActStep& step) {
  Take(step, Phase::FastForwarding);
  OnFastForward();
  OnFastForwardStarted.Raise();
}

void BaseActStepModel::Execute() {
  if (Advance(Phase::SetUp, Phase::Opening)) OnExecutionStarted.Raise();
}

void BaseActStepModel::Abandon() {
  const Phase phase = std::exchange(phase_, Phase::Waiting);
  // Depends on the order of Phase. A closing step was cleaned up by End, and a fast-forwarded one
  // never subscribed, so neither gets OnCleanUp here.
  if (phase >= Phase::SettingUp && phase <= Phase::Working) CleanUp();
  OnAbandoned.Raise();
}

void BaseActStepModel::ResolveVisualSetupComplete() {
  if (Advance(Phase::SettingUp, Phase::SetUp)) OnSetupCompleted.Raise();
}

void BaseActStepModel::ResolveVisualExecutionComplete() {
  if (!Advance(Phase::Opening, Phase::Working)) return;
  // The phase is Working by now, so this End goes through, and OnExecute is left out because the
  // work is already over.
  if (hasEndedEarly_) return End();
  OnExecute();
}

void BaseActStepModel::ResolveVisualCleanUpComplete() {
  if (Advance(Phase::Closing, Phase::Waiting)) OnStepCompleted.Raise();
}

void BaseActStepModel::ResolveVisualFastForward() {
  if (Advance(Phase::FastForwarding, Phase::Waiting)) OnFastForwardCompleted.Raise();
}

void BaseActStepModel::WaitForPlayerWhile(std::function<bool()> isHisTurn) {
  isPlayersTurn_ = std::move(isHisTurn);
}

void BaseActStepModel::End() {
  // An End during SetUp, for example, sets the flag and stops at the next line. During Closing the
  // flag stays false and the call has no effect.
  hasEndedEarly_ = phase_ < Phase::Working;
  if (!Advance(Phase::Working, Phase::Closing)) return;
  CleanUp();
  OnExecutionComplete.Raise();
}

void BaseActStepModel::EndAt(const Event<>& event) {
  end_ = event.Subscribe([this] { End(); });
}

void BaseActStepModel::Take(const ActStep& step, Phase phase) {
  if (step->Type() != type_) {
    throw InvalidOperationError(
        fmt::format("Act step was invoked with invalid setting type. Expected {} but received {}",
                    NameOf(type_), NameOf(step->Type())));
  }
  step_ = step;
  phase_ = phase;
  hasEndedEarly_ = false;
  allowedSeconds_ = 0;
  isPlayersTurn_ = nullptr;
}

bool BaseActStepModel::Advance(Phase from, Phase to) {
  if (phase_ != from) return false;
  phase_ = to;
  return true;
}

void BaseActStepModel::CleanUp() {
  end_.Cancel();
  isPlayersTurn_ = nullptr;
  OnCleanUp();
}
