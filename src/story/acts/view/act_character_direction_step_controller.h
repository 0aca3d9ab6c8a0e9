/*
 * A step controller whose work hangs on three private overrides of BaseActStepController: setup
 * and execution start play the step, and fast-forward puts its outcome on the stage without
 * playing it.
 */
#pragma once

#include "story/acts/act_step_settings.h"
#include "story/acts/view/act_step_controller.h"

class ActCharacterDirectionStepModel;
class ActStageController;
class CharactersDatabase;

// Characters arrive, react and leave: first the step's actions, then its reactions.
class ActCharacterDirectionStepController final : public BaseActStepController {
 public:
  // Model, stage and database are kept as references and must outlive the controller.
  ActCharacterDirectionStepController(ActCharacterDirectionStepModel& model,
                                      const ActStepContext& context, ActStageController& stage,
                                      const CharactersDatabase& characters);

 private:
  using Directions = std::optional<ActCharacterDirectionStepSettings::Directions>;

  void OnSetup() override;
  void OnExecutionStart() override;
  void OnFastForward() override;

  const ActCharacterDirectionStepSettings& Settings() const;
  Routine PlayCharacterAnimations();
  void PlayAnimationSequence(const Directions& directions);
  void PlayAnimation(int characterId, ActCharacterDirectionId direction);
  bool IsAnybodyAnimating() const;
  // Searches the actions as well as the reactions; a character named twice is returned twice.
  std::vector<int> GetCharactersWithReaction(ActCharacterDirectionId direction) const;

  ActCharacterDirectionStepModel& model_;
  ActStageController& stage_;
  const CharactersDatabase& characters_;
};
