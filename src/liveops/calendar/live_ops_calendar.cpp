/*
 * Turns a template's schedule settings into a calendar of dates by uid. A usable recurrence rule
 * wins and yields a window of dates around `now`; otherwise the listed entries are taken, and with
 * neither the calendar stays empty. Under a rule the uid comes from the balance and the day alone,
 * so reckoning again at a later `now` gives the same event the same uid.
 */
#include "liveops/calendar/live_ops_calendar.h"

#include <algorithm>

#include "base/log.h"
#include "base/parse.h"

namespace {

constexpr int64_t kMostDates = 1000;  // a mistyped number must not stop the game

// A missing rule is only noted, a half-filled one is an error; both send the caller on to the
// listed entries. DatesByRule depends on this check, as it dereferences defaultRules and divides
// by the number of balance ids.
bool IsValid(const std::optional<LiveOpsScheduleRecurrenceSettings>& rule) {
  if (!rule) {
    LogInfo("No recurrence settings available on schedule catalog settings");
    return false;
  }
  if (!rule->defaultRules || rule->startDate == DateTime()) {
    LogError(
        "Trying to schedule LiveOps with recurrence settings but no default rules or start date "
        "were provided.");
    return false;
  }
  if (rule->recurrentBalanceIds.empty()) {
    LogError("Trying to schedule LiveOps with recurrence Ids but no Ids were provided.");
    return false;
  }
  return true;
}

// `beginning` is where the preview starts, if there is one. With a preview of 3600 and an event of
// 82800 seconds, a beginning at 18:00 gives a start at 19:00 and an end at 18:00 the next day.
LiveOpsDateSettings DatesFrom(DateTime beginning, const LiveOpsRecurrentDaysConfigurations& days) {
  LiveOpsDateSettings dates = {.startDate = beginning};
  if (days.previewDuration > 0) {
    dates.previewDate = beginning;
    dates.startDate = beginning + TimeSpan::FromSeconds(days.previewDuration);
  }
  dates.endDate = dates.startDate + TimeSpan::FromSeconds(days.eventDuration);
  return dates;
}

// Of the present one and its neighbours.
std::vector<LiveOpsScheduleSettings> DatesByRule(const LiveOpsScheduleRecurrenceSettings& rule,
                                                 DateTime now) {
  const auto& days = *rule.defaultRules;
  const int64_t period =
      int64_t{days.previewDuration} + days.eventDuration + rule.eventSpacingDuration;
  const auto elapsed = static_cast<int64_t>((now - rule.startDate).TotalSeconds());
  // Division rounds towards zero, so the last period before the rule's startDate also counts as 0
  // passed.
  const int64_t passed = period != 0 ? elapsed / period : 0;
  const int64_t count = std::min<int64_t>(rule.numberOfEventsToGenerate, kMostDates);

  std::vector<LiveOpsScheduleSettings> dates;
  for (int64_t i = 0; i < count; ++i) {
    // Centres the window on the present turn: with 3 passed and a count of 3 the turns are 2, 3
    // and 4. Those before the rule's first are dropped and not made up for, so fewer than `count`
    // dates may come out.
    const int64_t turn = i + passed - count / 2;
    if (turn < 0) continue;
    const DateTime beginning =
        rule.startDate + TimeSpan::FromTicks(turn * period * TimeSpan::kTicksPerSecond);
    const int balanceId =
        rule.recurrentBalanceIds[turn % rule.recurrentBalanceIds.size()].balanceId;
    const std::optional<int> uid = BuildLiveOpsUid(balanceId, beginning);
    if (!uid) LogError("The balance id {} is too large for an event that comes back.", balanceId);
    if (uid) dates.push_back({*uid, balanceId, DatesFrom(beginning, days)});
  }
  return dates;
}

}  // namespace

std::optional<int> BuildLiveOpsUid(int balanceId, DateTime beginning) {
  static const DateTime kDayZero(1899, 12, 30);
  // Whole days, cut to five digits at most: balance 7 on 13 January 2025, day 45670, gives 745670.
  // Two beginnings of one balance on the same day share a uid.
  const int day = static_cast<int>((beginning - kDayZero).TotalDays()) % 100'000;
  return ParseInt(std::to_string(balanceId) + std::to_string(day));
}

LiveOpsCalendar MakeLiveOpsCalendar(const LiveOpsTemplateScheduleCatalogSettings& settings,
                                    int templateId, DateTime now) {
  std::vector<LiveOpsScheduleSettings> dates;
  if (IsValid(settings.recurrenceSettings)) {
    dates = DatesByRule(*settings.recurrenceSettings, now);
  } else if (settings.entries) {
    dates = *settings.entries;
  } else {
    LogInfo("No entries calendar found on schedule catalog settings.");
    LogError("No valid settings on schedule catalog settings.");
  }

  LiveOpsCalendar calendar;
  for (LiveOpsScheduleSettings& date : dates) {
    date.templateId = templateId;
    if (date.uid < 1) {
      LogError("Trying to schedule liveOps with invalid uid {}.", date.uid);
    } else if (!calendar.Add(date.uid, date)) {
      LogError("Trying to schedule two or more liveOps with same uid {}.", date.uid);
    }
  }
  return calendar;
}
