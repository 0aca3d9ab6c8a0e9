#pragma once

#include <compare>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "base/json_text.h"

// An amount that may outgrow every integer: DecimalValue times 1000 to the power PowerValue. Kept
// so that the decimal value lies between 1 and 1000 (or -1 and -1000); zero has power 0.
class Number {
 public:
  static constexpr unsigned POWER_SCALE = 1000;
  static constexpr unsigned SCIENTIFIC_SCALE = 10;
  static constexpr int PowerScaleDigitCount = 3;
  static constexpr int MaxDigitsPrecision = 5;  // a sum ignores what is smaller by more powers

  static const Number Zero;
  static const Number One;
  static const Number Epsilon;
  static const Number Infinity;
  static const Number NegativeInfinity;

  constexpr Number() = default;
  constexpr explicit Number(double decimal, int64_t power = 0) : decimal_(decimal), power_(power) {
    Normalize(decimal_, power_, POWER_SCALE);
  }
  static constexpr void Normalize(double& decimal, int64_t& power, unsigned scale);

  constexpr double DecimalValue() const { return decimal_; }
  constexpr int64_t PowerValue() const { return power_; }
  explicit operator double() const;
  explicit operator float() const { return static_cast<float>(static_cast<double>(*this)); }
  explicit operator int() const;  // without the fraction; the nearest int when it does not fit

  std::string ToNiceString(bool truncateApproximatelyZero = true,
                           std::string_view zero = "0.00") const;  // 1.23M; zero when below 1
  std::string ToString() const { return ToNiceString(); }
  std::string ToFullPrecisionString() const;       // 1.2345678*1000ˆ2
  std::string ToScientificNotationString() const;  // 1.2345678E+6, reads back as the same number
  static Number Parse(std::string_view text);      // throws FormatError
  static std::string GetPowerName(int64_t power);  // K, M, B, T, aa, ab ...

  // Exact. NaN equals itself and lies below every number of its power.
  std::weak_ordering operator<=>(const Number& other) const;
  bool operator==(const Number& other) const { return (*this <=> other) == 0; }

 private:
  double decimal_ = 0;
  int64_t power_ = 0;
};

Number operator+(const Number& a, const Number& b);
Number operator-(const Number& a, const Number& b);
Number operator-(const Number& a);
Number operator*(const Number& a, const Number& b);
Number operator*(const Number& a, double times);
Number operator/(const Number& dividend, const Number& divisor);
inline Number& operator+=(Number& a, const Number& b) { return a = a + b; }
inline Number& operator-=(Number& a, const Number& b) { return a = a - b; }

inline bool IsNegative(const Number& number) { return number.DecimalValue() < 0; }
Number Abs(const Number& number);
Number Pow(const Number& number, int power);
Number Lerp(const Number& from, const Number& to, float t);  // t is kept between 0 and 1
Number Truncate(const Number& number, int precision = 3);    // significant digits, never rounded up

// The extreme of a list, zero of an empty one.
Number Min(std::span<const Number> values);
Number Max(std::span<const Number> values);

bool Approximately(const Number& a, const Number& b);
bool Approximately(const Number& a, const Number& b, const Number& tolerance);
bool IsApproximatelyZero(const Number& number);

// initial * difference^(n - 1), and the sum of the first n of these.
Number GeometricProgressionProduct(int initial, int difference, int n);
Number GeometricProgressionProductsSum(int initial, int difference, int n);

template <>
struct JsonText<Number> {
  static std::string Write(const Number& value) { return value.ToScientificNotationString(); }
  static Number Read(std::string_view text) { return Number::Parse(text); }
  static constexpr bool readsNumbers = true;
};

constexpr void Number::Normalize(double& decimal, int64_t& power, unsigned scale) {
  constexpr double kInfinity = __builtin_inf();
  if (decimal == kInfinity || decimal == -kInfinity) return;
  if (decimal == 0) power = 0;
  const auto size = [&] { return decimal < 0 ? -decimal : decimal; };
  while (size() < 1 && decimal != 0 && power > INT64_MIN) {
    decimal *= scale;
    --power;
  }
  while (size() >= scale && power < INT64_MAX) {
    decimal /= scale;
    ++power;
  }
}

inline constexpr Number Number::Zero = Number();
inline constexpr Number Number::One = Number(1);
inline constexpr Number Number::Epsilon = Number(__DBL_DENORM_MIN__, INT64_MIN);
inline constexpr Number Number::Infinity = Number(__builtin_inf(), INT64_MAX);
inline constexpr Number Number::NegativeInfinity = Number(-__builtin_inf(), INT64_MAX);
