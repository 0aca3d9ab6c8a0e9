#pragma once

#include <string>
#include <vector>

// Lets players of each kind meet the timed events of three months, and prints how far they came.
// 1: somebody was stuck, or an error was logged.
int RunEvents(const std::vector<std::string>& arguments);
