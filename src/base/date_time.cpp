/*
 * Converts counts of 100-nanosecond ticks since the year 1 to calendar parts, text, a 64-bit
 * binary form and Unix seconds, and back. Calendar parts come in through TicksOf and go out
 * through CalendarDay. UTC becomes local time in LocalFromUtcTicks, which ToLocalTime, FromBinary
 * and Parse share, and UtcOffset finds the way back. Those two agree on an hour shown twice
 * through the kLocalFirstPass mark, so code that copies a local time has to carry it along.
 */
#include "base/date_time.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <ostream>

#include "base/error.h"

namespace {

constexpr int64_t kEpochTicks = 621'355'968'000'000'000;  // 1970-01-01
constexpr uint64_t kTickBits = (uint64_t{1} << 62) - 1;
constexpr uint64_t kBinaryUtc = uint64_t{1} << 62;
constexpr uint64_t kBinaryLocal = uint64_t{1} << 63;

// The time of day is taken off before dividing because division rounds toward zero: noon on
// 1969-12-31 is half a day before the epoch and would otherwise come out as 1970-01-01.
std::chrono::year_month_day CalendarDay(int64_t ticks) {
  const auto days = (ticks - ticks % TimeSpan::kTicksPerDay - kEpochTicks) / TimeSpan::kTicksPerDay;
  return std::chrono::sys_days(std::chrono::days(days));
}

int64_t TicksOf(int year, int month, int day, int hour, int minute, int second) {
  const auto date = std::chrono::year(year) / month / day;
  const bool isTime =
      hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  if (year < 1 || year > 9999 || month < 1 || day < 1 || !date.ok() || !isTime) {
    throw ArgumentError(
        fmt::format("No such date: {}-{}-{} {}:{}:{}", year, month, day, hour, minute, second));
  }
  const int64_t days = std::chrono::sys_days(date).time_since_epoch().count();
  return kEpochTicks + days * TimeSpan::kTicksPerDay + hour * TimeSpan::kTicksPerHour +
         minute * TimeSpan::kTicksPerMinute + second * TimeSpan::kTicksPerSecond;
}

// What the machine's clocks are ahead of UTC at a moment, in ticks.
int64_t OffsetAt(int64_t utcTicks) {
  const time_t seconds = (utcTicks - kEpochTicks) / TimeSpan::kTicksPerSecond;
  tm local = {};
  localtime_r(&seconds, &local);
  return local.tm_gmtoff * TimeSpan::kTicksPerSecond;
}

// Reads a text from the front; every refusal throws the same error.
class IsoReader {
 public:
  explicit IsoReader(std::string_view text) : text_(text) {}

  bool Skip(std::string_view oneOf) {
    if (AtEnd() || oneOf.find(text_[at_]) == oneOf.npos) return false;
    ++at_;
    return true;
  }

  void Expect(std::string_view oneOf) {
    if (!Skip(oneOf)) Fail();
  }

  int Digits(int count) {
    int value = 0;
    for (int i = 0; i < count; ++i) {
      if (!AtDigit()) Fail();
      value = value * 10 + (text_[at_++] - '0');
    }
    return value;
  }

  // Digits beyond the seventh are below a tick.
  int64_t Fraction() {
    if (!AtDigit()) Fail();
    int64_t ticks = 0;
    // The first digit is worth 1,000,000 ticks, so ".25" gives 2,000,000 + 500,000. After seven
    // digits unit has reached 0, and further digits are consumed without adding anything.
    for (int64_t unit = TimeSpan::kTicksPerSecond / 10; AtDigit(); unit /= 10) {
      ticks += (text_[at_++] - '0') * unit;
    }
    return ticks;
  }

  bool AtEnd() const { return at_ == text_.size(); }
  char Previous() const { return text_[at_ - 1]; }
  [[noreturn]] void Fail() const { throw FormatError("Not a date: " + std::string(text_)); }

 private:
  bool AtDigit() const { return !AtEnd() && text_[at_] >= '0' && text_[at_] <= '9'; }

  std::string_view text_;
  size_t at_ = 0;
};

}  // namespace

void ThrowTimeOutOfRange() { throw ArgumentError("A time or a length of time is out of range"); }

std::string TimeSpan::ToString() const {
  // The sign is dropped from each part, not from the whole span, because kMin has no positive
  // counterpart in 64 bits.
  const auto part = [this](int64_t unit, int64_t count) { return std::abs(ticks_ / unit % count); };
  std::string text = ticks_ < 0 ? "-" : "";
  if (Days() != 0) text += fmt::format("{}.", std::abs(Days()));
  text += fmt::format("{:02}:{:02}:{:02}", part(kTicksPerHour, 24), part(kTicksPerMinute, 60),
                      part(kTicksPerSecond, 60));
  if (const int64_t fraction = part(1, kTicksPerSecond)) text += fmt::format(".{:07}", fraction);
  return text;
}

