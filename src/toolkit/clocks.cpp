/*
 * Reads the system and frame clocks for the toolkit's time interfaces and converts yearly dates.
 * Calendar and stopwatch ask the system directly, while game and unscaled time are views of a
 * FrameClock that these classes do not advance.
 */
#include "toolkit/clocks.h"

#include <ctime>

#include "base/error.h"
#include "base/frame_clock.h"
#include "base/parse.h"

namespace {

TimeSpan ReadClock(clockid_t clock) {
  timespec time = {};
  clock_gettime(clock, &time);
  // A tick is 100 ns; what is below that is cut off.
  return TimeSpan::FromTicks(time.tv_sec * TimeSpan::kTicksPerSecond + time.tv_nsec / 100);
}

}  // namespace

DateTime DateTimeProvider::UtcNow() const {
  return FromUnixTimestamp(0) + ReadClock(CLOCK_REALTIME);
}

double TimeProvider::Time() const { return clock_.Time(); }
float TimeProvider::DeltaTime() const { return static_cast<float>(clock_.DeltaTime()); }
float TimeProvider::TimeScale() const { return static_cast<float>(clock_.timeScale); }
void TimeProvider::SetTimeScale(float scale) { clock_.timeScale = scale; }

float UnscaledTimeProvider::UnscaledTime() const { return static_cast<float>(clock_.RealTime()); }

float UnscaledTimeProvider::UnscaledDeltaTime() const {
  return static_cast<float>(clock_.RealDeltaTime());
}

TimeSpan StopwatchWrapper::Elapsed() const {
  // CLOCK_BOOTTIME keeps counting through sleep and ignores changes of the calendar time.
  return isRunning_ ? elapsed_ + ReadClock(CLOCK_BOOTTIME) - startedAt_ : elapsed_;
}

void StopwatchWrapper::Start() {
  if (isRunning_) return;
  startedAt_ = ReadClock(CLOCK_BOOTTIME);
  isRunning_ = true;
}

void StopwatchWrapper::Stop() {
  // Must come before the flag is cleared, or the running span would be lost; a second Stop changes
  // nothing.
  elapsed_ = Elapsed();
  isRunning_ = false;
}

void StopwatchWrapper::Reset() {
  elapsed_ = {};
  isRunning_ = false;
}

// Fields stand at 0, 3, 6, 9 and 12, and the characters between them are not looked at. Text that
// ends before a field does throws ArgumentError, a pair that is no number FormatError.
DateTime ConvertYearlyDate(std::string_view value, int year) {
  const auto field = [value](size_t at) {
    if (value.size() < at + 2) throw ArgumentError("Date is too short: " + std::string(value));
    const auto number = ParseInt(value.substr(at, 2));
    if (!number) throw FormatError("Not a date: " + std::string(value));
    return *number;
  };
  return DateTime(year, field(0), field(3), field(6), field(9), field(12));
}

DateTime ConvertYearlyDate(std::string_view value, const IDateTimeProvider& clock) {
  return ConvertYearlyDate(value, clock.Now().Year());
}
