/*
 * Turns a duration into short text inside a nobr tag. A Duration holds either a span or nothing,
 * and the formatters that take one answer "Infinity" for nothing before they look at units. Format
 * and the two forms of FormatSingleUnit use the stored words, FormatUniversal the words it is
 * given. They put their text together through OneUnit and TwoUnits, which leave the wrapping to
 * FormatNoBreak.
 */
#include "toolkit/time_formatter.h"

#include <fmt/core.h>

#include <cmath>

#include "base/log.h"
#include "toolkit/localization_provider.h"

namespace {

// The width includes the sign, so a negative number needs 3 to keep two digits: -5 becomes -05.
std::string TwoDigits(int number) { return fmt::format("{:0{}}", number, number < 0 ? 3 : 2); }

std::string OneUnit(int64_t count, std::string_view word) {
  return TimeFormatter::FormatNoBreak(fmt::format("{}{}", count, word));
}

std::string TwoUnits(int64_t large, std::string_view largeWord, int small,
                     std::string_view smallWord) {
  return TimeFormatter::FormatNoBreak(
      fmt::format("{}{} {}{}", large, largeWord, TwoDigits(small), smallWord));
}

// Hours and minutes that go on counting where no larger unit is shown.
int64_t AllHours(TimeSpan span) { return 24 * int64_t{span.Days()} + span.Hours(); }
// Builds on AllHours, so days are counted too: 1 day, 2 hours and 3 minutes are 60 * 26 + 3 =
// 1563.
int64_t AllMinutes(TimeSpan span) { return 60 * AllHours(span) + span.Minutes(); }

std::string_view UnitName(TimeFormatterUnit unit) {
  switch (unit) {
    case TimeFormatterUnit::None:
      return "None";
    case TimeFormatterUnit::Seconds:
      return "Seconds";
    case TimeFormatterUnit::Minutes:
      return "Minutes";
    case TimeFormatterUnit::Hours:
      return "Hours";
    case TimeFormatterUnit::Days:
      return "Days";
    default:
      return "All";
  }
}

}  // namespace

// The words are fetched once, at the call. After a change of language a formatter needs a new set
// through UpdateLocalizations.
TimeLocalizer DefaultTimeLocalizer(const ILocalizationProvider& texts) {
  return {.days = texts.GetTranslation("Generic/time_format_day"),
          .hours = texts.GetTranslation("Generic/time_format_hour"),
          .minutes = texts.GetTranslation("Generic/time_format_minute"),
          .seconds = texts.GetTranslation("Generic/time_format_second")};
}

TimeFormatter::Duration::Duration(double seconds) {
  // Here span_ stays empty, which the formatters read as infinite. A value equal to kMax is still
  // converted.
  if (seconds > TimeSpan::kMax.TotalSeconds()) {
    LogError("Unable to format infinity timespan!");
  } else {
    span_ = TimeSpan::FromSeconds(seconds);
  }
}

// Takes the largest unit that is both allowed and above zero, and adds the next smaller one if
// that is allowed too. 93784 seconds are 1d 02h with everything allowed, but 26h 03m with just
// hours and minutes, because AllHours takes in the day.
std::string TimeFormatter::Format(Duration duration, TimeFormatterUnit units) const {
  using enum TimeFormatterUnit;
  if (!duration.span_) return FormatNoBreak("Infinity");
  const TimeSpan span = *duration.span_;
  if (span.Days() > 0 && Contains(units, Days)) {
    if (!Contains(units, Hours)) return FormatSingleUnit(span, Days);
    return TwoUnits(span.Days(), words_.days, span.Hours(), words_.hours);
  }
  if (AllHours(span) > 0 && Contains(units, Hours)) {
    if (!Contains(units, Minutes)) return FormatSingleUnit(span, Hours);
    return TwoUnits(AllHours(span), words_.hours, span.Minutes(), words_.minutes);
  }
  // Minutes are the fallback even when units leaves them out: 3900 seconds with only Days allowed
  // give 65m.
  if (!Contains(units, Seconds)) return FormatSingleUnit(span, Minutes);
  return TwoUnits(AllMinutes(span), words_.minutes, span.Seconds(), words_.seconds);
}

// Converts the whole duration, not its largest part, and rounds down: 90 minutes are 1.5 hours and
// give 1h. Rounding down takes a negative total away from zero, so -1.5 becomes -2.
std::string TimeFormatter::FormatSingleUnit(Duration duration, TimeFormatterUnit unit) const {
  if (!duration.span_) return FormatNoBreak("Infinity");
  const auto whole = [](double total, std::string_view word) {
    return OneUnit(static_cast<int64_t>(std::floor(total)), word);
  };
  switch (unit) {
    case TimeFormatterUnit::Days:
      return whole(duration.span_->TotalDays(), words_.days);
    case TimeFormatterUnit::Hours:
      return whole(duration.span_->TotalHours(), words_.hours);
    case TimeFormatterUnit::Minutes:
      return whole(duration.span_->TotalMinutes(), words_.minutes);
    case TimeFormatterUnit::Seconds:
      return whole(duration.span_->TotalSeconds(), words_.seconds);
    // None and combinations such as All name no single unit and give an empty text within the
    // tags.
    default:
      return FormatNoBreak("");
  }
}

std::string TimeFormatter::FormatSingleUnit(Duration duration) const {
  if (!duration.span_) return FormatNoBreak("Infinity");
  const TimeSpan span = *duration.span_;
  // The parts are tested for being above zero, so a negative span falls through to its seconds
  // part: -2 hours give 0s.
  if (span.Days() > 0) return OneUnit(span.Days(), words_.days);
  if (span.Hours() > 0) return OneUnit(span.Hours(), words_.hours);
  if (span.Minutes() > 0) return OneUnit(span.Minutes(), words_.minutes);
  return OneUnit(span.Seconds(), words_.seconds);
}

std::string TimeFormatter::FormatUniversal(Duration duration, TimeFormatterUnit definingUnit,
                                           const TimeLocalizer& words) const {
  using enum TimeFormatterUnit;
  if (!duration.span_) return FormatNoBreak("Infinity");
  const TimeSpan span = *duration.span_;
  // The text is built from its end, each separator placed before the number that follows it. For
  // 191229 seconds with the default words this gives ":09", then ":07:09", and the days case puts
  // "2" and ":05" in front.
  const std::string seconds = words.minutes + TwoDigits(span.Seconds());
  const std::string minutes = words.hours + TwoDigits(span.Minutes()) + seconds;
  if (definingUnit == Days && span.Days() > 0) {
    return OneUnit(span.Days(), words.days + TwoDigits(span.Hours()) + minutes);
  }
  if (definingUnit == Hours && AllHours(span) > 0) return OneUnit(AllHours(span), minutes);
  // Minutes need no check for size, so a zero duration still reads 0:00.
  if (definingUnit == Minutes) return OneUnit(AllMinutes(span), seconds);
  // Reached when days or hours are asked of a duration that has none, or when the unit is not one
  // of the three handled above.
  LogError("Defining unit {} not valid for specified duration: {}", UnitName(definingUnit),
           span.ToString());
  return FormatNoBreak("");
}

std::string TimeFormatter::FormatNoBreak(std::string_view text) {
  return fmt::format("<nobr>{}</nobr>", text);
}
