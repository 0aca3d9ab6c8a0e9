#pragma once

#include <string>
#include <vector>

// Lets players of each kind pay all quests, and prints how it went. 1: somebody was stuck, an error
// was logged, or the pace is not the one to keep.
int RunPace(const std::vector<std::string>& arguments);
