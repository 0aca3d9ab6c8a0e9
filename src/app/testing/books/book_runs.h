#pragma once

#include <string>
#include <vector>

// Each prints its table and returns 0 when all is as it should be.
int RunKills(const std::vector<std::string>& arguments);
int RunHardships(const std::vector<std::string>& arguments);
int RunYear(const std::vector<std::string>& arguments);
