#pragma once

#include <string_view>

#include "base/date_time.h"

class ITimeZoneInfoProvider {
 public:
  virtual ~ITimeZoneInfoProvider() = default;
  virtual DateTime ConvertTimeFromUtc(DateTime time, std::string_view zone) const = 0;
  virtual DateTime ConvertTimeToUtc(DateTime time) const = 0;
};

// Knows the zones by their usual names, "Europe/Berlin"; another name throws an ArgumentError.
class TimeZoneInfoProvider : public ITimeZoneInfoProvider {
 public:
  DateTime ConvertTimeFromUtc(DateTime time, std::string_view zone) const override;
  DateTime ConvertTimeToUtc(DateTime time) const override;
};
