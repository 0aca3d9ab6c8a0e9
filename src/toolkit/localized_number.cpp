/*
 * Writes a whole number with the thousands separators of a language.
 */
#include <unicode/numberformatter.h>
#include <unicode/numsys.h>

#include "base/error.h"
#include "toolkit/number_formatter.h"

std::string ToLocalizedThousandString(int value, std::string_view languageCode) {
  const icu::Locale locale(std::string(languageCode).c_str());
  // ICU builds a locale from unknown names too; a language without a three-letter ISO code gives
  // them away. An empty language passes as the root locale.
  if (locale.isBogus() || (*locale.getLanguage() && !*locale.getISO3Language())) {
    throw ArgumentError("No such language: " + std::string(languageCode));
  }
  // Only the separators change with the language; the digits stay 0 to 9.
  UErrorCode status = U_ZERO_ERROR;
  // adoptSymbols takes ownership, so this must not be deleted here.
  icu::NumberingSystem* digits = icu::NumberingSystem::createInstanceByName("latn", status);
  std::string text;
  // ON_ALIGNED also groups four digits where the locale would not: Spanish gives 1.234.
  icu::number::NumberFormatter::withLocale(locale)
      .grouping(UNUM_GROUPING_ON_ALIGNED)
      .adoptSymbols(digits)
      .formatInt(value, status)
      .toString(status)
      .toUTF8String(text);
  return text;
}
