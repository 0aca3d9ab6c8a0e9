#pragma once

#include <functional>
#include <optional>

#include "base/geometry.h"

class Object;

// Cells, drags and flights count in units from the screen's top left corner: x to the right, y up.
// The screen counts in pixels, y down.
Vec2 ScreenToFlight(Vec2 pixel);
Vec2 FlightToScreen(Vec2 point);
// IReadOnlyTransform and the announcements of collected things count in x and z.
constexpr Vec2 GroundToFlight(Vec3 point) { return {point.x, point.z}; }
constexpr Vec3 FlightToGround(Vec2 point) { return {point.x, 0, point.y}; }

// A place, in units, that may move; none once it is gone.
using FlightAnchor = std::function<std::optional<Vec2>()>;

FlightAnchor AnchorAt(Object& object);  // the pivot of an object of the screen
Vec2 PlaceOf(const FlightAnchor& anchor, Vec2 otherwise = {});
