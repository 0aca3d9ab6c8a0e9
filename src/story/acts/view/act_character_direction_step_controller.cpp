/*
 * Plays a step in two rounds. The actions start in OnSetup; once the camera flight and those
 * animations are over, PlayCharacterAnimations starts the reactions, waits for them too and tells
 * the model. Both rounds go through PlayAnimationSequence, which works on the characters that the
 * stage has in use. OnFastForward plays neither round and goes straight to the resulting cast,
 * standing in Idle.
 */
#include "story/acts/view/act_character_direction_step_controller.h"

#include <algorithm>

#include "base/log.h"
#include "catalog/characters/characters_database.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/acts/act_stage_view.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_step_kinds.h"
#include "story/acts/view/act_stage_controller.h"

ActCharacterDirectionStepController::ActCharacterDirectionStepController(
    ActCharacterDirectionStepModel& model, const ActStepContext& context, ActStageController& stage,
    const CharactersDatabase& characters)
    : BaseActStepController(model, context),
      model_(model),
      stage_(stage),
      characters_(characters) {}

void ActCharacterDirectionStepController::OnSetup() {
  stage_.EnableCharacters();  // a cut-scene has hidden them
  PlayAnimationSequence(Settings().actions);
}

void ActCharacterDirectionStepController::OnExecutionStart() {
  // Completion is reported before the routine starts; the end of the animations is reported
  // separately, by EndCharacterAnimation.
  CompleteExecution();
  animationRoutine_.Start(PlayCharacterAnimations());
}

// An abandoned step has done some of this already.
void ActCharacterDirectionStepController::OnFastForward() {
  stage_.EnableCharacters();
  // Arrivals are handled before departures, so a character who does both in this step ends up off
  // the stage. The check keeps one who is already there from being placed twice.
  for (const int id : GetCharactersWithReaction(ActCharacterDirectionId::Arrive)) {
    if (!stage_.CharactersInUse().contains(id)) stage_.PlaceCharacter(id);
  }
  // The ids are a list of their own, so removing a character does not disturb this loop, and an id
  // listed twice is skipped the second time.
  for (const int id : GetCharactersWithReaction(ActCharacterDirectionId::Leave)) {
    if (stage_.CharactersInUse().contains(id)) stage_.RemoveCharacterFromStage(id);
  }
  for (const auto& [id, character] : stage_.CharactersInUse()) {
    character->PlayAnimation(ActCharacterDirectionId::Idle);
  }
}

const ActCharacterDirectionStepSettings& ActCharacterDirectionStepController::Settings() const {
  return model_.Settings<ActCharacterDirectionStepSettings>();
}

Routine ActCharacterDirectionStepController::PlayCharacterAnimations() {
  const ActStageView* stage = currentActView_ ? currentActView_->ActStage() : nullptr;
  co_await AnimateCamera(stage ? stage->Camera() : nullptr);
  // The actions began in setup and may outlast the camera flight; reactions started now would cut
  // them short.
  co_await Until([this] { return !IsAnybodyAnimating(); });
  PlayAnimationSequence(Settings().reactions);
  co_await Until([this] { return !IsAnybodyAnimating(); });
  model_.EndCharacterAnimation();
}

void ActCharacterDirectionStepController::PlayAnimationSequence(const Directions& directions) {
  // An absent list leaves everybody as he is, while an empty one still sends the resting
  // characters to Idle below.
  if (!directions) return;
  for (const ActDirectionSettings& each : *directions) {
    PlayAnimation(characters_.GetId(each.character), each.direction);
  }
  for (const auto& [id, character] : stage_.CharactersInUse()) {
    // Those with a direction still running are left alone, as Idle would break it off.
    if (!character->IsAnimating()) character->PlayAnimation(ActCharacterDirectionId::Idle);
  }
}

void ActCharacterDirectionStepController::PlayAnimation(int characterId,
                                                        ActCharacterDirectionId direction) {
  // He is placed first because the lookup below accepts only characters in use.
  if (direction == ActCharacterDirectionId::Arrive) stage_.PlaceCharacter(characterId);
  const auto found = stage_.CharactersInUse().find(characterId);
  if (found == stage_.CharactersInUse().end()) {
    return LogError(
        "Character {} not found present in stage for ActCharacterDirectionStepModel step in act "
        "with id {}",
        characterId, context_.director.CurrentActId());
  }
  // This is the length of the whole clip, or 0 if there is none; the exit time that shortens it is
  // applied only in ReturnToIdle.
  model_.Allow(found->second->LengthOf(direction));
  found->second->PlayAnimation(direction);
}

bool ActCharacterDirectionStepController::IsAnybodyAnimating() const {
  return std::ranges::any_of(stage_.CharactersInUse(),
                             [](const auto& entry) { return entry.second->IsAnimating(); });
}

std::vector<int> ActCharacterDirectionStepController::GetCharactersWithReaction(
    ActCharacterDirectionId direction) const {
  std::vector<int> ids;
  for (const Directions* directions : {&Settings().actions, &Settings().reactions}) {
    if (!*directions) continue;
    for (const ActDirectionSettings& each : **directions) {
      if (each.direction == direction) ids.push_back(characters_.GetId(each.character));
    }
  }
  return ids;
}
