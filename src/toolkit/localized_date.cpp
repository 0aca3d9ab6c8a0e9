/*
 * Writes a date or a time through ICU. The caller's choice of parts goes to a pattern generator,
 * which returns them in the order and with the separators of the language; the text comes back as
 * UTF-8. The two public functions differ only in the parts they ask for.
 */
#include "toolkit/localized_date.h"

#include <unicode/dtptngen.h>
#include <unicode/smpdtfmt.h>

#include <memory>

#include "base/error.h"

namespace {

// The pattern of that language for these parts of a date.
std::string Format(const DateTime& local, std::string_view languageCode, const char* parts) {
  const icu::Locale locale(std::string(languageCode).c_str());
  UErrorCode status = U_ZERO_ERROR;
  const std::unique_ptr<icu::DateTimePatternGenerator> patterns(
      icu::DateTimePatternGenerator::createInstance(locale, status));
  if (U_FAILURE(status)) throw ArgumentError("No such language: " + std::string(languageCode));
  icu::SimpleDateFormat format(patterns->getBestPattern(parts, status), locale, status);
  if (U_FAILURE(status)) throw ArgumentError("No dates in " + std::string(languageCode));
  format.setTimeZone(*icu::TimeZone::getGMT());  // the date is local already

  // Counted as UTC here and printed in GMT, so 09:41 comes out as 09:41 whatever zone the machine
  // is in.
  const TimeSpan sinceUnix = local.WithKind(DateTimeKind::Utc) - FromUnixTimestamp(0);
  icu::UnicodeString text;
  format.format(sinceUnix.TotalMilliseconds(), text);
  std::string utf8;
  text.toUTF8String(utf8);
  return utf8;
}

}  // namespace

std::string ToLocalizedDate(const DateTime& local, std::string_view languageCode) {
  return Format(local, languageCode, "yMMdd");
}

std::string ToLocalizedTime(const DateTime& local, std::string_view languageCode) {
  // "j" takes the hour cycle that the locale prefers, 12 or 24 hours.
  return Format(local, languageCode, "jmm");
}
