/*
 * Checks Number from its stored form up to its texts. The parts are compared one by one where
 * normalising matters, and whole numbers are compared elsewhere, so most calculations also depend
 * on the ordering operator being right. The cases gather at the limits: zero, infinity, NaN, the
 * ends of the power range and the points where a name or a digit changes.
 */
#include "toolkit/spare/number.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

#include "base/error.h"

namespace {

// Compares the stored parts rather than the value, so a number left unnormalised fails. The
// decimal may differ by a few units in the last place, the power not at all.
void ExpectParts(const Number& number, double decimal, int64_t power) {
  EXPECT_DOUBLE_EQ(number.DecimalValue(), decimal) << number.ToFullPrecisionString();
  EXPECT_EQ(number.PowerValue(), power) << number.ToFullPrecisionString();
}

}  // namespace

TEST(Number, IsStoredNormalised) {
  ExpectParts(Number(0.5), 500, -1);
  ExpectParts(Number(1000), 1, 1);
  ExpectParts(Number(-0.5), -500, -1);
  // Zero drops the power it was given, or there would be several unequal zeros.
  ExpectParts(Number(0, 7), 0, 0);
  EXPECT_EQ(static_cast<double>(Number(1234.5)), 1234.5);
  EXPECT_EQ(static_cast<int>(Number(-7.9)), -7);
  EXPECT_EQ(static_cast<int>(Number::Infinity), INT32_MAX);
  // Minus five trillion does not fit an int and stops at the lower limit.
  EXPECT_EQ(static_cast<int>(Number(-5, 4)), INT32_MIN);
}

