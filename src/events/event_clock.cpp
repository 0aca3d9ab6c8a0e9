/*
 * Keeps time for the events: it raises a beat about once a second, turns dates into a status and
 * builds the dates from a schedule. CreateDates chooses between fixed and weekly settings, and
 * checks the result of either before handing it out. Weekly dates are counted from the present
 * moment, so the same settings give other dates in another week.
 */
#include "events/event_clock.h"

#include "base/error.h"
#include "base/log.h"
#include "toolkit/clocks.h"

namespace {

constexpr TimeSpan kDay = TimeSpan::FromTicks(TimeSpan::kTicksPerDay);

// Neither moves when the day is right already.
DateTime NextWeekday(DateTime from, DayOfWeek day) {
  while (from.Weekday() != day) from = from + kDay;
  return from;
}
DateTime PreviousWeekday(DateTime from, DayOfWeek day) {
  while (from.Weekday() != day) from = from - kDay;
  return from;
}

int ToInt(DayOfWeek day) { return static_cast<int>(day); }  // Sunday is 0

// Reported, for players only see that nothing comes.
std::nullopt_t Refuse(const char* why, const EventScheduleSettings& event) {
  WriteLog({LogLevel::Exception, fmt::format("{} for event id: {}", why, event.uid), {}});
  return std::nullopt;
}

}  // namespace

void EventTimeProcessorModel::Initialize() { beat_.Start(Beat(*this)); }

Routine EventTimeProcessorModel::Beat(EventTimeProcessorModel& self) {
  while (true) {
    co_await Seconds(1);
    self.OnEventRoutineUpdated.Raise();
  }
}

DateTime EventTimeProcessorModel::Now() const { return clock_.UtcNow(); }

EventTimeSpans EventTimeProcessorModel::TimeSpansTo(const EventDates& dates) const {
  // Read once, so the three spans belong to the same moment; a span is negative once its date has
  // passed.
  const DateTime now = Now();
  return {dates.previewDate - now, dates.startDate - now, dates.endDate - now};
}

EventStatus EventTimeProcessorModel::GetEventStatus(const EventDates& dates, bool isParticipating,
                                                    bool hasManuallyFinished) const {
  const DateTime now = Now();
  // Finishing by hand wins over the dates, and the end date itself already counts as finished.
  if (hasManuallyFinished || now >= dates.endDate) return EventStatus::Finished;
  if (now >= dates.startDate) {
    return isParticipating ? EventStatus::InProgress : EventStatus::Pending;
  }
  return now >= dates.previewDate ? EventStatus::Preview : EventStatus::Unavailable;
}

bool EventTimeProcessorModel::IsWithinEventActiveTime(const EventDateSettings& dates) const {
  if (const auto& deadline = dates.deadlineSettings) {
    const DateTime now = Now();
    return deadline->previewDate <= now && now <= deadline->endDate;
  }
  if (const auto& week = dates.recurringDateSettings) {
    const DayOfWeek today = clock_.Today().Weekday();
    return week->previewDay <= today && today <= week->endingDay;
  }
  return false;
}

// All three keep the time of day at which they are made.
EventDates EventTimeProcessorModel::CreateRecurringDates(const RecurringDateSettings& week) const {
  const DateTime now = Now();
  const int today = ToInt(now.Weekday());
  const int preview = ToInt(week.previewDay);
  // Days of the following week count on from 7, so that a weekend is one unbroken range. Preview
  // Thursday, start Friday and end Monday become 4, 5 and 8.
  int start = ToInt(week.startingDay) + (week.startingDay < week.previewDay ? 7 : 0);
  const int end = ToInt(week.endingDay) + (ToInt(week.endingDay) < start ? 7 : 0);
  const bool isThisWeek = preview <= today && today < end;
  // The same range a week earlier: on Sunday, 0 lies between 4 - 7 = -3 and 8 - 7 = 1, so the
  // event that began on Friday is still on.
  const bool isSinceLastWeek = preview - 7 <= today && today < end - 7;

  EventDates dates;
  if (isThisWeek || isSinceLastWeek) {
    if (!isThisWeek) start -= 7;
    dates.previewDate = PreviousWeekday(now, week.previewDay);
    // On that Sunday start is 5 - 7 = -2, which is behind today, so the last Friday is taken; on
    // Thursday 4 < 5 gives the coming one.
    dates.startDate =
        today < start ? NextWeekday(now, week.startingDay) : PreviousWeekday(now, week.startingDay);
  } else {
    dates.previewDate = NextWeekday(now, week.previewDay);
    dates.startDate = NextWeekday(dates.previewDate + kDay, week.startingDay);
  }
  // The extra day keeps the end after the start even where both fall on the same weekday; the end
  // then comes a week later.
  dates.endDate = NextWeekday(dates.startDate + kDay, week.endingDay);
  return dates;
}

std::optional<EventDates> EventTimeProcessorModel::CreateDates(
    const EventScheduleSettings& event) const {
  const EventDateSettings settings = event.eventDateSettings.value_or(EventDateSettings{});
  EventDates dates;
  if (const auto& deadline = settings.deadlineSettings) {
    dates = {deadline->previewDate, deadline->startDate, deadline->endDate};
  } else if (settings.recurringDateSettings) {
    dates = CreateRecurringDates(*settings.recurringDateSettings);
  } else {
    return Refuse("No available date settings", event);
  }
  // A preview date left at its default counts as unset, and equal dates are refused like reversed
  // ones.
  if (dates.previewDate == DateTime{} || dates.startDate <= dates.previewDate ||
      dates.endDate <= dates.startDate) {
    return Refuse("Invalid dates", event);
  }
  return dates;
}
