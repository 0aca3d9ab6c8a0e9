#include "map/view/looks/marker_spacing.h"

#include <cmath>

// `distance` is that of the other marker along an axis; the answer points away from it.
static float Budge(float distance, float length, float factor) {
  return (distance >= 0 ? -1 : 1) * (length - std::abs(distance)) * factor;
}

std::vector<Rect> PushMarkersApart(std::vector<Rect> markers, float factor) {
  for (size_t i = 0; i < markers.size(); ++i) {
    for (size_t j = i + 1; j < markers.size(); ++j) {
      Rect& a = markers[i];
      const Rect& b = markers[j];
      if (a.Overlaps(b)) a.x += Budge(b.Left() - a.Left(), a.width, factor);
      // Heights count upwards from the lower edge, so that the first of two level ones goes down.
      if (a.Overlaps(b)) a.y -= Budge(a.Bottom() - b.Bottom(), a.height, factor);
    }
  }
  return markers;
}
