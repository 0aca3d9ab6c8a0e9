#pragma once

#include <string>
#include <vector>

#include "platform/engine/scene/view.h"

class Camera;
class RestorationContainerView;

// The root of a map's scene. It makes the world, and what lies over it, from their templates:
//   <MapView stretch="both" world="Map/Map0" hud="Map/Hud"/>
class MapView : public View {
 public:
  using View::View;

  // Once, when the scene has loaded; `camera` sees the world.
  void Initialize(Camera& camera);

  // Each place as it is after that quest; 0: all are ruins.
  void ShowPlacesAfter(int quest);
  const std::vector<Ref<RestorationContainerView>>& Places() const { return places_; }

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  std::string world_;
  std::string hud_;
  std::vector<Ref<RestorationContainerView>> places_;
};
