#include "base/feature.h"
#include "base/scope.h"
#include "devtools/map_guides/map_guides.h"

Feature MapGuidesFeature() {
  return {.mapUiControllers = [](Scope& map) { map.Add<MapGuides>(); }};
}
