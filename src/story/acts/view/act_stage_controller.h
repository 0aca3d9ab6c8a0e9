#pragma once

#include <map>
#include <vector>

#include "story/acts/view/act_character_controller.h"

class ActContainerView;
class ActStageView;
class MapView;

// Who stands where: on the stage of an act while it plays, about the town afterwards.
class ActStageController {
 public:
  ActStageController(MapView& map, ICoroutineRunner& runner);

  // Both take everybody off the stage before.
  void Initialize(const ActContainerView& act, const std::vector<int>& startingCharacters);
  void InitializeWorldStage(const ActContainerView& act);

  void PlaceCharacter(int characterId);  // on the next free spot
  void RemoveCharacterFromStage(int characterId);
  void EnableCharacters();
  void DisableCharacters();  // they keep their spots

  const std::map<int, ActCharacterController*>& CharactersInUse() const { return inUse_; }

 private:
  void SetupStage(ActStageView* stage, const std::vector<int>& characterIds);

  std::map<int, ActCharacterController> characters_;
  std::map<int, ActCharacterController*> inUse_;
  Ref<ActStageView> currentStage_;
  Subscriptions subscriptions_;
};
