#pragma once

#include <string>
#include <vector>

// Breaks the server's settings one by one, lets a customer play on, and prints what is wrong with
// his game. 1: something is.
int RunSettings(const std::vector<std::string>& arguments);
