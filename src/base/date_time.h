#pragma once

#include <compare>
#include <cstdint>
#include <iosfwd>
#include <string>
#include <string_view>

#include "base/enum_names.h"
#include "base/json_text.h"

[[noreturn]] void ThrowTimeOutOfRange();

// A length of time in ticks of 100 nanoseconds. Whatever would leave its range throws.
class TimeSpan {
 public:
  static constexpr int64_t kTicksPerMillisecond = 10'000;
  static constexpr int64_t kTicksPerSecond = 1000 * kTicksPerMillisecond;
  static constexpr int64_t kTicksPerMinute = 60 * kTicksPerSecond;
  static constexpr int64_t kTicksPerHour = 60 * kTicksPerMinute;
  static constexpr int64_t kTicksPerDay = 24 * kTicksPerHour;
  static const TimeSpan kMin;
  static const TimeSpan kMax;

  constexpr TimeSpan() = default;
  static constexpr TimeSpan FromTicks(int64_t ticks) {
    TimeSpan span;
    span.ticks_ = ticks;
    return span;
  }

  // These round to whole milliseconds.
  static constexpr TimeSpan FromMilliseconds(double value) {
    const double rounded = value + (value < 0 ? -0.5 : 0.5);
    if (!(rounded > -kMillisecondLimit && rounded < kMillisecondLimit)) ThrowTimeOutOfRange();
    return FromTicks(static_cast<int64_t>(rounded) * kTicksPerMillisecond);
  }
  static constexpr TimeSpan FromSeconds(double value) { return FromMilliseconds(value * 1000); }
  static constexpr TimeSpan FromMinutes(double value) { return FromMilliseconds(value * 60'000); }
  static constexpr TimeSpan FromHours(double value) { return FromMilliseconds(value * 3'600'000); }
  static constexpr TimeSpan FromDays(double value) { return FromMilliseconds(value * 86'400'000); }

  // The whole length in one unit.
  constexpr int64_t Ticks() const { return ticks_; }
  constexpr double TotalMilliseconds() const { return In(kTicksPerMillisecond); }
  constexpr double TotalSeconds() const { return In(kTicksPerSecond); }
  constexpr double TotalMinutes() const { return In(kTicksPerMinute); }
  constexpr double TotalHours() const { return In(kTicksPerHour); }
  constexpr double TotalDays() const { return In(kTicksPerDay); }

  // The parts of "2 days 05:07:09.250"; of a negative span none is above zero.
  constexpr int Days() const { return static_cast<int>(ticks_ / kTicksPerDay); }
  constexpr int Hours() const { return static_cast<int>(ticks_ / kTicksPerHour % 24); }
  constexpr int Minutes() const { return static_cast<int>(ticks_ / kTicksPerMinute % 60); }
  constexpr int Seconds() const { return static_cast<int>(ticks_ / kTicksPerSecond % 60); }
  constexpr int Milliseconds() const {
    return static_cast<int>(ticks_ / kTicksPerMillisecond % 1000);
  }

  std::string ToString() const;  // 2.05:07:09.2500000, days and fraction only when there are any

  constexpr auto operator<=>(const TimeSpan&) const = default;

 private:
  static constexpr double kMillisecondLimit = 922'337'203'685'478;

  constexpr double In(int64_t unit) const {
    return static_cast<double>(ticks_) / static_cast<double>(unit);
  }

  int64_t ticks_ = 0;
};

inline constexpr TimeSpan TimeSpan::kMin = TimeSpan::FromTicks(INT64_MIN);
inline constexpr TimeSpan TimeSpan::kMax = TimeSpan::FromTicks(INT64_MAX);

TimeSpan operator+(TimeSpan a, TimeSpan b);
TimeSpan operator-(TimeSpan a, TimeSpan b);
TimeSpan operator-(TimeSpan a);
TimeSpan& operator+=(TimeSpan& a, TimeSpan b);
TimeSpan& operator-=(TimeSpan& a, TimeSpan b);
TimeSpan Abs(TimeSpan a);

enum class DateTimeKind { Unspecified, Utc, Local };
enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };
template <>
struct EnumNames<DayOfWeek> {
  using enum DayOfWeek;
  static constexpr EnumName all[] = {
      {"Sunday", Sunday},     {"Monday", Monday}, {"Tuesday", Tuesday},  {"Wednesday", Wednesday},
      {"Thursday", Thursday}, {"Friday", Friday}, {"Saturday", Saturday}};
};

// A moment between the years 1 and 9999, exact to 100 nanoseconds, that knows whether it is UTC or
// the machine's local time. DateTime{} stands for "never". Comparing looks at the ticks alone, so
// compare only times of one kind.
class DateTime {
 public:
  static const DateTime kMax;

