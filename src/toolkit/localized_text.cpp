/*
 * Turns terms into translated texts and fills values into their numbered places. Format in the
 * base class makes strings of its arguments and hands them to Fill, which reads the text through
 * the virtual Value and lets FillPlaces scan it; each place goes through FillPlace for index and
 * width, then InNumberForm for its form. LocalizedText keeps the first text it reads, while
 * StaticLocalizedText has it replaced by a subscription to the provider. Both hold the provider by
 * reference, so it has to be alive when they ask for a text.
 */
#include "toolkit/localized_text.h"

#include <charconv>
#include <cmath>

#include "base/error.h"
#include "base/log.h"
#include "toolkit/localization_provider.h"
#include "toolkit/number_formatter.h"

namespace {

// Bounds the width, the digit count and the length of a form, so that a translation cannot ask for
// enormous padding.
constexpr int kWidestPlace = 100;

// Moves text past what it read, so the caller goes on with the rest. A number too large for int is
// passed over too, but gives none; without any digits text stays where it was.
std::optional<int> TakeWholeNumber(std::string_view& text) {
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  text.remove_prefix(static_cast<size_t>(end - text.data()));
  return error == std::errc() ? std::optional(number) : std::nullopt;
}

// "# order|# orders" says what is one, and what is any other number.
std::string InPluralForm(const std::string& value, std::string_view forms) {
  // Without a bar both branches take the whole form: npos ends the first at the end, and npos + 1
  // wraps to 0 for the second.
  const size_t bar = forms.find('|');
  std::string text;
  for (const char letter : value == "1" ? forms.substr(0, bar) : forms.substr(bar + 1)) {
    text += letter == '#' ? value : std::string(1, letter);
  }
  return text;
}

// "D2" asks for two digits, "F1" for one decimal, "N1" also for groups of thousands, "P0" for a
// share of a hundred; "#,0.0" is a pattern. Texts, and other forms, stay as they are.
std::string InNumberForm(const std::string& value, std::string_view form) {
  if (form.find('|') != form.npos) return InPluralForm(value, form);
  double number = 0;
  const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
  // The whole value has to be a number: "12 apples" stays text, and so do "inf" and "nan", which
  // from_chars would accept.
  const bool isNumber =
      error == std::errc() && end == value.data() + value.size() && std::isfinite(number);
  if (form.empty() || form.size() > kWidestPlace || !isNumber) return value;
  if (form.find_first_not_of("0#,.") == form.npos) return ToPatternString(number, form);

  const char kind = form[0];
  std::string_view count = form.substr(1);
  // With no count, D means one digit and the others two decimals. Anything left after the count,
  // as in "F1x", makes the form unknown.
  const int digits = count.empty() ? (kind == 'D' ? 1 : 2) : TakeWholeNumber(count).value_or(-1);
  if (!count.empty() || digits < 0 || digits > kWidestPlace) return value;
  // The width includes the minus sign, so a negative number gets one more: -5 as D2 is "-05".
  if (kind == 'D') return fmt::format("{:0{}.0f}", number, digits + (number < 0));
  if (kind == 'F') return fmt::format("{:.{}f}", number, digits);
  if (kind == 'N') return ToFixedString(number, digits);
  return kind == 'P' ? ToFixedString(number * 100, digits) + "%" : value;
}

// What stands between the braces: "0", "1,4" or "0,-4:D2".
std::optional<std::string> FillPlace(std::string_view place,
                                     const std::vector<std::string>& values) {
  // With 7 as the first value, "0,-4:D2" gives index 0, width -4 and form "D2": "07", padded on
  // the right to four characters.
  const auto index = TakeWholeNumber(place);
  // An empty optional compares less than any number, so a missing index is refused here, and a
  // missing width below.
  if (index < 0 || index >= std::ssize(values)) return {};
  std::optional<int> width = 0;
  if (place.starts_with(',')) width = TakeWholeNumber(place = place.substr(1));
  if (width < -kWidestPlace || width > kWidestPlace) return {};
  if (!place.empty() && place[0] != ':') return {};
  const std::string value = InNumberForm(values[*index], place.empty() ? place : place.substr(1));
  return *width < 0 ? fmt::format("{:<{}}", value, -*width) : fmt::format("{:>{}}", value, *width);
}

}  // namespace

std::optional<std::string> FillPlaces(std::string_view text,
                                      const std::vector<std::string>& values) {
  std::string filled;
  for (size_t i = 0; i < text.size(); ++i) {
    const char letter = text[i];
    if (letter != '{' && letter != '}') {
      filled += letter;
      continue;
    }
    if (i + 1 < text.size() && text[i + 1] == letter) {
      filled += letter;
      ++i;
      continue;
    }
    const size_t end = text.find('}', i);
    // A single closing brace, or an opening one that is never closed, breaks the whole text.
    if (letter != '{' || end == text.npos) return {};
    const auto value = FillPlace(text.substr(i + 1, end - i - 1), values);
    if (!value) return {};
    filled += *value;
    // The loop's own step then moves past the closing brace.
    i = end;
  }
  return filled;
}

std::string FormattedText::Fill(const std::vector<std::string>& values) const {
  if (auto filled = FillPlaces(Value(), values)) return *filled;
  // The exchange sets the flag and returns its old state, so each object logs only its first
  // failure.
  if (!std::exchange(isReported_, true)) {
    LogError("The text of {} does not take {} values: {}", term_, values.size(), Value());
  }
  return Value();
}

const std::string& LocalizedText::Value() const {
  if (!value_) value_ = texts_.GetTranslation(Term());
  return *value_;
}

StaticLocalizedText::StaticLocalizedText(const ILocalizationProvider& texts, std::string term)
    : FormattedText(std::move(term)),
      texts_(texts),
      localized_(texts.OnLocalize.Subscribe([this] { value_ = texts_.GetTranslation(Term()); })) {}

// Only a first read before any change of language asks here; afterwards the subscription
// overwrites the same string, so a reference returned earlier shows the new text.
const std::string& StaticLocalizedText::Value() const {
  if (!value_) value_ = texts_.GetTranslation(Term());
  return *value_;
}

std::string FindTranslation(const ILocalizationProvider& texts, std::string_view term) {
  const std::string text = texts.GetTranslation(term);
  // Providers answer an unknown term with the term itself, which is how a missing translation is
  // recognised.
  return text == term ? "" : text;
}

std::string ValidateAndGetTranslation(const ILocalizationProvider& texts, std::string_view term) {
  std::string text = FindTranslation(texts, term);
  if (text.empty()) {
    const InvalidOperationError error(fmt::format("Translated term: {} is null or empty.", term));
    LogException(std::make_exception_ptr(error), "a translation");
  }
  return text;
}
