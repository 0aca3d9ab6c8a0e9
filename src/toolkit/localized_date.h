#pragma once

#include <string>
#include <string_view>

#include "base/date_time.h"

// Dates as they are written in a language, in numbers: 12/06/2025 and 09:41.
std::string ToLocalizedDate(const DateTime& local, std::string_view languageCode);
std::string ToLocalizedTime(const DateTime& local, std::string_view languageCode);
