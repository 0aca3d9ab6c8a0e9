/*
 * Keeps the characters of a map by id and puts them on the spots of a stage. OnCreated gathers and
 * hides them, and PlaceCharactersInWorld shows those that a stage asks for. It hides nobody, so
 * characters from an earlier stage stay visible until DisableAll is called.
 */
#include "map/view/acts/act_director_view.h"

#include <algorithm>

#include "base/log.h"
#include "map/view/acts/act_stage_view.h"
#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/templates.h"

void ActCharacterView::Read(const Attributes& attributes) {
  characterId_ = static_cast<int>(attributes.Number("character"));
}

void ActCharacterView::SetAlpha(float alpha) {
  GetObject().opacity = std::clamp(alpha, 0.0f, 1.0f);
}

void ActCharacterView::PlaceCharacter(const Object& pivot) {
  SetGroundPlace(GetObject(), GroundPlace(pivot));
}

void ActDirectorView::OnCreated() {
  for (ActCharacterView* view : GetObject().Collect<ActCharacterView>()) {
    view->Disable();
    // The first view of an id is kept. A second one is hidden already, and stays out of the map
    // that the other methods use.
    if (characterViews_.emplace(view->CharacterId(), view).second) continue;
    LogError("There's already a pivot for the character {}, its going to be ignored", view->Name());
  }
}

void ActDirectorView::DisableAll() {
  for (const auto& [id, view] : characterViews_) view->Disable();
}

void ActDirectorView::PlaceCharactersInWorld(ActStageView* stage,
                                             const std::vector<int>& characterIds) {
  if (!stage) return;
  if (currentStage_) currentStage_->ClearStage();
  currentStage_ = stage;
  const std::vector<ActStageSpotView*> spots = stage->StageSpotViews();
  // Ids and spots are paired by position, and the shorter list ends the loop: of three ids on two
  // spots, the third is not placed.
  for (size_t i = 0; i < std::min(spots.size(), characterIds.size()); ++i) {
    const auto found = characterViews_.find(characterIds[i]);
    if (found == characterViews_.end()) {
      return LogError("Could not find Character View for {}", characterIds[i]);
    }
    found->second->PlaceCharacter(spots[i]->GetObject());
    found->second->Enable();
  }
}
