#pragma once

#include "base/ref.h"
#include "toolkit/debug_options.h"

class CameraBoundsDatabaseSettings;
class MapView;
class Object;

// For whoever lays out the map: a switch of the debug panel draws the camera's bounds, what each
// stage's camera sees, the spots of the people and the pivots of the markers.
class MapGuides {
 public:
  MapGuides(const MapView& map, CameraBoundsDatabaseSettings& bounds, IDebugOptionRegistry& panel);

 private:
  void SetShown(bool isShown);

  const MapView& map_;
  CameraBoundsDatabaseSettings& bounds_;
  Ref<Object> guides_;  // while they are shown
  IDebugOptionRegistry::Hold option_;
};
