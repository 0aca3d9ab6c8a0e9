#pragma once

#include <vector>

#include "base/fields.h"
#include "base/geometry.h"

struct RestorationPivotSpacingDatabase {
  static constexpr const char* kName = "RestorationPivotSpacingDatabase";
  float globalPivotAvoidanceFactor = {};  // the share of an overlap by which a marker gives way

  static constexpr auto fields = Fields(Field{
      "globalPivotAvoidanceFactor", &RestorationPivotSpacingDatabase::globalPivotAvoidanceFactor});
};

// Where markers stand on the screen once they have given way. Of two that overlap only the first
// moves: sideways, and then, if that was not enough, up or down.
std::vector<Rect> PushMarkersApart(std::vector<Rect> markers, float factor);
