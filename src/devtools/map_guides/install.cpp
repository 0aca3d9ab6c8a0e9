/*
 * Adds MapGuides to the scope of a map as its UI controllers are set up.
 */
#include "base/feature.h"
#include "base/scope.h"
#include "devtools/map_guides/map_guides.h"

Feature MapGuidesDoor() {
  return {.mapUiControllers = [](Scope& map) { map.Add<MapGuides>(); }};
}
