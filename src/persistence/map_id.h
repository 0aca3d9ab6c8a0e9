/*
 * Numbers the maps from 0, with -1 for none, and lists a name for each value in an EnumNames
 * specialisation.
 */
#pragma once

#include "base/enum_names.h"

enum class MapId { Invalid = -1, Map0, Map1, Map2, Map3 };
template <>
struct EnumNames<MapId> {
  static constexpr EnumName all[] = {{"Invalid", MapId::Invalid},
                                     {"Map0", MapId::Map0},
                                     {"Map1", MapId::Map1},
                                     {"Map2", MapId::Map2},
                                     {"Map3", MapId::Map3}};
};
