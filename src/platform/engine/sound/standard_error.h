#pragma once

#include <functional>
#include <string>

// What the process writes to its standard error during `work`, which no longer reaches the
// terminal.
std::string CaptureStandardError(const std::function<void()>& work);
