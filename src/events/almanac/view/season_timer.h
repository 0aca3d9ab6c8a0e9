#pragma once

#include <string>

class BaseEventModel;
class ILocalizationProvider;
class TimeFormatter;

// What is left of the month, behind a little clock.
std::string SeasonTimer(const BaseEventModel& month, const ILocalizationProvider& texts,
                        const TimeFormatter& times);
