#pragma once

#include <string>

#include "base/date_time.h"
#include "platform/engine/text/text.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"

// "Restocks in 5h 12m" on the sign of a section. It is written only when it changes.
class RefreshTimer {
 public:
  RefreshTimer(const ILocalizationProvider& texts, const TimeFormatter& times, std::string term)
      : times_(times), text_(texts, std::move(term)) {}

  void Show(Text& text, TimeSpan left) {
    const int64_t seconds = std::max<int64_t>(0, static_cast<int64_t>(left.TotalSeconds()));
    constexpr int64_t kMinute = 60;
    const bool showsSeconds = seconds < 60 * kMinute;
    const int64_t shown = showsSeconds ? seconds : seconds - seconds % kMinute;
    if (shown == std::exchange(shown_, shown)) return;
    text.SetText(text_.Format(times_.Format(static_cast<double>(seconds))));
  }
  void Forget() { shown_ = -1; }  // the next one goes into another text

 private:
  const TimeFormatter& times_;
  const LocalizedText text_;
  int64_t shown_ = -1;
};
