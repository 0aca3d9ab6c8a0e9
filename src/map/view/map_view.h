#pragma once

#include <string>
#include <vector>

#include "map/act_id.h"
#include "platform/engine/scene/view.h"
#include "progress/act_state.h"

class ActContainerView;
class ActDirectorView;
class ICameraManager;

// The root of a map's scene. It makes the world from its template, and knows what stands in it:
//   <MapView stretch="both" world="Map/Map0"/>
class MapView : public View {
 public:
  using View::View;

  // Once, when the scene has loaded. From now on the world is there while the camera sees it.
  void Initialize(ICameraManager& cameras);

  std::vector<ActContainerView*> Acts(ActType type) const;  // in the order of the template
  ActContainerView* FindAct(ActId id, ActType type) const;  // null: there is none
  ActContainerView* FindQuestAct(int questId) const;
  ActDirectorView& ActDirector() const { return *director_; }

  Object& World() const { return *world_; }
  // Markers hang here, over everything else of the world.
  Object& QuestMarkers() const { return *questMarkers_; }
  Object& LookMarkers() const { return *lookMarkers_; }
  void SetQuestWorldViewsActive(bool isActive) { questMarkers_->SetActive(isActive); }
  void SetWorldUIActive(bool isActive) { worldUI_->SetActive(isActive); }  // all markers

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  void CheckQuestIds() const;

  std::string worldTemplate_;
  Ref<Object> world_;
  Ref<Object> worldUI_;
  Ref<Object> questMarkers_;
  Ref<Object> lookMarkers_;
  Ref<ActDirectorView> director_;
  std::vector<Ref<ActContainerView>> acts_;
};
