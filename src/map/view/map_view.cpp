#include "map/view/map_view.h"

#include "map/view/restoration_container_view.h"
#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/templates.h"

void MapView::Read(const Attributes& attributes) {
  world_ = attributes.Text("world");
  hud_ = attributes.Text("hud");
}

void MapView::OnCreated() {
  auto& templates = Service<Templates>();
  Object& world = templates.Create(world_, GetObject());
  for (RestorationContainerView* place : world.Collect<RestorationContainerView>()) {
    places_.emplace_back(place);
  }
  if (!hud_.empty()) templates.Create(hud_, GetObject());
}

void MapView::Initialize(Camera& camera) {
  Service<WorldSight>().Show(camera.View());
  ShowPlacesAfter(0);
}

void MapView::ShowPlacesAfter(int quest) {
  for (const Ref<RestorationContainerView>& place : places_) place->ShowAfter(quest);
}
