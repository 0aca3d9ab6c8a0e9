/*
 * Calculates with amounts held as a decimal and a power of 1000. The arithmetic works on the two
 * parts separately and passes raw results to the Number constructor, which normalises them; the
 * comparison relies on that form, since it looks at sign and power before the decimals. Powers are
 * worked out in 128 bits and brought back by ToPower. Truncate prepares the short text for
 * display, while the scientific text is the one Parse reads back.
 */
#include "toolkit/spare/number.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/error.h"
#include "base/parse.h"

namespace {

constexpr Number kZeroTolerance = Number(1, -4);

// Powers stop at the limits of their range.
int64_t ToPower(__int128 exact) {
  // A sum such as INT64_MAX + 4 stays at INT64_MAX instead of wrapping round to a negative power.
  return static_cast<int64_t>(std::clamp<__int128>(exact, INT64_MIN, INT64_MAX));
}

}  // namespace

// From power 103 on the factor exceeds a double and the result is infinite.
Number::operator double() const { return std::pow(POWER_SCALE, power_) * decimal_; }

Number::operator int() const {
  const auto value = static_cast<double>(*this);
  // clamp would let NaN through, and casting NaN or a value outside the range to int is undefined,
  // so both are dealt with before the cast.
  if (std::isnan(value)) return 0;
  return static_cast<int>(std::clamp<double>(value, INT32_MIN, INT32_MAX));
}

std::weak_ordering Number::operator<=>(const Number& other) const {
  const double a = decimal_;
  const double b = other.decimal_;
  if (a >= 0 && b < 0) return std::weak_ordering::greater;
  if (a < 0 && b >= 0) return std::weak_ordering::less;
  // Zero has power 0 but 0.5 has power -1, so zero must be settled before powers are compared, or
  // 0.5 would rank below it.
  if (a > 0 && b == 0) return std::weak_ordering::greater;
  if (a == 0 && b > 0) return std::weak_ordering::less;
  if (power_ != other.power_) {
    const auto byPower = power_ <=> other.power_;
    // Among negatives the higher power is the lesser number: -5000 has power 1 and lies below -5
    // with power 0, so the result is turned round.
    return a < 0 && b < 0 ? 0 <=> byPower : byPower;
  }
  if (std::isnan(a) || std::isnan(b)) return std::isnan(b) <=> std::isnan(a);
  return a == b ? std::weak_ordering::equivalent
                : (a < b ? std::weak_ordering::less : std::weak_ordering::greater);
}

Number operator+(const Number& a, const Number& b) {
  // Magnitudes decide, not values: of -5 and -5000 the second has to be the high one.
  const bool aIsHigher = Abs(a) > Abs(b);
  const Number& high = aIsHigher ? a : b;
  const Number& low = aIsHigher ? b : a;
  const int64_t gap = ToPower(__int128{high.PowerValue()} - low.PowerValue());
  if (gap > Number::MaxDigitsPrecision) return high;
  // The gap is negative only when the low number is zero: 0 + 50 at power -7 gives a gap of -7,
  // and the sum must keep the power of the high one.
  if (gap <= 0) return Number(low.DecimalValue() + high.DecimalValue(), high.PowerValue());

  // The high number is brought down to the low power. For 1 + 1 at power 5 it becomes 1e15, the
  // sum is 1e15 + 1 at power 0, and the constructor moves that up again.
  double aligned = high.DecimalValue();
  for (int64_t i = 0; i < gap; ++i) aligned *= Number::POWER_SCALE;
  return Number(low.DecimalValue() + aligned, low.PowerValue());
}

Number operator-(const Number& a, const Number& b) { return a + -b; }

Number operator-(const Number& a) { return Number(-a.DecimalValue(), a.PowerValue()); }

Number operator*(const Number& a, const Number& b) {
  // 25 at power 3 times -80 at power 2 is -2000 at power 5, which the constructor turns into -2 at
  // power 6.
  return Number(a.DecimalValue() * b.DecimalValue(),
                ToPower(__int128{a.PowerValue()} + b.PowerValue()));
}

Number operator*(const Number& a, double times) {
  return Number(a.DecimalValue() * times, a.PowerValue());
}

Number operator/(const Number& dividend, const Number& divisor) {
  return Number(dividend.DecimalValue() / divisor.DecimalValue(),
                ToPower(__int128{dividend.PowerValue()} - divisor.PowerValue()));
}

std::string Number::ToNiceString(bool truncateApproximatelyZero, std::string_view zero) const {
  if (!std::isfinite(decimal_)) return ToScientificNotationString();
  const Number shown = Truncate(*this);
  // A negative power means a magnitude below 1. Zero itself has power 0 and is caught by the
  // second test.
  if (power_ < 0 || IsApproximatelyZero(*this)) {
    if (truncateApproximatelyZero) return std::string(zero);
    return fmt::format("{:.15G}", static_cast<double>(shown));
  }
  // The power comes from the truncated number, because truncating can lift it: 999,999.9 becomes 1
  // at power 2 and reads "1M", not "1000K".
  return fmt::format("{:.15G}{}", shown.decimal_, GetPowerName(shown.power_));
}

std::string Number::ToFullPrecisionString() const {
  return fmt::format("{}*{}ˆ{}", decimal_, POWER_SCALE, power_);
}

