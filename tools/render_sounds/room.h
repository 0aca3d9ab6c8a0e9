#pragma once

#include <vector>

// Adds the echo of a small wooden room. `loops`: the echo of the end is heard at the start.
void AddRoom(std::vector<float>& sound, double amount, bool loops, int rate);