TimeSpan operator+(TimeSpan a, TimeSpan b) {
  int64_t ticks = 0;
  if (__builtin_add_overflow(a.Ticks(), b.Ticks(), &ticks)) ThrowTimeOutOfRange();
  return TimeSpan::FromTicks(ticks);
}

TimeSpan operator-(TimeSpan a, TimeSpan b) {
  int64_t ticks = 0;
  if (__builtin_sub_overflow(a.Ticks(), b.Ticks(), &ticks)) ThrowTimeOutOfRange();
  return TimeSpan::FromTicks(ticks);
}

// Goes through the checked subtraction, so negating kMin throws, and so does Abs(kMin).
TimeSpan operator-(TimeSpan a) { return TimeSpan() - a; }
TimeSpan& operator+=(TimeSpan& a, TimeSpan b) { return a = a + b; }
TimeSpan& operator-=(TimeSpan& a, TimeSpan b) { return a = a - b; }
TimeSpan Abs(TimeSpan a) { return a < TimeSpan() ? -a : a; }

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second,
                   DateTimeKind kind)
    : DateTime(TicksOf(year, month, day, hour, minute, second), kind) {}

DateTimeKind DateTime::Kind() const {
  return kind_ == kLocalFirstPass ? DateTimeKind::Local : static_cast<DateTimeKind>(kind_);
}

// Setting Local drops the first-pass mark: a time in a doubled hour then means the second pass.
DateTime DateTime::WithKind(DateTimeKind kind) const { return DateTime(Ticks(), kind); }

DateTime DateTime::operator+(TimeSpan span) const {
  DateTime result((TimeSpan::FromTicks(Ticks()) + span).Ticks());
  // Copied raw instead of through Kind(), which would lose the first-pass mark.
  result.kind_ = kind_;
  return result;
}

int DateTime::Year() const { return static_cast<int>(CalendarDay(Ticks()).year()); }

int DateTime::Month() const {
  return static_cast<int>(static_cast<unsigned>(CalendarDay(Ticks()).month()));
}

int DateTime::Day() const {
  return static_cast<int>(static_cast<unsigned>(CalendarDay(Ticks()).day()));
}

DayOfWeek DateTime::Weekday() const {
  // Day 0, 0001-01-01, was a Monday, hence the 1. For 1970-01-01 it is (719,162 + 1) % 7 = 4,
  // Thursday.
  return static_cast<DayOfWeek>((Ticks() / TimeSpan::kTicksPerDay + 1) % 7);
}

DateTime DateTime::Date() const { return *this - TimeOfDay(); }

DateTime DateTime::ToLocalTime() const {
  return Kind() == DateTimeKind::Local ? *this : LocalFromUtcTicks(Ticks());
}

DateTime DateTime::ToUniversalTime() const {
  if (Kind() == DateTimeKind::Utc) return *this;
  // Near the ends of the range the result is cut off instead of throwing: local midnight of
  // 0001-01-01 at +01:00 becomes 0001-01-01 00:00 UTC.
  return DateTime(std::clamp(Ticks() - UtcOffset(), int64_t{0}, kLastTick), DateTimeKind::Utc);
}

DateTime DateTime::LocalFromUtcTicks(int64_t utcTicks) {
  tzset();  // the player may have travelled; looked up here alone, because it reads a file's date
  const int64_t ticks = utcTicks + OffsetAt(utcTicks);
  DateTime local(std::clamp(ticks, int64_t{0}, kLastTick), DateTimeKind::Local);
  // UtcOffset takes the unmarked time for the second pass; landing later than the moment it came
  // from means it was the first. In Berlin 2024-10-27 00:30 UTC shows 02:30, which reads back as
  // 01:30 UTC, so it gets the mark.
  if (local.Ticks() - local.UtcOffset() > utcTicks) local.kind_ = kLocalFirstPass;
  return local;
}

// Tries the offsets in force a day earlier and a day later; a day is longer than any zone's
// offset, so local ticks will do for UTC there. An offset fits if it is in force at the UTC moment
// it leads to. In Berlin at 02:30 on 2024-10-27 both +2 and +1 fit, and the mark decides; at 02:30
// on 2024-03-31 neither does.
int64_t DateTime::UtcOffset() const {
  const int64_t before = OffsetAt(Ticks() - TimeSpan::kTicksPerDay);
  const int64_t after = OffsetAt(Ticks() + TimeSpan::kTicksPerDay);
  if (before == after) return before;
  const bool beforeFits = OffsetAt(Ticks() - before) == before;
  const bool afterFits = OffsetAt(Ticks() - after) == after;
  if (beforeFits && afterFits) return kind_ == kLocalFirstPass ? before : after;
  return afterFits ? after : before;  // an hour that spring leaves out is read by the old clock
}

