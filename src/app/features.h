#pragma once

#include <vector>

#include "base/feature.h"

// From the ground up. The build writes this list from the install.cpp files that it finds.
std::vector<Feature> AllFeatures();
