/*
 * Puts characters on the spots of a stage and takes them off again. A controller is built once for
 * each character view of the map; inUse_ then points to those that stand on currentStage_. Both
 * ways of setting a stage go through SetupStage(), which empties the old one before placing
 * anybody. A character that leaves by itself raises an event that ends in
 * RemoveCharacterFromStage().
 */
#include "story/acts/view/act_stage_controller.h"

#include "base/log.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/acts/act_director_view.h"
#include "map/view/acts/act_stage_view.h"
#include "map/view/map_view.h"

ActStageController::ActStageController(MapView& map, ICoroutineRunner& runner) {
  for (const auto& [id, view] : map.ActDirector().CharacterViews()) {
    // Built in place. A std::map does not move its nodes, so this reference and the pointers in
    // inUse_ stay valid as more characters are added.
    auto& character = characters_.try_emplace(id, *view, runner).first->second;
    subscriptions_ +=
        character.OnCharacterLeft.Subscribe([this, id = id] { RemoveCharacterFromStage(id); });
  }
}

void ActStageController::Initialize(const ActContainerView& act,
                                    const std::vector<int>& startingCharacters) {
  // A missing stage is logged but still passed on: SetupStage(nullptr) takes the previous
  // characters off, and later placements find no spot.
  if (!act.ActStage()) LogError("Act {} has no stage defined.", ToInt(act.Id()));
  SetupStage(act.ActStage(), startingCharacters);
}

void ActStageController::InitializeWorldStage(const ActContainerView& act) {
  if (!act.WorldStage()) return LogError("Act {} has no world stage defined.", ToInt(act.Id()));
  SetupStage(act.WorldStage(), act.WorldCharacters());
  // Walks inUse_ and not the act's list, so an id that could not be placed is left out.
  for (const auto& [id, character] : inUse_) {
    character->PlayAnimation(ActCharacterDirectionId::Idle);
  }
}

void ActStageController::PlaceCharacter(int characterId) {
  // Tested before anything is changed. With the ids 3, 5, 3 the first two are placed, and the
  // second 3 is logged and skipped while the first keeps its spot.
  if (inUse_.contains(characterId)) {
    return LogError(
        "Trying to add repeated character {} to stage. That is not allowed and will be ignored.",
        characterId);
  }
  const auto found = characters_.find(characterId);
  if (found == characters_.end()) {
    return LogError("Could not find ActCharacterController for id {}", characterId);
  }
  // No stage and no free spot are treated alike. Since inUse_ is written after this test, a
  // character without a spot never gets into it.
  const Object* spot = currentStage_ ? currentStage_->TryGetAvailableSpot(characterId) : nullptr;
  if (!spot) {
    return LogError("Could not find an available spot for character {} in stage", characterId);
  }
  ActCharacterController& character = found->second;
  inUse_[characterId] = &character;
  character.View().PlaceCharacter(*spot);
  character.Enable();
}

void ActStageController::RemoveCharacterFromStage(int characterId) {
  const auto found = inUse_.find(characterId);
  if (found == inUse_.end()) {
    return LogError(
        "Was not able to remove character {} because they are not present in the stage.",
        characterId);
  }
  // An entry in inUse_ got its spot from currentStage_, because SetupStage() empties the map
  // whenever it sets a stage.
  currentStage_->ClearSpot(characterId);
  found->second->Disable();
  inUse_.erase(found);
}

void ActStageController::EnableCharacters() {
  for (const auto& [id, character] : inUse_) character->Enable();
}

void ActStageController::DisableCharacters() {
  for (const auto& [id, character] : inUse_) character->Disable();
}

void ActStageController::SetupStage(ActStageView* stage, const std::vector<int>& characterIds) {
  // Must come before the clear: it finds the characters to disable through inUse_.
  DisableCharacters();
  inUse_.clear();
  currentStage_ = stage;
  if (!stage) return;
  // Frees the spots before the new characters ask for theirs.
  stage->ClearStage();
  for (const int id : characterIds) PlaceCharacter(id);
}
