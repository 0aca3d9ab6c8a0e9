/*
 * Builds the world from a template and answers questions about its acts. Read must store the
 * template's name before OnCreated makes the world and collects its parts and acts, once;
 * Initialize comes after that and ties the world to the camera. The lookups walk acts_ in its
 * collected order, so the first match wins.
 */
#include "map/view/map_view.h"

#include <fmt/core.h>

#include "base/error.h"
#include "camera/camera_manager.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/acts/act_director_view.h"
#include "platform/engine/scene/templates.h"

void MapView::Read(const Attributes& attributes) { worldTemplate_ = attributes.Text("world"); }

void MapView::OnCreated() {
  world_ = Service<Templates>().Create(worldTemplate_, GetObject());
  worldUI_ = world_->Find("worldUI");
  questMarkers_ = world_->Find("questMarkers");
  lookMarkers_ = world_->Find("lookMarkers");
  director_ = world_->InChildren<ActDirectorView>();
  for (ActContainerView* act : world_->Collect<ActContainerView>()) acts_.emplace_back(act);
}

void MapView::Initialize(ICameraManager& cameras) {
  CheckQuestIds();
  Service<WorldSight>().Show(cameras.WorldCamera().GetCamera().View());
  // Whether the world is active is decided at swaps only; this call itself leaves it as it is.
  Listen(cameras.OnCameraSwap.Subscribe(
      [this, &cameras] { world_->SetActive(cameras.IsWorldSeen()); }));
}

void MapView::CheckQuestIds() const {
  for (const ActContainerView* act : Acts(ActType::QuestAct)) {
    // FindQuestAct gives the first act with the id. If acts A and B both have quest 7, A finds
    // itself, but B finds A and the error is thrown.
    if (FindQuestAct(act->QuestId()) == act) continue;
    throw InvalidOperationError(
        fmt::format("Duplicate quest id {} in {}.", act->QuestId(), ToInt(act->Id())));
  }
}

std::vector<ActContainerView*> MapView::Acts(ActType type) const {
  std::vector<ActContainerView*> acts;
  for (const Ref<ActContainerView>& act : acts_) {
    if (act->Type() == type) acts.push_back(act.Get());
  }
  return acts;
}

ActContainerView* MapView::FindAct(ActId id, ActType type) const {
  for (ActContainerView* act : Acts(type)) {
    if (act->Id() == id) return act;
  }
  return nullptr;
}

ActContainerView* MapView::FindQuestAct(int questId) const {
  for (ActContainerView* act : Acts(ActType::QuestAct)) {
    if (act->QuestId() == questId) return act;
  }
  return nullptr;
}
