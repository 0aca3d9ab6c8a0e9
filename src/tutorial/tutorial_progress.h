#pragma once

#include <optional>

#include "progress/tutorial_step_state_provider.h"

class IActState;
struct ActManagerData;
struct TutorialManagerData;

int GetTutorialStepActId(TutorialStepId step);               // throws for what is no lesson
std::optional<TutorialStepId> TutorialStepOfAct(int actId);  // none: it is another act

class TutorialStepStateProvider final : public ITutorialStepStateProvider {
 public:
  TutorialStepStateProvider(const TutorialManagerData& data, const ActManagerData& schedule,
                            const IActState& acts)
      : data_(data), schedule_(schedule), acts_(acts) {}

  // One that only waits in the queue of lessons has not begun.
  bool IsStepInProgress(TutorialStepId step) const override;
  bool IsStepComplete(TutorialStepId step) const override;

 private:
  const TutorialManagerData& data_;
  const ActManagerData& schedule_;
  const IActState& acts_;
};