std::string Number::ToScientificNotationString() const {
  if (std::isnan(decimal_)) return "NaN";
  if (std::isinf(decimal_)) return decimal_ < 0 ? "-Infinity" : "Infinity";
  if (power_ == 0) return fmt::format("{}", decimal_);

  // The shortest digits that read back, "1.2345e+02"; the power is added to their exponent.
  char buffer[32];
  const char* end =
      std::to_chars(buffer, std::end(buffer), decimal_, std::chars_format::scientific).ptr;
  const std::string_view digits(buffer, end);
  const size_t e = digits.find('e');
  // 123.4 at power 7 has the digits "1.234e+02", so the exponent is 7 * 3 + 2 = 23. Three times a
  // large power does not fit 64 bits, hence the wider type.
  const __int128 exponent =
      __int128{power_} * PowerScaleDigitCount + *ParseInt(digits.substr(e + 1));
  return fmt::format("{}E{:+}", digits.substr(0, e), ToPower(exponent));
}

Number Number::Parse(std::string_view text) {
  const size_t e = text.find_first_of("eE");
  const auto exponent = e == text.npos ? 0 : ParseLong(text.substr(e + 1));
  // 5E-1 is 500 at power -1: tens that are left over must not cost a digit.
  int tens = static_cast<int>(exponent.value_or(0) % PowerScaleDigitCount);
  int64_t power = exponent.value_or(0) / PowerScaleDigitCount;
  // Division rounds toward zero, so -1 leaves tens of -1 at power 0; this makes it tens of 2 at
  // power -1.
  if (tens < 0) {
    tens += PowerScaleDigitCount;
    --power;
  }
  const auto decimal = ParseDouble(text.substr(0, e), tens);
  if (!exponent || !decimal) {
    throw FormatError("Failed to parse Number: " + std::string(text) + ", Culture: Invariant");
  }
  // Equality compares powers too, so a parsed infinity needs the power that Number::Infinity has.
  return Number(*decimal, std::isinf(*decimal) ? INT64_MAX : power);
}

std::string Number::GetPowerName(int64_t power) {
  constexpr std::string_view kNames[] = {"", "K", "M", "B", "T"};
  constexpr int kLetters = 26;
  if (power < std::ssize(kNames)) return std::string(kNames[std::max<int64_t>(power, 0)]);

  std::string name;
  // Counts in letters without a zero digit, starting past the 26 single letters so that names have
  // at least two. Power 5 gives 27, which is "aa"; power 30 gives 52, which is "az"; power 31
  // gives "ba".
  for (int64_t rest = power - std::ssize(kNames) + kLetters + 1; rest > 0; rest /= kLetters) {
    --rest;
    name.insert(name.begin(), static_cast<char>('a' + rest % kLetters));
  }
  return name;
}

Number Abs(const Number& number) { return IsNegative(number) ? -number : number; }

Number Pow(const Number& number, int power) {
  Number result = Number::One;
  // A power of zero or less never enters the loop and gives One.
  for (int i = 0; i < power; ++i) result = number * result;
  return result;
}

Number Lerp(const Number& from, const Number& to, float t) {
  return from + (to - from) * std::clamp(t, 0.0f, 1.0f);
}

Number Truncate(const Number& number, int precision) {
  const double decimal = number.DecimalValue();
  // Zero and the infinities have no count of digits: log10 would not be finite.
  if (decimal == 0 || !std::isfinite(decimal)) return number;
  const double digitsBeforePoint = std::floor(std::log10(std::abs(decimal))) + 1;
  const double scale = std::pow(10, precision - digitsBeforePoint);
  // 122.99999999999999 is meant to be 123.
  const double noise = std::pow(10, precision);
  // Rounds at `precision` further digits before cutting. With precision 3, 1.23999999 is scaled to
  // 123.999999, rounded to 124 and gives 1.24, while 1.23456 becomes 123.456 and is cut to 1.23.
  const double cleaned = std::round(decimal * scale * noise) / noise;
  return Number(std::trunc(cleaned) / scale, number.PowerValue());
}

Number Min(std::span<const Number> values) {
  return values.empty() ? Number::Zero : *std::min_element(values.begin(), values.end());
}

Number Max(std::span<const Number> values) {
  return values.empty() ? Number::Zero : *std::max_element(values.begin(), values.end());
}

bool Approximately(const Number& a, const Number& b) { return Approximately(a, b, kZeroTolerance); }

bool Approximately(const Number& a, const Number& b, const Number& tolerance) {
  // A difference of exactly the tolerance still counts as equal, whereas IsApproximatelyZero
  // excludes its bound.
  return Abs(a - b) <= tolerance;
}

bool IsApproximatelyZero(const Number& number) { return Abs(number) < kZeroTolerance; }

Number GeometricProgressionProduct(int initial, int difference, int n) {
  return Number(initial) * Pow(Number(difference), n - 1);
}

Number GeometricProgressionProductsSum(int initial, int difference, int n) {
  Number sum;
  // Each term is computed afresh: 5, 2, 4 adds 5 + 10 + 20 + 40 = 75. An n below 1 gives zero.
  for (int i = 1; i <= n; ++i) sum += GeometricProgressionProduct(initial, difference, i);
  return sum;
}