TEST(Number, Calculates) {
  const Number trillion(1, 4);
  // Five powers apart is the widest gap that is still added. Neighbouring doubles near 1e15 are
  // 0.125 apart, which the 0.2 allows for.
  EXPECT_NEAR(static_cast<double>(Number(1) + Number(1, 5)), 1'000'000'000'000'001, 0.2);
  // One power further, the smaller number is ignored altogether.
  EXPECT_EQ(Number(1) + Number(1, 6), Number(1, 6));
  EXPECT_EQ(Number(-5) + Number(-5000), Number(-5005));
  EXPECT_EQ(Number(3) - Number(5), Number(-2));
  EXPECT_EQ(Number(5000) - Number(5), Number(4995));
  EXPECT_EQ(Number(5) - Number(1, 9), Number(-1, 9));
  // Here the number of smaller magnitude, zero, has the higher power.
  EXPECT_EQ(Number::Zero + Number(50, -7), Number(50, -7));
  EXPECT_EQ(Number::Zero - Number(5000), Number(-5000));
  ExpectParts(Number(25, 3) * Number(-80, 2), -2, 6);
  EXPECT_EQ(Number(6, 3) / Number(3, 5), Number(2, -2));
  EXPECT_EQ(Number::Infinity + Number::Epsilon, Number::Infinity);
  // The power would pass INT64_MAX and stays there; the decimal is still multiplied, by 1.
  EXPECT_EQ(Number(2, INT64_MAX) * trillion, Number(2, INT64_MAX));

  EXPECT_EQ(Pow(Number(2), 10), Number(1024));
  EXPECT_EQ(Pow(Number(7), -2), Number::One);
  // A t of 7 counts as 1 and so gives the far end.
  EXPECT_EQ(Lerp(Number(10), trillion, 7), trillion);
  EXPECT_EQ(GeometricProgressionProduct(5, 2, 4), Number(40));
  EXPECT_EQ(GeometricProgressionProductsSum(5, 2, 4), Number(75));
  EXPECT_TRUE(Approximately(Number(0.1) + Number(0.2), Number(0.3)));
  EXPECT_FALSE(Approximately(Number(1), Number(1.001)));
}

TEST(Number, Orders) {
  // Epsilon has the lowest power there is and still belongs above zero; the negatives run from
  // high powers to low ones.
  const std::vector<Number> ascending = {Number::NegativeInfinity,
                                         Number(-5, 3),
                                         Number(-5000),
                                         Number(-5),
                                         Number(-3),
                                         Number::Zero,
                                         Number::Epsilon,
                                         Number(0.5),
                                         Number::One,
                                         Number(999),
                                         Number(1, 1),
                                         Number::Infinity};
  for (size_t a = 0; a < ascending.size(); ++a) {
    for (size_t b = 0; b < ascending.size(); ++b) {
      // The list is ascending without duplicates, so the order of two indices is the expected
      // order of their numbers, in both directions and for a number with itself.
      EXPECT_EQ(ascending[a] <=> ascending[b], a <=> b) << a << " and " << b;
    }
  }
  EXPECT_EQ(Max(ascending), Number::Infinity);
  EXPECT_EQ(Min({}), Number::Zero);
  // Unlike a double, NaN equals itself here, which keeps the ordering usable for sorting.
  EXPECT_EQ(Number(NAN), Number(NAN));
  EXPECT_LT(Number(NAN), Number(2));
}

TEST(Number, TruncatesToSignificantDigits) {
  ExpectParts(Truncate(Number(1.23456)), 1.23, 0);
  ExpectParts(Truncate(Number(-123.456)), -123, 0);
  ExpectParts(Truncate(Number(1.23999999)), 1.24, 0);
  // The noise step lifts 999.9999 to 1000, which then moves up one power.
  ExpectParts(Truncate(Number(999.9999, 2)), 1, 3);
  ExpectParts(Truncate(Number(123.456), 5), 123.45, 0);
}

TEST(Number, ShowsAShortText) {
  const struct {
    Number number;
    const char* text;
  } cases[] = {
      {Number(), "0.00"},       {Number(0.5), "0.00"},        {Number(-0.99), "0.00"},
      {Number(999), "999"},     {Number(12.5), "12.5"},       {Number(1500), "1.5K"},
      {Number(-1500), "-1.5K"}, {Number(1'234'567), "1.23M"}, {Number(999'999.9), "1M"},
      {Number(2.5, 4), "2.5T"}, {Number(1e15), "1aa"},        {Number(1, 30), "1az"},
      {Number(1, 31), "1ba"},   {Number(1, 56), "1bz"},       {Number(1, 680), "1zz"},
      {Number(1, 681), "1aaa"}, {Number(1, 707), "1aba"},     {Number::Infinity, "Infinity"}};
  // The long names are tested in pairs round a carry: 30 and 31 turn "az" into "ba", 680 and 681
  // turn "zz" into "aaa".
  for (const auto& [number, text] : cases) EXPECT_EQ(number.ToString(), text);
  EXPECT_EQ(Number(0.1234).ToNiceString(false), "0.123");
  EXPECT_EQ(Number().ToNiceString(true, "0"), "0");
}

TEST(Number, ReadsBackWhatItWrites) {
  const struct {
    Number number;
    const char* text;
  } cases[] = {{Number(5), "5"},
               {Number(), "0"},
               {Number(1234.5), "1.2345E+3"},
               {Number(0.5), "5E-1"},
               {Number(1e6), "1E+6"},
               {Number(-2500), "-2.5E+3"},
               {Number(123.4, 7), "1.234E+23"},
               {Number::Infinity, "Infinity"},
               {Number::NegativeInfinity, "-Infinity"}};
  for (const auto& [number, text] : cases) {
    EXPECT_EQ(number.ToScientificNotationString(), text);
    EXPECT_EQ(Number::Parse(text), number) << text;
  }
  for (int i = 1; i < 1000; ++i) {
    // Sevenths have long binary fractions, and the powers run from -4 to 4, so a single lost digit
    // or a wrongly split exponent breaks the exact equality.
    const Number number(i / 7.0, i % 9 - 4);
    EXPECT_EQ(Number::Parse(number.ToScientificNotationString()), number);
  }
  // Three times the lowest power stops at the limit of the exponent, so Epsilon does not read back
  // as itself; it must only stay above zero.
  EXPECT_GT(Number::Parse(Number::Epsilon.ToScientificNotationString()), Number::Zero);
  ExpectParts(Number::Parse("1e6"), 1, 2);
  // Surrounding spaces and a comma between thousands are accepted.
  ExpectParts(Number::Parse(" 1,234.5 "), 1.2345, 1);
}

TEST(Number, RefusesOtherText) {
  // The last text has a whole exponent, but one too large for 64 bits.
  for (const char* text : {"", "abc", "1.2.3", "1E", "1E5.5", "1 2", "1E99999999999999999999"}) {
    EXPECT_THROW(Number::Parse(text), FormatError) << text;
  }
  try {
    Number::Parse("InvalidE3");
    // Reached only when Parse throws nothing.
    ADD_FAILURE();
  } catch (const FormatError& error) {
    EXPECT_STREQ(error.what(), "Failed to parse Number: InvalidE3, Culture: Invariant");
  }
}
