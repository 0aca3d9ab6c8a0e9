#pragma once

#include "base/geometry.h"

class Object;

// How far down (below 0: up) a window has to move so that none of its buttons lies under the
// finger. It is the shortest way on which the window stays on the screen.
float StepAsideOf(Object& window, Vec2 finger);