int64_t DateTime::ToBinary() const {
  const auto ticks = static_cast<uint64_t>(Ticks());
  if (Kind() == DateTimeKind::Unspecified) return Ticks();
  if (Kind() == DateTimeKind::Utc) return static_cast<int64_t>(ticks | kBinaryUtc);
  // Subtracting the offset may give negative ticks; the mask keeps their low 62 bits for
  // FromBinary to undo. The first-pass mark needs no bit, since UTC ticks are unambiguous.
  const auto utcTicks = static_cast<uint64_t>(Ticks() - UtcOffset()) & kTickBits;
  return static_cast<int64_t>(utcTicks | kBinaryLocal);
}

DateTime DateTime::FromBinary(int64_t value) {
  const auto bits = static_cast<uint64_t>(value);
  auto ticks = static_cast<int64_t>(bits & kTickBits);
  if (!(bits & kBinaryLocal)) {
    return DateTime(ticks, bits & kBinaryUtc ? DateTimeKind::Utc : DateTimeKind::Unspecified);
  }
  // East of Greenwich the first hours of the year 1 have negative UTC ticks.
  constexpr auto kNegative = static_cast<int64_t>(kTickBits) - TimeSpan::kTicksPerDay;
  // An hour below zero was stored as 2^62 - 36,000,000,000; taking off 2^62 gives -36,000,000,000
  // again.
  if (ticks > kNegative) ticks -= static_cast<int64_t>(kTickBits) + 1;
  // West of Greenwich the last hours of 9999 lie past kLastTick in UTC, hence a day's allowance.
  if (ticks > kLastTick + TimeSpan::kTicksPerDay) ThrowTimeOutOfRange();
  return LocalFromUtcTicks(ticks);
}

std::string DateTime::ToString() const {
  const auto date = CalendarDay(Ticks());
  std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}",
                                 static_cast<int>(date.year()), static_cast<unsigned>(date.month()),
                                 static_cast<unsigned>(date.day()), Hour(), Minute(), Second());
  if (const int64_t fraction = Ticks() % TimeSpan::kTicksPerSecond) {
    text += fmt::format(".{:07}", fraction);
    // Stops at a nonzero digit of the fraction, as there is one here; without a fraction it would
    // eat into the zeros of the seconds.
    text.erase(text.find_last_not_of('0') + 1);
  }
  if (Kind() == DateTimeKind::Utc) text += 'Z';
  if (Kind() == DateTimeKind::Local) {
    const int64_t minutes = UtcOffset() / TimeSpan::kTicksPerMinute;
    text += fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60,
                        std::abs(minutes) % 60);
  }
  return text;
}

// Accepts a date alone, or a date and time with optional seconds, fraction and zone. The handler
// around the whole body turns the ArgumentError of an impossible date such as 2023-02-29 into a
// FormatError.
DateTime DateTime::Parse(std::string_view text) try {
  IsoReader reader(text);
  const int year = reader.Digits(4);
  reader.Expect("-");
  const int month = reader.Digits(2);
  reader.Expect("-");
  const int day = reader.Digits(2);
  if (reader.AtEnd()) return DateTime(year, month, day);

  reader.Expect("T ");
  const int hour = reader.Digits(2);
  reader.Expect(":");
  const int minute = reader.Digits(2);
  const int second = reader.Skip(":") ? reader.Digits(2) : 0;
  const int64_t fraction = reader.Skip(".") ? reader.Fraction() : 0;
  const int64_t ticks = DateTime(year, month, day, hour, minute, second).Ticks() + fraction;
  if (reader.AtEnd()) return DateTime(ticks);

  reader.Expect("Z+-");
  const char zone = reader.Previous();
  if (zone == 'Z') {
    if (!reader.AtEnd()) reader.Fail();
    return DateTime(ticks, DateTimeKind::Utc);
  }
  int64_t offset = reader.Digits(2) * TimeSpan::kTicksPerHour;
  reader.Skip(":");
  if (!reader.AtEnd()) offset += reader.Digits(2) * TimeSpan::kTicksPerMinute;
  if (!reader.AtEnd()) reader.Fail();
  // The written offset is not kept: 00:30-0600 is 06:30 UTC and comes back as 08:30 on a machine
  // at +02:00.
  return LocalFromUtcTicks(zone == '-' ? ticks + offset : ticks - offset);
} catch (const ArgumentError&) {
  throw FormatError("Not a date: " + std::string(text));
}

std::ostream& operator<<(std::ostream& out, TimeSpan span) { return out << span.ToString(); }
std::ostream& operator<<(std::ostream& out, DateTime time) { return out << time.ToString(); }

int64_t ToUnixTimestamp(DateTime time) {
  return (time.Ticks() - kEpochTicks) / TimeSpan::kTicksPerSecond;
}

DateTime FromUnixTimestamp(int64_t seconds) {
  int64_t ticks = 0;
  // Catches overflow of the product; the addition below then refuses years outside 1 to 9999. The
  // lowest count that passes is -62,135,596,800, the start of year 1.
  if (__builtin_mul_overflow(seconds, TimeSpan::kTicksPerSecond, &ticks)) ThrowTimeOutOfRange();
  return DateTime(kEpochTicks, DateTimeKind::Utc) + TimeSpan::FromTicks(ticks);
}