  constexpr DateTime() = default;
  constexpr explicit DateTime(int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified)
      : ticks_(static_cast<uint64_t>(ticks)), kind_(static_cast<uint64_t>(kind)) {
    if (ticks < 0 || ticks > kLastTick) ThrowTimeOutOfRange();
  }
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
           DateTimeKind kind = DateTimeKind::Unspecified);

  constexpr int64_t Ticks() const { return static_cast<int64_t>(ticks_); }
  DateTimeKind Kind() const;
  DateTime WithKind(DateTimeKind kind) const;  // the same ticks, read differently

  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  DayOfWeek Weekday() const;
  DateTime Date() const;  // midnight of that day
  constexpr TimeSpan TimeOfDay() const {
    return TimeSpan::FromTicks(Ticks() % TimeSpan::kTicksPerDay);
  }

  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const { return *this + -span; }
  TimeSpan operator-(DateTime other) const { return TimeSpan::FromTicks(Ticks() - other.Ticks()); }

  // By the machine's time zone. An unspecified time is taken for what it is to be turned from.
  DateTime ToLocalTime() const;
  DateTime ToUniversalTime() const;

  // Ticks with the kind in the top two bits; a local time is stored as its UTC ticks.
  int64_t ToBinary() const;
  static DateTime FromBinary(int64_t value);

  // ISO 8601: 2024-02-29T08:30:00.25Z, with the offset for a local time, with nothing for an
  // unspecified one.
  std::string ToString() const;
  static DateTime Parse(std::string_view text);  // throws FormatError

  constexpr bool operator==(const DateTime& other) const { return ticks_ == other.ticks_; }
  constexpr auto operator<=>(const DateTime& other) const { return Ticks() <=> other.Ticks(); }

 private:
  static constexpr int64_t kLastTick = 3'155'378'975'999'999'999;

  // Local times that a clock set back in autumn shows twice: Local is the second, this the first.
  static constexpr uint64_t kLocalFirstPass = 3;

  static DateTime LocalFromUtcTicks(int64_t utcTicks);
  int64_t UtcOffset() const;  // of a local time

  uint64_t ticks_ : 62 = 0;
  uint64_t kind_ : 2 = 0;
};

inline constexpr DateTime DateTime::kMax = DateTime(DateTime::kLastTick);

// As ToString: so a failed test says which times it compared.
std::ostream& operator<<(std::ostream& out, TimeSpan span);
std::ostream& operator<<(std::ostream& out, DateTime time);

// Whole seconds since 1970; the kind is not looked at, so pass UTC.
int64_t ToUnixTimestamp(DateTime time);
DateTime FromUnixTimestamp(int64_t seconds);

template <>
struct JsonText<DateTime> {
  static std::string Write(const DateTime& value) { return value.ToString(); }
  static DateTime Read(std::string_view text) { return DateTime::Parse(text); }
};

template <>
struct std::hash<DateTime> {
  size_t operator()(const DateTime& time) const noexcept {
    return std::hash<int64_t>()(time.Ticks());
  }
};
