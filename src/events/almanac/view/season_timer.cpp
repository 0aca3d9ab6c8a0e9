/*
 * Fills the timer text with a clock emoji and the time to the month's end as it is at the call, so
 * a caller must ask again to refresh it.
 */
#include "events/almanac/view/season_timer.h"

#include "catalog/characters/emoji.h"
#include "events/event_model.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"

std::string SeasonTimer(const BaseEventModel& month, const ILocalizationProvider& texts,
                        const TimeFormatter& times) {
  return LocalizedText(texts, "Main/season_pass_timer")
      .Format(EmojiInfo::ToEmojiTag(EmojiType::Clock, 1.5f),
              times.Format(month.TimeSpans().timeToEnd));
}
