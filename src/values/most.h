#pragma once

#include "base/fields.h"

// What a setting may give or ask for at once. More is a slip of the hand, and a million things that
// are made one by one would stop the game.
inline constexpr AtMost kMostOfACurrency(1'000'000);  // coins, gems, energy, experience
inline constexpr AtMost kMostPieces(10'000);  // items, drops, slots, orders, missions, levels
