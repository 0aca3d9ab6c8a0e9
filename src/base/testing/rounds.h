#pragma once

#include <cstdlib>

// How often a test repeats something: a few times, or with DUSKWARD_LONG set as often as it takes
// to trust it.
inline int Rounds(int few, int many) { return std::getenv("DUSKWARD_LONG") ? many : few; }
