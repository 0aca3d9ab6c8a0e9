#pragma once

#include <vector>

#include "base/geometry.h"

// The smallest upright rectangle that holds all of them; empty for none.
Rect GetAggregatedBounds(const std::vector<Rect>& rectangles);
