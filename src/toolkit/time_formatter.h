#pragma once

#include <algorithm>
#include <optional>
#include <string>

#include "base/date_time.h"

class ILocalizationProvider;

enum class TimeFormatterUnit {
  None = 1,
  Seconds = 2,
  Minutes = 4,
  Hours = 8,
  Days = 16,
  All = -2,  // everything but None
};

constexpr TimeFormatterUnit operator|(TimeFormatterUnit a, TimeFormatterUnit b) {
  return static_cast<TimeFormatterUnit>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Contains(TimeFormatterUnit source, TimeFormatterUnit flags) {
  return (static_cast<int>(source) & static_cast<int>(flags)) != 0;
}

// The words behind the numbers: "d", "h", "m", "s".
struct TimeLocalizer {
  std::string days;
  std::string hours;
  std::string minutes;
  std::string seconds;
};

TimeLocalizer DefaultTimeLocalizer(const ILocalizationProvider& texts);  // of the current language

// Writes durations for the player, kept on one line: <nobr>1d 02h</nobr>. Each is a time span or a
// number of seconds; what is longer than every time span is "Infinity".
class TimeFormatter {
 public:
  class Duration {
   public:
    Duration(TimeSpan span) : span_(span) {}
    Duration(double seconds);

   private:
    friend class TimeFormatter;
    std::optional<TimeSpan> span_;  // none: infinite
  };

  explicit TimeFormatter(TimeLocalizer words) : words_(std::move(words)) {}
  void UpdateLocalizations(TimeLocalizer words) { words_ = std::move(words); }

  // The largest allowed unit with the next smaller one: 2d 05h, 29h 07m, 0m 45s.
  std::string Format(Duration duration, TimeFormatterUnit units = TimeFormatterUnit::All) const;

  // Of what may be over already, a moment before its owner notices.
  std::string FormatLeft(TimeSpan left) const { return Format(std::max(TimeSpan(), left)); }

  // The whole duration in one unit, or only its largest part: 90 minutes are 1h.
  std::string FormatSingleUnit(Duration duration, TimeFormatterUnit unit) const;
  std::string FormatSingleUnit(Duration duration) const;

  // As on a clock: 2:05:07:09, 29:07:09, 65:09; or with other words behind days, hours and minutes.
  // A duration too short for its unit is logged.
  std::string FormatUniversal(Duration duration, TimeFormatterUnit definingUnit,
                              const TimeLocalizer& words = {":", ":", ":", ""}) const;

  static std::string FormatNoBreak(std::string_view text);

 private:
  TimeLocalizer words_;
};
