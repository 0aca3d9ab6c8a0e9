#pragma once

#include <functional>
#include <vector>

// Runs the work in a process of its own and kills it when it enters or leaves the system for the
// n-th time. False: it had come to its end before.
bool IsKilledAtStep(int step, const std::function<void()>& work);

// Runs the work in a process of its own, which reports numbers as it goes, and kills it so many
// seconds after the given number of reports. Returns all of them.
std::vector<int> ReportsBeforeKill(int count, double seconds,
                                   const std::function<void(std::function<void(int)>)>& work);
