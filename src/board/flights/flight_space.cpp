/*
 * Converts between pixels and flight units by scaling and flipping y, and looks up places that may
 * vanish.
 */
#include "board/flights/flight_space.h"

#include "base/ref.h"
#include "platform/engine/scene/camera.h"
#include "toolkit/view/rects.h"

Vec2 ScreenToFlight(Vec2 pixel) { return Vec2{pixel.x, -pixel.y} / kPixelsPerUnit; }

Vec2 FlightToScreen(Vec2 point) { return Vec2{point.x, -point.y} * kPixelsPerUnit; }

FlightAnchor AnchorAt(Object& object) {
  // The Ref turns null with the object, after which there is no place.
  return [object = Ref<Object>(object)]() -> std::optional<Vec2> {
    if (!object) return {};
    return ScreenToFlight(GetWorldPivot(*object));
  };
}

Vec2 PlaceOf(const FlightAnchor& anchor, Vec2 otherwise) {
  return anchor ? anchor().value_or(otherwise) : otherwise;
}
