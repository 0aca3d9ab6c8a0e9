/*
 * Checks the formatter with plain one-letter words, so that the expected texts show just numbers
 * and units. The cases cover the choice of units, negative and infinite durations, the clock form
 * with its logged errors, and words taken from a localization provider.
 */
#include "toolkit/time_formatter.h"

#include <gtest/gtest.h>

#include <limits>
#include <vector>

#include "base/log.h"
#include "toolkit/localization_provider.h"

namespace {

const TimeFormatter kTimes({"d", "h", "m", "s"});

std::string OnOneLine(const std::string& text) { return "<nobr>" + text + "</nobr>"; }

}  // namespace

TEST(TimeFormatter, ShowsTheTwoLargestUnits) {
  using enum TimeFormatterUnit;
  // 93784 seconds are 1 day, 2 hours, 3 minutes and 4 seconds. With 75 minutes the hours are not
  // allowed, so they go on counting as minutes. The case of 59.9996 expects the conversion to a
  // span to round up to a full minute rather than cut to 59 seconds.
  const struct {
    double seconds;
    TimeFormatterUnit units;
    const char* text;
  } cases[] = {{93784, All, "1d 02h"},
               {93784, Hours | Minutes, "26h 03m"},
               {93784, Hours, "26h"},
               {93784, Days, "1d"},
               {93784, Minutes | Seconds, "1563m 04s"},
               {45, All, "0m 45s"},
               {-5, All, "0m -05s"},
               {429, All, "7m 09s"},
               {75 * 60, Days | Minutes | Seconds, "75m 00s"},
               {3900, Days, "65m"},
               {59.9996, All, "1m 00s"}};
  for (const auto& [seconds, units, text] : cases) {
    EXPECT_EQ(kTimes.Format(seconds, units), OnOneLine(text)) << seconds;
  }
}

TEST(TimeFormatter, ShowsNothingLeftOfWhatIsOver) {
  // FormatLeft raises a negative rest to zero, whereas Format would show the minus sign.
  EXPECT_EQ(kTimes.FormatLeft(TimeSpan::FromMinutes(-14)), OnOneLine("0m 00s"));
  EXPECT_EQ(kTimes.FormatLeft(TimeSpan::FromMinutes(14)), OnOneLine("14m 00s"));
}

TEST(TimeFormatter, ShowsASingleUnit) {
  using enum TimeFormatterUnit;
  EXPECT_EQ(kTimes.FormatSingleUnit(TimeSpan::FromMinutes(90), Hours), OnOneLine("1h"));
  EXPECT_EQ(kTimes.FormatSingleUnit(90, All), OnOneLine(""));
  // 71 hours are 2 days and 23 hours, and the smaller part is dropped, not rounded.
  EXPECT_EQ(kTimes.FormatSingleUnit(TimeSpan::FromHours(71)), OnOneLine("2d"));
  EXPECT_EQ(kTimes.FormatSingleUnit(3599), OnOneLine("59m"));
  EXPECT_EQ(kTimes.FormatSingleUnit(9), OnOneLine("9s"));
  EXPECT_EQ(kTimes.FormatSingleUnit(TimeSpan::FromHours(-2)), OnOneLine("0s"));
}

TEST(TimeFormatter, ShowsAClockAndReportsWhatItCannotShow) {
  using enum TimeFormatterUnit;
  std::vector<std::string> errors;
  // Declared after errors, so it is destroyed first and cannot write to a list that is gone.
  const LogListener listener([&](const LogEntry& entry) { errors.push_back(entry.text); });
  EXPECT_EQ(kTimes.FormatUniversal(3725, Hours), OnOneLine("1:02:05"));
  EXPECT_EQ(kTimes.FormatUniversal(3909, Minutes), OnOneLine("65:09"));
  EXPECT_EQ(kTimes.FormatUniversal(191229, Days), OnOneLine("2:05:07:09"));
  // A word stands between its own number and the next, so the spaces belong to the words. The
  // empty last one leaves the seconds bare.
  EXPECT_EQ(kTimes.FormatUniversal(191229, Days, {"d ", "h ", "m ", ""}),
            OnOneLine("2d 05h 07m 09"));
  EXPECT_TRUE(errors.empty());

  // 3725 seconds are 1 hour, 2 minutes and 5 seconds, too short for days, so the text is empty and
  // the error names the span.
  EXPECT_EQ(kTimes.FormatUniversal(3725, Days), OnOneLine(""));
  EXPECT_EQ(kTimes.Format(std::numeric_limits<double>::infinity()), OnOneLine("Infinity"));
  EXPECT_EQ(errors, (std::vector<std::string>{
                        "Defining unit Days not valid for specified duration: 01:02:05",
                        "Unable to format infinity timespan!"}));
}

TEST(TimeFormatter, TakesItsWordsFromTheLanguage) {
  struct German : ILocalizationProvider {
    std::string GetTranslation(std::string_view term) const override {
      // The braces in the word for hours prove that words reach the output as values. Were they
      // part of a format string, {0} would be replaced.
      return term == "Generic/time_format_day"    ? " T."
             : term == "Generic/time_format_hour" ? "{0}"
                                                  : "?";
    }
  };
  TimeFormatter times({"d", "h", "m", "s"});
  times.UpdateLocalizations(DefaultTimeLocalizer(German()));
  EXPECT_EQ(times.Format(TimeSpan::FromHours(29)), OnOneLine("1 T. 05{0}"));
}
