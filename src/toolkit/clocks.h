#pragma once

#include <string_view>

#include "base/date_time.h"

class FrameClock;

// The calendar. In the game it follows the network's time, not the machine's.
class IDateTimeProvider {
 public:
  virtual ~IDateTimeProvider() = default;
  virtual DateTime UtcNow() const = 0;
  DateTime Now() const { return UtcNow().ToLocalTime(); }
  DateTime Today() const { return Now().Date(); }
};

// Game time in seconds; it stands and slows down with the game.
class ITimeProvider {
 public:
  virtual ~ITimeProvider() = default;
  virtual double Time() const = 0;  // a float would lose the frames within days
  virtual float DeltaTime() const = 0;
  virtual float TimeScale() const = 0;
  virtual void SetTimeScale(float scale) = 0;  // for everything that runs on game time
};

// The same in real seconds.
class IUnscaledTimeProvider {
 public:
  virtual ~IUnscaledTimeProvider() = default;
  virtual float UnscaledTime() const = 0;
  virtual float UnscaledDeltaTime() const = 0;
};

// Measures real time, also while the machine sleeps. Starts stopped, at zero.
class IStopwatch {
 public:
  virtual ~IStopwatch() = default;
  virtual TimeSpan Elapsed() const = 0;
  virtual bool IsRunning() const = 0;
  virtual void Start() = 0;
  virtual void Stop() = 0;
  virtual void Reset() = 0;  // stops, back to zero

  void Restart() {
    Reset();
    Start();
  }
  int64_t ElapsedTicks() const { return Elapsed().Ticks(); }
  int64_t ElapsedMilliseconds() const { return ElapsedTicks() / TimeSpan::kTicksPerMillisecond; }
};

class DateTimeProvider : public IDateTimeProvider {
 public:
  DateTime UtcNow() const override;
};

class TimeProvider : public ITimeProvider {
 public:
  explicit TimeProvider(FrameClock& clock) : clock_(clock) {}

  double Time() const override;
  float DeltaTime() const override;
  float TimeScale() const override;
  void SetTimeScale(float scale) override;

 private:
  FrameClock& clock_;
};

class UnscaledTimeProvider : public IUnscaledTimeProvider {
 public:
  explicit UnscaledTimeProvider(const FrameClock& clock) : clock_(clock) {}

  float UnscaledTime() const override;
  float UnscaledDeltaTime() const override;

 private:
  const FrameClock& clock_;
};

class StopwatchWrapper : public IStopwatch {
 public:
  TimeSpan Elapsed() const override;
  bool IsRunning() const override { return isRunning_; }
  void Start() override;
  void Stop() override;
  void Reset() override;

 private:
  TimeSpan elapsed_;  // until the last stop
  TimeSpan startedAt_;
  bool isRunning_ = false;
};

// A day and time of every year, "12-25 08:30:00", in one year: the given or the current one.
DateTime ConvertYearlyDate(std::string_view value, int year);
DateTime ConvertYearlyDate(std::string_view value, const IDateTimeProvider& clock);
