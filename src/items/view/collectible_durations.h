#pragma once

#include <string>

class TimeFormatter;

// The time that a collectible stands for, wherever it is told.
std::string FormatTimeSkip(const TimeFormatter& times, float seconds);  // "30m", "1h", "4h 00m"
std::string FormatTeaTime(const TimeFormatter& times, int seconds);     // "45s", "1m", "2m 00s"
