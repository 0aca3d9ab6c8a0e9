#pragma once

#include "toolkit/clocks.h"

// A calendar that the test moves: a day passes in no time.
class ManualDateTimeProvider : public IDateTimeProvider {
 public:
  explicit ManualDateTimeProvider(DateTime now = DateTime(2024, 5, 15, 12, 0, 0, DateTimeKind::Utc))
      : utcNow_(now.ToUniversalTime()) {}

  DateTime UtcNow() const override { return utcNow_; }
  void Set(DateTime now) { utcNow_ = now.ToUniversalTime(); }
  void Advance(TimeSpan span) { utcNow_ = utcNow_ + span; }

 private:
  DateTime utcNow_;
};
