/*
 * Lends the spots of a stage to characters, one to each id, and takes them back. Both lists begin
 * empty and only ClearStage fills the free ones from the scene, so before its first call no spot
 * is given out.
 */
#include "map/view/acts/act_stage_view.h"

#include <algorithm>

#include "base/log.h"
#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/templates.h"

Vec3 ActCameraView::Position() const { return GroundPlace(GetObject()); }

void ActCameraView::Read(const Attributes& attributes) { zoom_ = attributes.Number("zoom"); }

std::vector<ActStageSpotView*> ActStageView::StageSpotViews() const {
  return GetObject().Collect<ActStageSpotView>();
}

Object* ActStageView::TryGetAvailableSpot(int characterId) {
  if (spotsInUse_.contains(characterId)) {
    LogError("Character {} is already in stage", characterId);
    return nullptr;
  }
  if (availableSpots_.empty()) return nullptr;
  Object* spot = availableSpots_.back().Get();
  availableSpots_.pop_back();
  spotsInUse_[characterId] = spot;
  return spot;
}

bool ActStageView::ClearSpot(int characterId) {
  const auto used = spotsInUse_.extract(characterId);
  // A returned spot goes to the end, which makes it the next one handed out.
  if (used) availableSpots_.push_back(used.mapped());
  return !used.empty();
}

void ActStageView::ClearStage() {
  spotsInUse_.clear();
  availableSpots_.clear();
  for (const ActStageSpotView* spot : StageSpotViews()) {
    availableSpots_.emplace_back(spot->GetObject());
  }
  // Spots are taken from the end, so A, B, C are stored as C, B, A and A goes out first.
  std::ranges::reverse(availableSpots_);
}
